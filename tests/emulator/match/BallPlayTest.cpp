#include <gtest/gtest.h>

#include "emulator/TestMatch.h"
#include "emulator/match/BallPlay.h"
#include "emulator/state/Ball.h"

namespace emulator {

TEST(Ball, ABallsFlightLastsAWholeNumberOfFrames) {
  struct Case {
    PassType type;
    double deceleration, distance, targetSpeed;
    Time duration;
  };
  const Case cases[] = {
      {PassType::Ground, 3, 20, 12.5, 1.4_s},
      {PassType::High, 1.5, 30, 18, 1.6_s},
      {PassType::Ground, 0, 25, 30, 0.8_s},     // a shot
      {PassType::Ground, 3, 0.1, 12.5, 0.1_s},  // never shorter than a frame
  };
  for (const Case& c : cases) {
    const Flight flight = predictFlyTo(5_s, {0, 0}, c.deceleration, {0, c.distance}, c.targetSpeed, c.type);
    EXPECT_EQ(flight.duration, c.duration);
    EXPECT_NEAR(predictPosition(flight, 5_s + c.duration).y, c.distance, 1e-9);
    EXPECT_NEAR(flight.startSpeed - flight.targetSpeed, c.deceleration * seconds(c.duration), 1e-9);
  }
  const Flight high = predictFlyTo(0, {0, 0}, 1.5, {0, 30}, 18, PassType::High);
  EXPECT_NEAR(predictHeight(high, 0.8_s), 3.2, 1e-9);
  EXPECT_EQ(predictHeight(high, 3_s), 0) << "the ball must not sink below the ground";
}

TEST(Ball, ALooseBallRollsToAStop) {
  const auto match = testMatchInPlay();
  freeFly(match->ball, 10_s, {0, 0}, 6, {0, 1});
  EXPECT_NEAR(predictPosition(match->ball, 12_s).y, 6, 1e-9);
  EXPECT_NEAR(predictPosition(match->ball, 30_s).y, 6, 1e-9);
}

TEST(Ball, APassEndsAtTheReceiver) {
  const auto match = testMatchInPlay();
  flyTo(match->ball, 0, {0, 0}, 3, {10, -10}, 12.5, PassType::Ground, Objective::Pass);
  EXPECT_EQ(predictPosition(match->ball, 20_s), (Vec2{10, -10}));
}

TEST(Ball, WinningTheBallChangesPossession) {
  const auto match = testMatchInPlay();
  Team &winners = *match->defenseTeam, &losers = *match->attackTeam;
  setOwner(match->ball, *winners.athletes[3]);
  EXPECT_EQ(match->attackTeam, &winners);
  EXPECT_EQ(winners.state, TeamState::Attack);
  EXPECT_EQ(losers.role, TeamRole::Defend);
  setOwner(match->ball, *losers.athletes[3], true);
  EXPECT_EQ(match->attackTeam, &winners) << "a parry must not change possession";
}

}  // namespace emulator
