#include "emulator/athlete/BodyTest.h"
#include "emulator/athlete/Core.h"
#include "emulator/team/TeamLines.h"

namespace emulator {
namespace {

using AthleteTest = BodyTest;

TEST_F(AthleteTest, ASearchForNearbyTeammatesExcludesTheSearcher) {
  EXPECT_EQ(findEnemyAthletesInCircle(athlete, {}, 200).size(), 11);
  EXPECT_EQ(findAthletesInCircle(athlete, {}, *athlete.team, 200).size(), 10);
}

TEST(Sector, IncludesItsEdges) {
  struct Case {
    Vec2 point;
    double angle;
    bool inside;
  };
  constexpr double pi = num::pi;
  for (const auto& [point, angle, inside] :
       {Case{{0, 5}, pi / 2, true}, Case{{0, 5.1}, pi / 2, false}, Case{{2, 2}, pi / 2, true},
        Case{{2.1, 2}, pi / 2, false}, Case{{-2, 2}, pi / 2, true}, Case{{0, -1}, pi, false},
        Case{{1, 0}, pi, true}, Case{{0, -1}, 2 * pi, true}, Case{{0, 0}, 0.1, true}}) {
    EXPECT_EQ(isInSector(point, {}, {0, 1}, 5, angle), inside) << point << " in " << angle;
  }
}

TEST_F(AthleteTest, OnlyOneCentralDefenderJoinsTheAttack) {
  Team& team = *match->attackTeam;
  match->ball.owner = nullptr;
  match->ball.flight.targetPosition = team.targetGoal().center;
  updateArea(team);
  EXPECT_GT(team.depth(team.bestAttackDc->area.center), 0);
  for (Athlete* back : team.athletes) {
    if (!back->isBack() || back->isSideAthlete || back == team.bestAttackDc) continue;
    EXPECT_LE(team.depth(back->area.center), 0);
  }
}

TEST_F(AthleteTest, OnlyATeammateGetsAnAssist) {
  Athlete &assister = *athlete.team->athletes[7], &opponent = *athlete.enemyTeam->athletes[7];
  for (Athlete* before : {&assister, &opponent, &athlete}) {
    match->ball.preTouchAthlete = before;
    goal(athlete);
    EXPECT_EQ(athlete.team->event.back().assister, before == &assister ? &assister : nullptr);
  }
  EXPECT_EQ(athlete.score, 3);
  match->isInPenaltyShootOut = true;
  goal(athlete);
  EXPECT_EQ(athlete.score, 3);
  EXPECT_EQ(athlete.team->event.size(), 4);
}

}  // namespace
}  // namespace emulator
