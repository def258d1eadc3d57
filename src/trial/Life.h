// How far a club has come, as its tasks and a newcomer's carnival measure it.
//
//   constexpr Measured tasks[] = {{2, Life::level}, {9, [](const Life& of) { return of.most("lvl"); }}};
//   Life{club}.progress(tasks[0].progress)
#pragma once

#include <map>
#include <string>

#include "trial/GameServer.h"
#include "trial/TrialClub.h"

namespace club {

struct ClubProgress;
using Progress = double (*)(const ClubProgress&);

struct ProgressGoal {
  int id;
  Progress progress;
};

struct ClubProgress {
  const TrialClub& club;
  mutable std::map<Progress, double> cache_ = {};

  double progress(Progress of) const;  // worked out once: many tasks ask for the same, with every answer

  double requestCount(const char* path) const;  // how often the server was asked for it
  double today(const char* path) const;
  double highest(const char* field) const;  // of all cards
  bool hasCleared(const std::string& stage) const;

  static double level(const ClubProgress& of);
  static double power(const ClubProgress& of);
  static double collected(const ClubProgress& of);  // players, also those who have left
  static double stagesCleared(const ClubProgress& of);
  static double chaptersCleared(const ClubProgress& of);
};

}  // namespace club
