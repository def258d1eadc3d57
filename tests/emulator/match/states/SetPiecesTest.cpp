// The positions of all athletes at the start of a set piece.
#include <gmock/gmock.h>

#include <map>

#include "emulator/TestMatch.h"
#include "emulator/match/MatchClock.h"
#include "emulator/match/MatchRules.h"
#include "emulator/match/MatchScore.h"
#include "emulator/match/states/MatchStates.h"
#include "emulator/skills/Buffs.h"
#include "emulator/team/TeamRoster.h"

namespace emulator {
namespace {

using testing::ElementsAre;

struct SetPieces : testing::Test {
  std::unique_ptr<Match> match = testMatchInPlay();

  void play(MatchState setPiece) {
    changeState(*match, setPiece);
    executeState(*match);
  }
  // Converts a point for an attack on the north goal.
  Vec2 atEnd(Vec2 point) const { return point * -match->attackTeam->sign; }

  int athletesAt(const Team& team, Vec2 point) const {
    return static_cast<int>(std::count_if(team.athletes.begin(), team.athletes.end(),
                                          [&](const Athlete* a) { return dist(a->position, point) < 0.05; }));
  }
};

}  // namespace

TEST_F(SetPieces, BothTeamsEnterThePenaltyAreaForACorner) {
  match->ball.outOfFieldPoint = atEnd({-10, 55});
  play(MatchState::CornerKick);
  EXPECT_EQ(match->ball.position, atEnd({-36.2, 54.5}));
  EXPECT_EQ(athletesAt(*match->attackTeam, atEnd({4, 48})), 1);
  EXPECT_EQ(athletesAt(*match->defenseTeam, atEnd({3.5, 48.5})), 1);
  EXPECT_LT(dist(match->defenseTeam->goalkeeper().position, atEnd({-1.5, 54.2})), 0.05);
  const auto countInPenaltyArea = [&](const Team& team) {
    return std::ranges::count_if(team.athletes, [&](const Athlete* athlete) {
      return field::isInPenaltyArea(athlete->position, match->attackTeam->sign);
    });
  };
  EXPECT_EQ(countInPenaltyArea(*match->attackTeam), 6);
  EXPECT_EQ(countInPenaltyArea(*match->defenseTeam), 9);
  EXPECT_EQ(match->candidateCornerKickTargets.size(), 4u);
  EXPECT_EQ(match->attackTeam->stats.cornerTimes, 1);
}

TEST_F(SetPieces, AFreeKickWallCoversTheNearPost) {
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

TEST_F(SetPieces, DefendersStandAtLeastTwoMetresFromAThrowIn) {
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

TEST_F(SetPieces, ALongThrowSpecialistThrowsToAForwardNearTheGoal) {
  Team& team = *match->attackTeam;
  Athlete& forward = *team.athletes[1];
  ASSERT_TRUE(forward.isCenterForward());
  forward.position = atEnd({2, 42});
  team.offsideLine = atEnd({0, 50}).y;
  addSkill(*team.athletes[8], SkillId::Popeye, 30);
  match->ball.outOfFieldPoint = atEnd({37, 46});
  play(MatchState::ThrowIn);
  EXPECT_EQ(match->ball.owner, team.athletes[8]);
  EXPECT_EQ(match->throwInTarget->targetAthlete, &forward);
}

// Positions are relative to the kicker's goal, whatever the spot.
TEST_F(SetPieces, BothGoalkeepersStayNearTheirGoalsAfterOffside) {
  for (const double depth : {-20.0, 0.0, 20.0}) {
    match->indirectFreeKickPosition = atEnd({5, depth});
    match->indirectFreeKickTaker = selectIndirectFreeKickTaker(*match);
    play(MatchState::IndirectFreeKick);
    for (const Team* team : {match->attackTeam, match->defenseTeam})
      EXPECT_GT(team->goalkeeper().position.y * team->sign, 30) << depth;
  }
}

TEST_F(SetPieces, ATeammateTakesTheFreeKickIfTheTakerHasBeenSubstituted) {
  Team& team = *match->attackTeam;
  match->indirectFreeKickPosition = atEnd({5, 0});
  match->indirectFreeKickTaker = selectIndirectFreeKickTaker(*match);
  std::vector<Role> roles;
  for (int i = 0; i < team.squadSize; ++i) roles.push_back(team.squad[static_cast<std::size_t>(i)].role);
  std::swap(roles[static_cast<std::size_t>(match->indirectFreeKickTaker->number - 1)], roles.back());
  ASSERT_TRUE(substitute(team, roles));
  play(MatchState::IndirectFreeKick);
  ASSERT_NE(match->ball.owner, nullptr);
  EXPECT_TRUE(match->ball.owner->isOnPitch());
}

TEST_F(SetPieces, OnlyTheTakerAndGoalkeeperStandInThePenaltyAreaAtAPenalty) {
  for (int end = 0; end < 2; ++end, switchField(*match)) {
    play(MatchState::PenaltyKick);
    EXPECT_EQ(match->ball.position, atEnd({0, 44}));
    const Athlete &taker = *match->attackTeam->penaltyKickPlayer,
                  &goalkeeper = match->defenseTeam->goalkeeper();
    EXPECT_EQ(match->ball.owner, &taker);
    EXPECT_LT(match->attackTeam->depth(taker.position), 44);
    EXPECT_LT(dist(goalkeeper.position, atEnd({0, 55})), 1);
    forEachAthlete(*match, [&](const Athlete& athlete) {
      if (&athlete == &taker || &athlete == &goalkeeper) return;
      EXPECT_GT(dist(athlete.position, match->ball.position), 9) << number(athlete.role);
      EXPECT_FALSE(field::isInPenaltyArea(athlete.position, match->attackTeam->sign)) << number(athlete.role);
      EXPECT_TRUE(field::isInside(athlete.position)) << number(athlete.role);
    });
  }
}

// ---- The shoot-out ----

namespace {

struct ShootOut : SetPieces {
  ShootOut() {
    for (const SkillId skill : {SkillId::PenaltyKickMaster, SkillId::PowerfulHeader, SkillId::ImpactWave})
      addSkill(*match->playerTeam.athletes[4], skill, 10);
    enterPenaltyShootOut(*match);
  }
  // Returns the taker of the next kick.
  const Athlete* kick() {
    play(MatchState::PenaltyShootOutKick);
    return match->ball.owner;
  }
};

}  // namespace

TEST_F(ShootOut, WaitingAthletesStandOnTheHalfwayLine) {
  const Athlete* taker = kick();
  EXPECT_EQ(match->ball.position, atEnd({0, 44}));
  EXPECT_LT(dist(match->defenseTeam->goalkeeper().position, atEnd({0, 55})), 1);
  EXPECT_EQ(match->attackTeam->goalkeeper().position.x, field::width) << "must stand out of the way";
  for (const Team* team : {match->attackTeam, match->defenseTeam}) {
    for (int slot = 1; slot < teamSize; ++slot) {
      const Athlete& athlete = *team->athletes[std::size_t(slot)];
      if (&athlete == taker) continue;
      EXPECT_LT(dist(athlete.position, {(slot + 1.0) * team->penaltyShootOutXsign, 0}), 0.05) << slot;
      EXPECT_EQ(athlete.bodyDirection, atEnd({0, 1})) << slot;
    }
  }
  EXPECT_EQ(match->attackTeam->penaltyShootOutXsign, -match->defenseTeam->penaltyShootOutXsign);
}

TEST_F(ShootOut, TeamsAlternateAndTheirBestTakersGoFirst) {
  const Vec2 goal = match->attackTeam->targetGoal().center;
  std::map<const Team*, std::vector<double>> shooting;  // the ability of each taker
  for (int round = 0; round < 12; ++round) {
    for (int turn = 0; turn < 2; ++turn) {
      const auto& takers = match->attackTeam->rankedPenaltyShootOutAthletes;
      const Athlete* taker = kick();
      shooting[match->attackTeam].push_back(getAbilities(*taker).shoot);
      EXPECT_EQ(taker, takers[std::size_t(round) % takers.size()]) << "round " << round + 1;
      EXPECT_EQ(match->attackTeam->targetGoal().center, goal);
      const Team* before = match->attackTeam;
      judgePenaltyShootOutKick(*match);  // also prepares the next kick
      --match->attackTeam->shootOutAttempts;
      EXPECT_NE(match->attackTeam, before);
    }
  }
  // A master of penalties, then forwards, midfielders, defenders and the goalkeeper
  EXPECT_THAT(shooting[&match->playerTeam], ElementsAre(70, 130, 130, 70, 70, 70, 60, 60, 60, 60, 4, 70));
  EXPECT_THAT(shooting[&match->opponentTeam], ElementsAre(130, 130, 70, 70, 70, 70, 60, 60, 60, 60, 4, 130));
}

TEST_F(ShootOut, OnlyPenaltySkillsStayActive) {
  const Athlete& athlete = *match->playerTeam.athletes[4];
  EXPECT_TRUE(hasSkill(athlete, SkillId::PenaltyKickMaster));
  EXPECT_TRUE(hasSkill(athlete, SkillId::ImpactWave));
  EXPECT_FALSE(hasSkill(athlete, SkillId::PowerfulHeader));
}

TEST(PenaltyShootOuts, ContinueUntilOneTeamHasWon) {
  int shootOuts = 0;
  for (int seed = 1; seed <= 40; ++seed) {
    SCOPED_TRACE(seed);
    Initializer initializer = exampleInitializer(seed);
    initializer.baseInfo.matchTime = 3;  // after a draw
    const auto match = makeMatch(initializer);
    const auto kicks = [&] {
      return match->playerTeam.shootOutAttempts + match->opponentTeam.shootOutAttempts;
    };
    while (match->state != MatchState::GameOver) {
      const int before = kicks();
      nextKeyFrame(*match);
      if (kicks() == before) continue;
      int& attempts = match->attackTeam->shootOutAttempts;
      --attempts;  // the count before this kick
      EXPECT_FALSE(canPenaltyShootOutBeEnded(*match)) << before;
      ++attempts;
    }
    if (!match->isInPenaltyShootOut) continue;
    ++shootOuts;
    EXPECT_NE(match->playerTeam.shootOutScore, match->opponentTeam.shootOutScore);
  }
  EXPECT_GT(shootOuts, 3);
}

}  // namespace emulator
