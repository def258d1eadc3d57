#include "support/MatchStage.h"

namespace club::match {
namespace {

constexpr const char* noSkillEffects = "No skill affects a player right now.";

struct StatePanel : MatchStage {
  static BuffChange buff(const char* skill, double value, bool hasEnded = false) {
    return {.onfieldId = {10}, .skillId = skill, .value = value, .hasBuffEnded = hasEnded};
  }
  std::string athlete() {
    return c.text("state10/valueText") + (c.isVisible("state10/up") ? " up" : " down");
  }
};

}  // namespace

TEST_F(StatePanel, AddsUpTheEffectsOfSkills) {
  kickOff();
  frame(1).buffs = {buff("A02", 0.1), buff("A02", 0.05), buff("B01", 0), buff("A08", 0)};
  frame(2).buffs = {buff("A02", 0.1, true), buff("G01", -0.175)};
  frame(3).buffs = {buff("A02", 0.05, true), buff("G01", -0.175, true)};
  frame(100);
  c.seconds(1.5);
  c.tap("state");
  EXPECT_EQ(athlete(), "15% up") << c.tree();
  EXPECT_FALSE(c.isVisible(noSkillEffects));
  EXPECT_EQ(c.text("state10/A02/valueText"), "+15%");
  EXPECT_EQ(c.text("state10/A02/countText"), "2");
  EXPECT_EQ(c.find("state10/buffList")->children().size(), 2u);
  c.seconds(1);
  EXPECT_EQ(athlete(), "13% down");
  c.seconds(1);
  EXPECT_EQ(athlete(), "0% up");
  c.tap("mask");
  EXPECT_FALSE(c.isVisible("statePanel"));
}

TEST_F(StatePanel, EffectsSurviveAChangeOfPositionButNotASubstitution) {
  kickOff();
  frame(1).buffs = {buff("A02", 0.1), {.onfieldId = {9}, .skillId = "A02", .value = 0.1}};
  frame(100);
  c.seconds(1.5);
  c.tap("state");
  EXPECT_EQ(c.text("state9/valueText"), "10%");
  const Value athletes = info->getPlayerTeamData()["athletes"];
  athletes[7].set("id", 40);
  athletes[8].set("role", 1);
  scene().playback.notify(&MatchListener::onDeployed);
  EXPECT_EQ(c.text("state9/valueText"), "0%");
  EXPECT_EQ(c.text("state10/valueText"), "10%");
  EXPECT_EQ(c.text("state10/positionText"), "LFW");
}

TEST_F(StatePanel, ShowsTheEffectsOfWeatherAndGrass) {
  for (const auto& [key, value] : Value{{"weatherTech", "Rain"},
                                        {"weatherTechLvl", 2},
                                        {"grassTech", "NatureShort"},
                                        {"grassTechLvl", 0},
                                        {"playerBuff", "Atk10"},
                                        {"opponentBuff", "Def35"}}
                                      .entries())
    info->getBaseInfo().set(key, value);
  kickOff();
  frame(100);
  c.seconds(1);
  c.tap("state");
  EXPECT_EQ(c.text("weather/level"), "Lv2");
  EXPECT_EQ(c.find("skillGroup")->children().size(), 3u);
  EXPECT_FALSE(c.isVisible("grass/level"));
  EXPECT_EQ(c.text("grassDesc"), " visiting squad's Dribble reduced");
  EXPECT_EQ(c.text("atkBuffTxt"), "guildwar_atkBuff(10)");
  EXPECT_EQ(c.text("defBuffTxt"), "guildwar_defBuff(35)");
}

TEST_F(StatePanel, HidesWeatherAndGrassInStoryMatches) {
  kickOff();
  frame(100);
  c.seconds(1);
  c.tap("state");
  EXPECT_TRUE(c.isVisible(noSkillEffects));
  for (const char* condition : {"weather", "grass", "atkBuffTxt", "defBuffTxt"})
    EXPECT_FALSE(c.isVisible(condition));
}

}  // namespace club::match
