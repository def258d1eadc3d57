// Measures a club's progress for tasks and for the beginners' carnival.
//
//   constexpr TaskMeasure tasks[] = {
//       {2, ClubProgress::level}, {9, [](const ClubProgress& progress) { return progress.highest("lvl"); }}};
//   ClubProgress{club}.valueOf(tasks[0].measure)
#pragma once

#include <map>
#include <string>

#include "trial/GameServer.h"
#include "trial/TrialClub.h"

namespace club {

struct ClubProgress;
using Measure = double (*)(const ClubProgress&);

struct TaskMeasure {
  int id;
  Measure measure;
};

struct ClubProgress {
  const TrialClub& club;
  mutable std::map<Measure, double> cachedValues = {};

  double valueOf(Measure measure) const;

  double actionCount(const char* path) const;
  double actionCountToday(const char* path) const;
  double highest(const char* field) const;  // among all cards

  static double level(const ClubProgress& progress);
  static double power(const ClubProgress& progress);
  static double collectedCardCount(const ClubProgress& progress);
  static double clearedStageCount(const ClubProgress& progress);
  static double clearedChapterCount(const ClubProgress& progress);
};

}  // namespace club
