// Measures a club's progress for tasks and for the beginners' carnival.
//
//   constexpr ProgressMeasure tasks[] = {{2, ClubProgress::level},
//                                        {9, [](const ClubProgress& of) { return of.highest("lvl"); }}};
//   ClubProgress{club}.progress(tasks[0].progress)
#pragma once

#include <map>
#include <string>

#include "trial/GameServer.h"
#include "trial/TrialClub.h"

namespace club {

struct ClubProgress;
using Progress = double (*)(const ClubProgress&);

struct ProgressMeasure {
  int id;
  Progress progress;
};

struct ClubProgress {
  const TrialClub& club;
  mutable std::map<Progress, double> cache_ = {};

  double progress(Progress progress) const;

  double requestCount(const char* path) const;
  double requestCountToday(const char* path) const;
  double highest(const char* field) const;  // among all cards
  bool hasCleared(const std::string& stage) const;

  static double level(const ClubProgress& progress);
  static double power(const ClubProgress& progress);
  static double collectedCardCount(const ClubProgress& progress);
  static double clearedStageCount(const ClubProgress& progress);
  static double clearedChapterCount(const ClubProgress& progress);
};

}  // namespace club
