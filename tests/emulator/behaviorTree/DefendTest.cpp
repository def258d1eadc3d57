#include <gtest/gtest.h>

#include "emulator/TestMatch.h"
#include "emulator/behaviorTree/leaves/Defend.h"
#include "emulator/match/states/MatchStates.h"

namespace emulator {
namespace {

TEST(Defend, AStoppageEndsADuel) {
  const auto match = testMatchInPlay();
  Athlete& defender = *match->defenseTeam->athletes[4];
  auto& beaten = defender.decision.breakThroughDefendInfo;
  beaten = BeatenDefenderReaction{
      .startTime = match->currentTime, .delay = 5_s, .targetAthlete = match->attackTeam->athletes[9]};
  EXPECT_EQ(breakThroughDefendTask(defender, false), Result::Running);
  changeState(*match, MatchState::ThrowIn);
  EXPECT_EQ(breakThroughDefendTask(defender, true), Result::Fail);
}

}  // namespace
}  // namespace emulator
