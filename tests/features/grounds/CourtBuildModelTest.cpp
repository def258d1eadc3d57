#include <gmock/gmock.h>

#include "features/grounds/CourtBuildModel.h"
#include "support/Client.h"

namespace club {
namespace {

using namespace CourtBuildType;

struct Grounds : testing::Test {
  Client c;
  const Value record = {{"list", Value::record()}, {"cd", Value::record()}};

  Grounds() { stored::GroundsData.set(record); }
  void build(const char* type, int level) { record["list"].set(type, {{"lvl", level}}); }
  static void reachLeague(int level) { stored::MiscPlayerData.set({{"leagueDiff", level}}); }
};

TEST_F(Grounds, UpgradesRequireAMinimumStadiumOrLeagueLevel) {
  const CourtBuildModel grounds;
  EXPECT_FALSE(grounds.canUpgradeAnyBuilding()) << "nothing is built";
  EXPECT_FALSE(grounds.getLevelCondition(GrassBuild, 1).isMet)
      << "a building without a condition can't be upgraded";

  build(StadiumBuild, 1);
  EXPECT_TRUE(grounds.getLevelCondition(AudienceBuild, 1).isMet);
  const auto second = grounds.getLevelCondition(AudienceBuild, 2);
  EXPECT_FALSE(second.isMet);
  EXPECT_EQ(second.kind + second.requiredLevel.text(), "Stadium2");
  EXPECT_TRUE(grounds.canUpgradeAnyChild(StadiumBuild));
  EXPECT_TRUE(grounds.canUpgradeAnyBuilding());

  build("Mixed", 1);
  EXPECT_FALSE(grounds.canUpgradeAnyChild(TechnologyHallBuild));
  reachLeague(2);
  EXPECT_TRUE(grounds.canUpgradeAnyChild(TechnologyHallBuild));
  stored::LeagueInfo.set({{"base", {{"diff", 0}}}});
  EXPECT_FALSE(grounds.canUpgradeAnyChild(TechnologyHallBuild))
      << "the league's reply is newer than the login's";
}

TEST_F(Grounds, OnlyOneBuildingIsUnderConstructionAtATime) {
  const CourtBuildModel grounds;
  build(AudienceBuild, 0);
  grounds.markConstructionStarted(ScoutBuild, 1, 100);
  EXPECT_EQ(grounds.getConstructionTimeLeftFor(StadiumBuild), 0);
  EXPECT_EQ(grounds.getChildConstructionTimeLeft(StadiumBuild), 0);
  grounds.markConstructionStarted(AudienceBuild, 0, 220 * 60);
  EXPECT_EQ(grounds.getConstructionTimeLeftFor(ScoutBuild), 0);
  c.seconds(55 * 60);
  EXPECT_EQ(CourtBuildModel().getChildConstructionTimeLeft(StadiumBuild), 165 * 60)
      << "the remaining time must decrease without a reply";
  EXPECT_EQ(grounds.getConstructionProgress(), 0.25);
  grounds.markConstructionFinished(AudienceBuild, 1);
  EXPECT_EQ(grounds.getBuildingLevel(AudienceBuild), 1);
  EXPECT_EQ(grounds.getBuildingUnderConstruction(), "");
}

TEST_F(Grounds, ABuildingsLevelDeterminesItsEffectAndPicture) {
  EXPECT_EQ(getBuildingBenefit(AudienceBuild, 1), 7500);
  EXPECT_EQ(getBuildingBenefit(ScoreBoardBuild, 1), 0.04);
  EXPECT_EQ(getBuildingBenefit(StadiumBuild, 1), 0);
  EXPECT_EQ(getBuildingIcon(ParkingBuild, 9), getBuildingIcon(ParkingBuild, 4));
  EXPECT_NE(getBuildingIcon(ParkingBuild, 6), getBuildingIcon(ParkingBuild, 1));

  const GrassOrWeatherPenalty rain = getEffect("Rain", 3), grass = getEffect("Mixed", 3),
                              none = getEffect("SunShine", 1);
  EXPECT_GT(rain.skills.size(), 0);
  EXPECT_GT(grass.attributes.size(), 0);
  EXPECT_TRUE(rain.attributes.isAbsent() && grass.skills.isAbsent() && none.skills.isAbsent());
  EXPECT_GT(rain.amount, 0);
  EXPECT_TRUE(buildingRow(StadiumBuild, 11).isAbsent()) << "there is no level above the highest";
}

TEST_F(Grounds, EachMatchModeHasItsOwnGrassAndWeather) {
  const CourtBuildModel grounds;
  record.set("matchSet", {{"Ladder", {{"grass", {{"type", "Common"}, {"lvl", 1}}}}}});
  bool told = false;
  events().addEvent(CourtBuildModel::Changed, [&] { told = true; });
  grounds.setGrassOrWeather("Ladder", "grass", "Mixed");
  grounds.setGrassOrWeather("Arena", "weather", "Rain");
  EXPECT_TRUE(told);
  EXPECT_EQ(grounds.getGrassOrWeather("Ladder", "grass"), (Value{{"type", "Mixed"}, {"lvl", 1}}));
  EXPECT_EQ(grounds.getGrassOrWeather("Arena", "weather")["type"], "Rain");
}

TEST_F(Grounds, SelectingAnotherGrassAlsoChangesTheGrassLevel) {
  const CourtBuildModel grounds;
  record["list"].set("Mixed", {{"lvl", 3}});
  record.set("matchSet", {{"Ladder", {{"grass", {{"type", "Common"}, {"lvl", 5}}}}}});
  EXPECT_EQ(grounds.getGrassOrWeather("Ladder", "grass")["lvl"], 5);
  grounds.setGrassOrWeather("Ladder", "grass", "Mixed");
  EXPECT_EQ(grounds.getGrassOrWeather("Ladder", "grass")["lvl"], 3);
}

}  // namespace
}  // namespace club
