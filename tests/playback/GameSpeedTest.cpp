#include <gtest/gtest.h>

#include "playback/GameSpeed.h"
#include "support/Client.h"

namespace club::playback {

TEST(GameSpeed, TheSlowestOfSeveralRequestedSpeedsApplies) {
  Client client;
  const double& scale = client.host().time.scale;
  GameSpeed::Slowdown replay = gameSpeed().slowDownTo(0.5);
  {
    const GameSpeed::Slowdown choice = gameSpeed().slowDownTo(0.0125);
    EXPECT_EQ(scale, 0.0125);
  }
  EXPECT_EQ(scale, 0.5);
  replay.end(1);  // in real time
  client.seconds(0.5);
  EXPECT_NEAR(scale, 0.75, 0.02);
  replay = gameSpeed().slowDownTo(0.9);
  client.seconds(1);
  EXPECT_EQ(scale, 0.9);
  replay = {};
  EXPECT_EQ(scale, 1);
}

}  // namespace club::playback
