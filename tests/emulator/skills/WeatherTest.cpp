#include <gtest/gtest.h>

#include "emulator/Initializer.h"
#include "emulator/skills/Skilled.h"

namespace emulator {

TEST(Weather, LowersTheSkillLevelsOfBothTeams) {
  Initializer initializer = exampleInitializer(1);
  initializer.baseInfo.technology = {
      .weather = "Rain", .grass = "Common", .weatherLevel = 10, .grassLevel = 3};
  learn(initializer.player.athletes[0], {{SkillId::SlidingTackle, 10}, {SkillId::CalmShoot, 15}});
  learn(initializer.opponent.athletes[0], {{SkillId::BreakThrough, 10}});
  const auto match = makeMatch(initializer);
  const Athlete& shooter = match->playerTeam.squad[0];
  EXPECT_EQ(getSkill(shooter, SkillId::CalmShoot)->level, 5);
  EXPECT_EQ(getSkill(shooter, SkillId::SlidingTackle)->level, 10);
  EXPECT_FALSE(hasSkill(match->opponentTeam.squad[0], SkillId::BreakThrough));
}

TEST(Weather, UnknownWeatherIsAllowedOnlyAtLevelZero) {
  Initializer initializer = exampleInitializer(1);
  initializer.baseInfo.technology = {
      .weather = "Hail", .grass = "Common", .weatherLevel = 0, .grassLevel = 0};
  EXPECT_NO_THROW(makeMatch(initializer));
  initializer.baseInfo.technology->weatherLevel = 1;
  EXPECT_THROW(makeMatch(initializer), InvalidInput);
}

}  // namespace emulator
