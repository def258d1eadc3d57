// The user's operations change a running match. Invalid operations must leave the match unchanged.
#include <gtest/gtest.h>

#include <limits>

#include "emulator/Initializer.h"
#include "emulator/TestMatch.h"
#include "emulator/match/MatchOperations.h"

namespace emulator {

TEST(MatchOperations, RejectOutOfRangeTactics) {
  const auto match = testMatchInPlay();
  EXPECT_FALSE(applyTactics(*match, {.passTactic = 6}));
  EXPECT_FALSE(applyTactics(*match, {.attackRhythm = 0}));
  EXPECT_EQ(match->playerTeam.tactics.passTactic, 3);
  EXPECT_TRUE(applyTactics(*match, {.passTactic = 5}));
  EXPECT_EQ(match->playerTeam.tactics.passTactic, 5);
}

TEST(MatchOperations, ChangeTheLineUpOnlyWhilePlayIsStopped) {
  const auto match = testMatch();
  Team& team = match->playerTeam;
  LineUpChange change{.formation = 10};
  for (int i = 0; i < team.squadSize; ++i) change.roles.push_back(team.squad[std::size_t(i)].role);
  std::swap(change.roles[0], change.roles[11]);

  match->state = MatchState::NormalPlayOn;
  EXPECT_FALSE(applyFormation(*match, change));
  match->state = MatchState::ThrowIn;
  change.formation = 1;  // a formation with other roles
  EXPECT_FALSE(applyFormation(*match, change));
  EXPECT_TRUE(team.squad[0].isOnPitch());

  change.formation = 10;
  const Vec2 place = team.squad[0].position;
  EXPECT_TRUE(applyFormation(*match, change));
  EXPECT_FALSE(team.squad[0].isOnPitch());
  EXPECT_EQ(team.squad[11].position, place);
}

TEST(MatchOperations, RejectImpossibleShots) {
  const auto match = testMatchInPlay();
  Athlete& shooter = *match->playerTeam.athletes[9];
  const AimedShot good{.target = {1, -55}, .targetHeight = 1, .control = {0, -45}, .duration = 0.8};
  EXPECT_FALSE(applyShoot(*match, good)) << "no athlete is waiting to shoot";

  shooter.decision.chosenDPSAction = ShootAction{};
  shooter.outputs.action = output::ShootPause{};
  AimedShot endless = good, backwards = good, nowhere = good;
  endless.duration = std::numeric_limits<double>::infinity();
  backwards.duration = -0.1;
  nowhere.control.x = std::numeric_limits<double>::quiet_NaN();
  for (const AimedShot& bad : {endless, backwards, nowhere}) EXPECT_FALSE(applyShoot(*match, bad));
  EXPECT_TRUE(applyShoot(*match, good));
}

// From the goal line, the ball is in the goal within a frame.
TEST(MatchOperations, AcceptAShotFromTheGoalLine) {
  for (const char* duration : {"0", "0.004", "0.05"}) {
    const auto match = testMatchInPlay();
    Athlete& shooter = *match->playerTeam.athletes[9];
    shooter.position = {0, -54};
    shooter.decision.chosenDPSAction = ShootAction{};
    shooter.outputs.action = output::ShootPause{};
    const Operation touched =
        parseOperation(std::string(R"({"shoot": {"target": {"x": 1, "y": -55}, "targetH": 0.2,)"
                                   R"("control": {"x": 1, "y": -54}, "duration": )") +
                       duration + "}}");
    EXPECT_TRUE(applyOperation(*match, touched)) << duration;
    EXPECT_EQ(shooter.decision.chosen<ShootAction>()->flyDuration, 0.1)
        << "the flight must last at least one frame";
  }
}

}  // namespace emulator
