#include <gtest/gtest.h>

#include "emulator/TestMatch.h"
#include "emulator/match/BallPlay.h"
#include "emulator/match/MatchScore.h"

namespace emulator {

TEST(MatchScore, TheRestartDependsOnTheLineCrossedAndTheLastTouch) {
  struct Case {
    bool byAttacker;  // attackers play toward y = -55
    Vec2 from, to;
    BallOutResetType restart;
  };
  const Case cases[] = {
      {true, {0, -50}, {10, -56}, BallOutResetType::GoalKick},
      {false, {0, -50}, {10, -56}, BallOutResetType::CornerKick},
      {false, {0, -50}, {1, -56}, BallOutResetType::OwnGoal},
      {true, {0, -50}, {1, -56}, BallOutResetType::GoalKick},  // a shot that was no goal
      {true, {30, 0}, {38, 3}, BallOutResetType::ThrowIn},
  };
  for (const Case& c : cases) {
    const auto match = testMatchInPlay();
    setOwner(match->ball, *(c.byAttacker ? match->attackTeam : match->defenseTeam)->athletes[5], true);
    match->ball.flight.startPosition = c.from;
    match->ball.position = c.to;
    onBallOut(*match);
    EXPECT_EQ(match->ballOutResetType, c.restart) << c.to.x << ", " << c.to.y;
  }
}

TEST(MatchScore, AnOwnGoalCountsForTheOtherSide) {
  for (const bool byAttacker : {true, false}) {
    const auto match = testMatchInPlay();
    Team &unlucky = *(byAttacker ? match->attackTeam : match->defenseTeam),
         &lucky = *(byAttacker ? match->defenseTeam : match->attackTeam);
    setOwner(match->ball, *unlucky.athletes[5], true);
    match->ball.flight.startPosition = {0, unlucky.goal().center.y * 0.9};
    match->ball.position = {1, unlucky.goal().center.y * 1.02};
    onBallOut(*match);
    resetPositionAndDirectionOnBallOut(*match);
    EXPECT_EQ(lucky.score, 1) << byAttacker;
    EXPECT_EQ(unlucky.score, 0) << byAttacker;
  }
}

TEST(MatchScore, AwayGoalsDecideALevelTwoLeggedTie) {
  const auto match = testMatch();
  match->hasPreviousMatch = true;
  match->playerTeam.previousScore = 1;
  match->opponentTeam.previousScore = 2;
  match->playerTeam.score = 1;
  EXPECT_FALSE(isDraw(*match));
  match->playerTeam.score = 2;
  match->opponentTeam.score = 1;
  EXPECT_TRUE(isDraw(*match));
}

TEST(MatchScore, AShootOutEndsOnceTheWinnerIsCertain) {
  struct Case {
    int playerKicks, opponentKicks, player, opponent;
    bool ended;
  };
  const Case cases[] = {{3, 3, 3, 0, true},  {3, 3, 2, 0, false}, {3, 3, 1, 3, false}, {4, 4, 1, 3, true},
                        {5, 5, 4, 4, false}, {6, 5, 5, 4, false}, {6, 6, 5, 4, true},  {6, 6, 5, 5, false}};
  const auto match = testMatch();
  for (const Case& c : cases) {
    match->playerTeam.shootOutAttempts = c.playerKicks;
    match->opponentTeam.shootOutAttempts = c.opponentKicks;
    match->playerTeam.shootOutScore = c.player;
    match->opponentTeam.shootOutScore = c.opponent;
    EXPECT_EQ(canPenaltyShootOutBeEnded(*match), c.ended) << c.player << " : " << c.opponent;
  }
}

}  // namespace emulator
