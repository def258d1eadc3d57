// How far a club has come, as its tasks and a newcomer's carnival measure it.
//
//   constexpr Measured tasks[] = {{2, Life::level}, {9, [](const Life& of) { return of.most("lvl"); }}};
//   Life{club}.progress(tasks[0].progress)
#pragma once

#include <map>
#include <string>

#include "trial/GameServer.h"
#include "trial/SampleAccount.h"

namespace club {

struct Life;
using Progress = double (*)(const Life&);

struct Measured {
  int id;
  Progress progress;
};

struct Life {
  const SampleAccount& club;
  mutable std::map<Progress, double> known = {};

  double progress(Progress of) const;  // worked out once: many tasks ask for the same, with every answer

  double done(const char* path) const;  // how often the server was asked for it
  double today(const char* path) const;
  double most(const char* field) const;  // of all cards
  bool hasCleared(const std::string& stage) const;

  static double level(const Life& of);
  static double power(const Life& of);
  static double collected(const Life& of);  // players, also those who have left
  static double stagesCleared(const Life& of);
  static double chaptersCleared(const Life& of);
};

}  // namespace club
