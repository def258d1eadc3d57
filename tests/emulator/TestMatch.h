// Matches between two equal 4-4-2 sides, ready for the first frame.
#pragma once

#include <memory>

#include "emulator/Initializer.h"
#include "emulator/match/MatchFrame.h"
#include "emulator/match/MatchSetup.h"
#include "emulator/state/Match.h"

namespace emulator {

inline std::unique_ptr<Match> testMatch(std::int64_t seed = 1) { return makeMatch(exampleInitializer(seed)); }

// Returns a match in open play, with all athletes at their kick-off positions.
inline std::unique_ptr<Match> testMatchInPlay(std::int64_t seed = 1) {
  auto match = testMatch(seed);
  while (match->state != MatchState::NormalPlayOn) nextKeyFrame(*match);
  return match;
}

}  // namespace emulator
