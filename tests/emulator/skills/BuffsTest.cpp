#include <gtest/gtest.h>

#include "emulator/athlete/duels/Intercept.h"
#include "emulator/skills/SkillTriggers.h"
#include "emulator/skills/Skilled.h"
#include "emulator/team/TeamSkills.h"

namespace emulator {
namespace {

using enum SkillId;

class Buffs : public testing::Test {
 protected:
  Buffs() {
    athlete.skill.init = {.dribble = 100,
                          .pass = 100,
                          .shoot = 100,
                          .steal = 100,
                          .intercept = 100,
                          .goalkeeping = 100,
                          .anticipation = 100,
                          .commanding = 100,
                          .composure = 100,
                          .launching = 100};
    athlete.skill.initialAbilitySum = 1000;
    athlete.skill.highestInitialAbility = 100;
    setCachedAbilitiesDirty(athlete);
  }

  double pass() { return getAbilities(athlete).pass; }
  void passFrames(int count) {
    for (int i = 0; i < count; ++i) {
      ++match->frameCount;
      updateBuffAndSkillRemainingTime(athlete);
    }
  }

  std::unique_ptr<Match> match = testMatch();
  Team& team = match->playerTeam;
  Athlete& athlete = *team.athletes[5];
};

}  // namespace

TEST_F(Buffs, CoachesRaiseAbilitiesButPlayingOutOfPositionHalvesThem) {
  athlete.skill.bonus.pass = 0.1;
  team.staff.coach[positionCodeIndex(athlete.role)].pass = 0.2;
  team.staff.trainer[positionCodeIndex(athlete.role)] = 0.05;
  EXPECT_DOUBLE_EQ(pass(), 135);
  athlete.trainedRoleBits = 1u << number(Role::Goalkeeper);
  setCachedAbilitiesDirty(athlete);
  EXPECT_DOUBLE_EQ(pass(), 67.5);
}

TEST_F(Buffs, BuffsAddUpButNeverReduceAnAbilityToZero) {
  teach(athlete, SelfConfidence, 2);
  addBuff(athlete, SelfConfidence, athlete);
  addBuff(athlete, SelfConfidence, athlete);
  EXPECT_DOUBLE_EQ(pass(), 120);
  Athlete& enemy = *match->opponentTeam.athletes[4];
  teach(enemy, Gamesmanship, 100);
  addBuff(athlete, Gamesmanship, enemy);
  EXPECT_DOUBLE_EQ(pass(), 1);
}

TEST_F(Buffs, ASkillsEffectCanBePreviewedWithoutApplyingIt) {
  const struct {
    SkillId skill;
    double level, expected;
  } cases[] = {
      {ThroughBall, 1, 155}, {ThroughBall, 50.5, 402.5}, {Popeye, 1, 133}, {CornerKickMaster, 1, 155}};
  for (const auto& c : cases) {
    const auto fresh = testMatch();
    Athlete& kicker = *fresh->playerTeam.athletes[5];
    kicker.skill = athlete.skill;
    teach(kicker, c.skill, c.level);
    EXPECT_NEAR(abilitiesWithBuff(kicker, c.skill).pass, c.expected, 1e-3) << skillName(c.skill);
    EXPECT_DOUBLE_EQ(getAbilities(kicker).pass, 100);
  }
}

TEST_F(Buffs, ThePuntKickSkillImprovesAGoalkeepersPassing) {
  Athlete& goalkeeper = team.goalkeeper();
  const double launching = getAbilities(goalkeeper).launching,
               before = getPassAbilityForCalculation(goalkeeper);
  teach(goalkeeper, PuntKick, 1);
  addBuff(goalkeeper, PuntKick, goalkeeper);
  EXPECT_NEAR(getPassAbilityForCalculation(goalkeeper), before + 0.55 * launching, 1e-6);
}

TEST_F(Buffs, TheHomeTeamsGrassWeakensTheAwayTeamExceptItsGoalkeeper) {
  match->grassTechEffect.pass = 0.1;
  team.side = Venue::Away;
  EXPECT_DOUBLE_EQ(pass(), 90);
  addSkill(athlete, AdaptionMaster, 1);
  setCachedAbilitiesDirty(athlete);
  EXPECT_DOUBLE_EQ(pass(), 93.3);
  EXPECT_EQ(getAbilities(team.goalkeeper()).pass, team.goalkeeper().skill.init.pass);
}

TEST_F(Buffs, AnExpiredBuffIsReportedForOneFrameAndThenRemoved) {
  teach(athlete, RationalSteal);
  addBuff(athlete, RationalSteal, athlete);
  EXPECT_TRUE(haveBuffsChanged(athlete));
  EXPECT_TRUE(hasBuff(athlete, RationalSteal));
  passFrames(1);
  EXPECT_TRUE(endsInFrame(athlete.skill.buffs[0], match->frameCount));
  EXPECT_FALSE(hasBuff(athlete, RationalSteal));
  passFrames(1);
  EXPECT_FALSE(haveBuffsChanged(athlete));
  EXPECT_TRUE(athlete.skill.buffs.empty());
}

TEST_F(Buffs, OnlyPersistentBuffsSurviveHalfTime) {
  teach(athlete, SelfConfidence);
  teach(athlete, ChargeTrumpet);
  addBuff(athlete, SelfConfidence, athlete);
  addBuff(athlete, ChargeTrumpet, athlete);
  passFrames(1);
  resetBuffs(athlete);
  const int frame = match->frameCount;
  EXPECT_TRUE(startsInFrame(athlete.skill.buffs[0], frame) && endsInFrame(athlete.skill.buffs[0], frame));
  EXPECT_TRUE(!startsInFrame(athlete.skill.buffs[1], frame) && endsInFrame(athlete.skill.buffs[1], frame));
  EXPECT_EQ(buffsOf(athlete, SelfConfidence), 1);
  EXPECT_EQ(buffsOf(athlete, ChargeTrumpet), 0);
}

TEST_F(Buffs, AThousandBuffsOnOneAthleteAllTakeEffect) {
  teach(athlete, SelfConfidence, 1);
  const int many = 1000;
  for (int i = 0; i < many; ++i) addBuff(athlete, SelfConfidence, athlete);
  EXPECT_NEAR(pass(), 100 + 5.0 * many, 1e-3);
  EXPECT_EQ(match->errorCount, 0);
}

TEST_F(Buffs, OnlyTheStrongestTeamBuffOfEachKindCounts) {
  teach(*team.athletes[2], ChargeTrumpet, 4);
  teach(*team.athletes[3], ChargeTrumpet, 7);
  teach(athlete, Emotional);
  const auto haveBothCast = [&] {
    return !team.athletes[2]->outputs.skills.empty() && !team.athletes[3]->outputs.skills.empty();
  };
  for (int tries = 0; tries < 1000 && !haveBothCast(); ++tries) {
    for (Athlete* one : team.athletes) one->outputs = {}, one->skill.buffs.clear();
    onPossessionGained(team);
  }
  const double share = 0.22 + 0.02 * 6;
  EXPECT_NEAR(pass(), 100 + 100 * share + 100 * share * 0.2, 1e-3);
  EXPECT_EQ(team.athletes[3]->outputs.skills[0].parameter1, 34);
}

TEST_F(Buffs, TightMarkingDisablesSkillsUntilPossessionChanges) {
  Team& enemies = match->opponentTeam;
  Athlete& forward = **std::find_if(enemies.athletes.begin(), enemies.athletes.end(),
                                    [](const Athlete* one) { return one->isCenterForward(); });
  teach(athlete, TightMark, 100);
  teach(forward, PerpetualMotionMachine);
  teach(forward, TeamLeader);  // marking can't disable this skill
  forward.skill.perpetualMotionCount = 3;
  for (int i = 0; i < 3; ++i) addBuff(forward, PerpetualMotionMachine, forward);
  for (int tries = 0; tries < 1000 && !hasBuff(forward, TightMark); ++tries) onPossessionLost(team);
  EXPECT_TRUE(isFullyMarked(forward));
  EXPECT_EQ(buffsOf(forward, PerpetualMotionMachine), 0);
  EXPECT_EQ(athlete.outputs.skills[0].target, forward.onfieldId - 1);
  EXPECT_TRUE(getCooldownSkill(forward, TeamLeader));

  onPossessionLost(enemies);
  EXPECT_FALSE(isFullyMarked(forward));
  EXPECT_EQ(buffsOf(forward, PerpetualMotionMachine), 3);
}

TEST_F(Buffs, ThePerpetualMotionSkillGetsStrongerEveryTwentySeconds) {
  teach(athlete, PerpetualMotionMachine);
  match->currentTime = 100_s;
  enterField(athlete);
  match->currentTime = 159.9_s;
  updateBuffAndSkillRemainingTime(athlete);
  EXPECT_EQ(buffsOf(athlete, PerpetualMotionMachine), 1);  // one buff per frame
  match->currentTime = 160_s;
  updateBuffAndSkillRemainingTime(athlete);
  EXPECT_EQ(buffsOf(athlete, PerpetualMotionMachine), 2);
}

}  // namespace emulator
