// Matches of every kind that the game can make, for tests of what must hold in any match.
#pragma once

#include "emulator/libs/rng.h"
#include "emulator/state/MatchRecord.h"

namespace emulator {

struct Match;

// Drawn from the seed: formations, tactics, strengths, skills, talents, staff, weather, quests, and what
// follows a draw.
Initializer variedInitializer(std::int64_t seed);

// A user who meddles whenever he may: changes tactics, formation and line-up, chooses and shoots for his
// athletes.
class RestlessManager {
 public:
  explicit RestlessManager(std::int64_t seed) : rng_(static_cast<std::uint64_t>(seed)) {}
  Operation nextOperation(const Match& match);  // before the next frame; empty most of the time

 private:
  Rng rng_;
};

}  // namespace emulator
