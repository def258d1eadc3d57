// Matches with random settings, for testing rules that must always hold
#pragma once

#include "emulator/libs/rng.h"
#include "emulator/state/MatchRecord.h"

namespace emulator {

struct Match;

Initializer randomInitializer(std::int64_t seed);

// A user who often changes tactics and line-up, and makes most decisions for his athletes
class MatchBot {
 public:
  explicit MatchBot(std::int64_t seed) : rng_(static_cast<std::uint64_t>(seed)) {}
  Operation nextOperation(const Match& match);  // called before the next frame; usually empty

 private:
  Rng rng_;
};

}  // namespace emulator
