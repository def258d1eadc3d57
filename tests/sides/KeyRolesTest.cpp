// Captains and set-piece takers of line-ups that no player has made.
#include <gtest/gtest.h>

#include "sides/Lineups.h"

namespace club::sides {
namespace {

Value athlete(int role, double pass, double shoot, const Value& skills = Value::record()) {
  return {{"role", role}, {"abilities", {{"pass", pass}, {"shoot", shoot}}}, {"skills", skills}};
}

TEST(KeyRoles, GoToTheBestFootballerIncludingSkills) {
  const Value side = {
      {"athletes", Value::list({athlete(2, 10, 60), athlete(4, 50, 20), athlete(11, 20, 70, {{"F04", 1}}),
                                athlete(12, 5, 5, {{"F01", 2}}), athlete(14, 30, 30, {{"F01", 1}}),
                                athlete(27, 99, 99, {{"F01", 9}})})}};
  chooseKeyRoles(side);
  EXPECT_EQ(side["captain"], 12) << "his skill";
  EXPECT_EQ(side["corner"], 11) << "his skill makes him pass as well as he shoots";
  EXPECT_EQ(side["freeKickPass"], 4) << "the best passer";
  EXPECT_EQ(side["spotKick"], 11) << "the best shooter; the bench doesn't count";
}

TEST(KeyRoles, TheStrongestFootballerIsCaptainWithoutACaptainSkill) {
  const Value side = {{"athletes", Value::list({athlete(2, 10, 60), athlete(4, 50, 40)})}};
  chooseKeyRoles(side);
  EXPECT_EQ(side["captain"], 4);
}

}  // namespace
}  // namespace club::sides
