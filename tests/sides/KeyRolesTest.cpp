// Captains and set-piece takers of line-ups that no player has made.
#include <gtest/gtest.h>

#include "sides/LineUps.h"

namespace club::sides {
namespace {

Value athlete(int role, double pass, double shoot, const Value& skills = Value::record()) {
  return {{"role", role}, {"abilities", {{"pass", pass}, {"shoot", shoot}}}, {"skills", skills}};
}

TEST(CaptainAndSetPieceTakers, ASkillForTheRoleCanOutweighBetterAttributes) {
  const Value side = {
      {"athletes", Value::list({athlete(2, 10, 60), athlete(4, 50, 20), athlete(11, 20, 70, {{"F04", 1}}),
                                athlete(12, 5, 5, {{"F01", 2}}), athlete(14, 30, 30, {{"F01", 1}}),
                                athlete(27, 99, 99, {{"F01", 9}})})}};
  chooseCaptainAndTakers(side);
  EXPECT_EQ(side["captain"], 12) << "the captain must be chosen by skill";
  EXPECT_EQ(side["corner"], 11) << "the skill must make up for weaker passing";
  EXPECT_EQ(side["freeKickPass"], 4) << "must be the best passer";
  EXPECT_EQ(side["spotKick"], 11) << "must be the best shooter of the starters";
}

TEST(CaptainAndSetPieceTakers, TheStrongestFootballerIsCaptainIfNobodyHasACaptainsSkill) {
  const Value side = {{"athletes", Value::list({athlete(2, 10, 60), athlete(4, 50, 40)})}};
  chooseCaptainAndTakers(side);
  EXPECT_EQ(side["captain"], 4);
}

}  // namespace
}  // namespace club::sides
