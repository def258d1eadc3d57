#include <gtest/gtest.h>

#include <set>

#include "emulator/formations/Formation.h"
#include "emulator/pitch/Field.h"

namespace emulator {

constexpr int north = 1, south = -1;  // the defended goal

TEST(Formation, EveryRoleHasItsOwnPlaceOnThePitch) {
  for (int id = 1; id <= formationCount; ++id) {
    const Formation& f = formation(id);
    SCOPED_TRACE(std::to_string(id) + " " + std::string(f.formationName));
    EXPECT_EQ(f.athletes.back().role, Role::Goalkeeper);

    for (const auto& wall : {f.centerDirectFreeKickWall, f.rightCenterDirectFreeKickWall}) {
      EXPECT_EQ(std::set(wall.begin(), wall.end()).size(), 5u) << "no role may appear twice in the wall";
    }
    for (const Role duty : {f.kickOffPlayerRole, f.kickOffPassTargetPlayerRole, f.leftSideThrowInPlayerRole,
                            f.rightSideThrowInPlayerRole, f.backLineAthleteRole}) {
      EXPECT_NO_THROW(f.athlete(duty));
    }

    int withoutFreeKickPlace = 0;
    std::set<std::pair<double, double>> kickOffs, goalKicks;
    for (const FormationRole& a : f.athletes) {
      SCOPED_TRACE("role " + std::to_string(number(a.role)));
      kickOffs.insert({a.attack.kickOff.x, a.attack.kickOff.y});
      goalKicks.insert({a.attack.goalKick.x, a.attack.goalKick.y});
      withoutFreeKickPlace += !a.defense.centerDirectFreeKick;

      // Only the taker of the kick-off stands beyond the halfway line. All others are outside the centre
      // circle.
      EXPECT_EQ(a.attack.kickOff.y < 0, a.role == f.kickOffPlayerRole);
      EXPECT_GE(a.defense.kickOff.y, 0.5);
      EXPECT_GE(magnitude(a.defense.kickOff), 9.15);

      for (const RolePlacement* s : {&a.attack, &a.defense}) {
        for (const Vec2 p :
             {s->kickOff, s->goalKick, s->penaltyKick, s->centerDirectFreeKick.value_or(Vec2{})}) {
          EXPECT_TRUE(field::isInside(p)) << p;
        }
        for (double x = -37; x <= 37; x += 18.5) {
          for (double y = -55; y <= 55; y += 27.5) {
            const Vec2 home = s->area.center({x, y}, north);
            EXPECT_TRUE(field::isInside(home)) << home;
            EXPECT_EQ(s->area.center({-x, -y}, south), -home)
                << "the other end of the pitch must be its mirror";
          }
        }
      }
    }
    EXPECT_EQ(kickOffs.size(), 11u) << "every role must have a place of its own";
    EXPECT_EQ(goalKicks.size(), 11u) << "every role must have a place of its own";
    EXPECT_EQ(withoutFreeKickPlace, 4);
  }
}

TEST(Formation, AnAthletesAreaMovesWithTheBall) {
  const struct {
    int formation, role;
    bool attacking;
    Vec2 ball, home;
  } cases[] = {
      {1, 21, true, {0, 0}, {27, 5}},       {1, 21, true, {20, -30}, {33.4, -24}},
      {1, 21, true, {0, 40}, {27, 25}},  // limited by the distance to the ball
      {1, 21, true, {-37, 0}, {10, 5}},     {1, 26, false, {30, -40}, {3, 46}},
      {7, 7, true, {0, 0}, {13.5, -15}},  // wide, because another athlete has the centre of his line
      {12, 16, true, {-20, 10}, {17.4, 0}}, {12, 24, true, {0, -40}, {-13.5, -10}},
      {13, 2, true, {0, 0}, {9, -21}},      {18, 20, true, {20, -10}, {-17.4, -10}},
      {37, 23, false, {0, -40}, {0, 10}},   {43, 25, true, {-30, 40}, {-35, 21}},
      {45, 24, true, {0, -40}, {-9, 0}},
  };
  for (const auto& c : cases) {
    const FormationRole& athlete = formation(c.formation).athlete(Role(c.role));
    EXPECT_EQ((c.attacking ? athlete.attack : athlete.defense).area.center(c.ball, north), c.home)
        << "formation " << c.formation << ", role " << c.role;
  }
}

TEST(Formation, RejectsUnknownFormations) {
  EXPECT_THROW(formation(0), std::out_of_range);
  EXPECT_THROW(formation(47), std::out_of_range);
  EXPECT_THROW(formation(1).athlete(Role(1)), std::out_of_range);
}

}  // namespace emulator
