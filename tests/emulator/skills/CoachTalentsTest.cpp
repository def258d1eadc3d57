#include <gtest/gtest.h>

#include "emulator/skills/CoachTalents.h"
#include "emulator/skills/Skilled.h"
#include "emulator/team/TeamSkills.h"

namespace emulator {
namespace {

// Scores a goal for (+1) or against (-1) the side.
void score(Team& team, int side) {
  ++(side > 0 ? team : *team.enemyTeam).score;
  for (Talent& talent : team.coachSkills) onGoal(talent, team);
  ++team.match->frameCount;
  for (Athlete* athlete : team.athletes) updateBuffAndSkillRemainingTime(*athlete);
}

}  // namespace

TEST(CoachTalents, ChangeATeamsAbilitiesWhenGoalsAreScored) {
  const struct {
    TalentId talent;
    double minute;  // of the goals
    std::vector<int> goals;
    double attack, defence;  // factors after the goals
  } cases[] = {
      {TalentId::BarrelTalent, 10, {}, 1, 1},
      {TalentId::BarrelTalent, 10, {+1}, 0.9, 1.5},
      {TalentId::BarrelTalent, 10, {+1, -1, +1}, 0.9, 1.5},  // fires once only
      {TalentId::KillTalent, 60, {+1, -1}, 1, 1},
      {TalentId::KillTalent, 80, {+1, -1}, 2, 1},
      {TalentId::DrawTalent, 10, {+1}, 0.5, 1},
      {TalentId::DrawTalent, 10, {-1}, 1.6, 1},
      {TalentId::DrawTalent, 10, {-1, +1}, 1, 1},
      {TalentId::FightTalent, 10, {+1}, 1.35, 1.35},
      {TalentId::FightTalent, 10, {+1, -1}, 1, 1},
      {TalentId::RaidTalent, 10, {-1, +1}, 1.35, 1.35},
      {TalentId::RaidTalent, 10, {-1, +1, +1}, 1, 1},
  };
  for (const auto& c : cases) {
    const auto match = testMatch();
    Team& team = match->playerTeam;
    team.coachSkills.push_back(makeTalent(c.talent));
    match->stage = MatchStage::SecondHalf;
    match->actualTime = frames(c.minute * 2);
    for (const int side : c.goals) score(team, side);
    const Athlete& athlete = *team.athletes[5];
    const std::string what =
        std::to_string(talentNumber(c.talent)) + " after " + std::to_string(c.goals.size());
    EXPECT_NEAR(getAbilities(athlete).shoot, athlete.skill.init.shoot * c.attack, 1e-9) << what;
    EXPECT_NEAR(getAbilities(athlete).steal, athlete.skill.init.steal * c.defence, 1e-9) << what;
  }
}

TEST(CoachTalents, AComebackTalentIsActiveFromTheStartIfTheTeamBeginsBehind) {
  Initializer initializer = exampleInitializer(1);
  initializer.player.coachSkill = {talentNumber(TalentId::RaidTalent)};
  initializer.baseInfo.questCondition.beginScore = {0, 1};
  const auto match = makeMatch(initializer);
  nextKeyFrame(*match);
  EXPECT_EQ(match->playerTeam.lastCoachSkillId, TalentId::RaidTalent);
}

TEST(CoachTalents, ATalentCanGetStrongerOrExpireDuringTheMatch) {
  const auto match = testMatch();
  Team& team = match->playerTeam;
  team.coachSkills.push_back(makeTalent(TalentId::RobTalent));
  team.coachSkills.push_back(makeTalent(TalentId::ReadTalent));
  enterStage(team);
  EXPECT_EQ(team.lastCoachSkillId, TalentId::ReadTalent);
  Athlete& athlete = *team.athletes[5];
  const double base = athlete.skill.init.pass;
  for (int frame = 0; frame < 599; ++frame) {
    ++match->frameCount, ++match->currentTime;
    update(team);
    updateBuffAndSkillRemainingTime(athlete);
  }
  EXPECT_NEAR(getAbilities(athlete).pass, base * 1.45 * 1.05, 1e-9);
  ++match->frameCount, ++match->currentTime;
  update(team);
  updateBuffAndSkillRemainingTime(athlete);
  EXPECT_NEAR(getAbilities(athlete).pass, base * 1.10, 1e-9);
}

}  // namespace emulator
