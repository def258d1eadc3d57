// Matches for tests: two equal sides in 4-4-2, ready for their first frame.
#pragma once

#include <memory>

#include "emulator/Initializer.h"
#include "emulator/match/MatchFrame.h"
#include "emulator/match/MatchSetup.h"
#include "emulator/state/Match.h"

namespace emulator {

inline std::unique_ptr<Match> testMatch(std::int64_t seed = 1) { return makeMatch(sampleInitializer(seed)); }

// In open play, everybody on his kick-off spot.
inline std::unique_ptr<Match> testMatchInPlay(std::int64_t seed = 1) {
  auto match = testMatch(seed);
  while (match->state != MatchState::NormalPlayOn) nextKeyFrame(*match);
  return match;
}

}  // namespace emulator
