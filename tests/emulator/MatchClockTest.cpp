#include <gtest/gtest.h>

#include "emulator/MatchClock.h"
#include "emulator/TestMatch.h"

namespace emulator {

TEST(MatchClock, AMatchEndsAtTheFinalWhistle) {
  Initializer initializer = sampleInitializer(1);
  initializer.baseInfo.matchTime = 2;
  const auto match = makeMatch(initializer);
  while (match->state != MatchState::GameOver && match->currentTime < 600_s) nextKeyFrame(*match);
  EXPECT_EQ(match->state, MatchState::GameOver);
  EXPECT_EQ(match->looseBallRescues, 0);
}

}  // namespace emulator
