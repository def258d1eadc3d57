// Where everybody stands when a set piece begins.
#include <gtest/gtest.h>

#include "emulator/TestMatch.h"
#include "emulator/match/MatchRules.h"
#include "emulator/match/states/MatchStates.h"
#include "emulator/skills/Buffs.h"

namespace emulator {
namespace {

struct SetPieces : testing::Test {
  std::unique_ptr<Match> match = testMatchInPlay();

  void play(MatchState setPiece) {
    changeState(*match, setPiece);
    executeState(*match);
  }
  // A point told for an attack on the north goal.
  Vec2 atEnd(Vec2 point) const { return point * -match->attackTeam->sign; }

  int athletesAt(const Team& team, Vec2 point) const {
    return static_cast<int>(std::count_if(team.athletes.begin(), team.athletes.end(),
                                          [&](const Athlete* a) { return dist(a->position, point) < 0.05; }));
  }
};

}  // namespace

TEST_F(SetPieces, ACornerFillsThePenaltyArea) {
  match->ball.outOfFieldPoint = atEnd({-10, 55});
  play(MatchState::CornerKick);
  EXPECT_EQ(match->ball.position, atEnd({-36.2, 54.5}));
  EXPECT_EQ(athletesAt(*match->attackTeam, atEnd({4, 48})), 1);
  EXPECT_EQ(athletesAt(*match->defenseTeam, atEnd({3.5, 48.5})), 1);
  EXPECT_LT(dist(match->defenseTeam->goalkeeper().position, atEnd({-1.5, 54.2})), 0.05);
  EXPECT_EQ(match->candidateCornerKickTargets.size(), 4u);
  EXPECT_EQ(match->attackTeam->stats.cornerTimes, 1);
}

TEST_F(SetPieces, AWallStandsAcrossTheLineToTheNearPost) {
  match->foulPosition = atEnd({10, 30});
  play(MatchState::CenterDirectFreeKick);
  const auto& wall = match->defenseTeam->centerDirectFreeKickWall;
  ASSERT_EQ(wall.size(), 4u);  // 26.9 m from the goal
  const Vec2 places[] = {{8.66, 39.36}, {8.2, 39.18}, {7.73, 38.99}, {7.27, 38.81}};
  for (std::size_t i = 0; i < 4; ++i) EXPECT_LT(dist(wall[i]->position, atEnd(places[i])), 0.1) << i;
  EXPECT_NEAR(match->defenseTeam->goalkeeper().position.x, atEnd({-0.915, 0}).x, 0.01);

  match->foulPosition = atEnd({0, 31});
  play(MatchState::CenterDirectFreeKick);
  EXPECT_EQ(wall.size(), 5u);
}

TEST_F(SetPieces, DefendersKeepTheirDistanceFromAThrowIn) {
  const Vec2 out{37, 5};
  match->ball.outOfFieldPoint = out;
  Team& defenders = *match->defenseTeam;
  defenders.athletes[3]->position = out;
  defenders.athletes[4]->position = out - Vec2{1.5, 0};
  defenders.athletes[5]->position = out - Vec2{0, 3};
  play(MatchState::ThrowIn);
  EXPECT_LT(dist(defenders.athletes[3]->position, {35, 5}), 0.05);
  EXPECT_LT(dist(defenders.athletes[4]->position, {35, 5}), 0.05);
  EXPECT_LT(dist(defenders.athletes[5]->position, {37, 2}), 0.05);
}

TEST_F(SetPieces, ALongThrowerReachesTheForwardBeforeTheGoal) {
  Team& team = *match->attackTeam;
  Athlete& forward = *team.athletes[1];
  ASSERT_TRUE(forward.isCenterF());
  forward.position = atEnd({2, 42});
  team.offsideLine = atEnd({0, 50}).y;
  learnSkill(*team.athletes[8], SkillId::Popeye, 30);
  match->ball.outOfFieldPoint = atEnd({37, 46});
  play(MatchState::ThrowIn);
  EXPECT_EQ(match->ball.owner, team.athletes[8]);
  EXPECT_EQ(match->throwInTarget->targetAthlete, &forward);
}

// The places are told as seen from the kicker's goal, wherever the spot is.
TEST_F(SetPieces, AfterAnOffsideBothSidesStayAtTheirEnds) {
  for (const double depth : {-20.0, 0.0, 20.0}) {
    match->indirectFreeKickPosition = atEnd({5, depth});
    match->indirectFreeKickOffAthlete = getIndirectFreeKickOffAthlete(*match);
    play(MatchState::IndirectFreeKick);
    for (const Team* team : {match->attackTeam, match->defenseTeam})
      EXPECT_GT(team->goalkeeper().position.y * team->sign, 30) << depth;
  }
}

TEST_F(SetPieces, ThePenaltyTakerStandsBehindTheBall) {
  play(MatchState::PenaltyKick);
  EXPECT_EQ(match->ball.position, atEnd({0, 44}));
  const Athlete& taker = *match->attackTeam->penaltyKickPlayer;
  EXPECT_EQ(match->ball.owner, &taker);
  EXPECT_LT(match->attackTeam->depth(taker.position), 44);
}

}  // namespace emulator
