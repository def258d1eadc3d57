// Generates random match settings and user operations.
#pragma once

#include "emulator/libs/rng.h"
#include "emulator/state/MatchRecord.h"

namespace emulator {

struct Match;

Initializer randomInitializer(std::int64_t seed);

class MatchBot {
 public:
  explicit MatchBot(std::int64_t seed) : rng_(static_cast<std::uint64_t>(seed)) {}
  Operation nextOperation(const Match& match);

 private:
  Rng rng_;
};

}  // namespace emulator
