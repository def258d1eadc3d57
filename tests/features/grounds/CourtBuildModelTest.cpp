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
  EXPECT_FALSE(grounds.hasCanUpBuilding()) << "nothing is built";
  EXPECT_FALSE(grounds.isBuildOpen(GrassBuild, 1).isMet)
      << "a building without a condition can't be upgraded";

  build(StadiumBuild, 1);
  EXPECT_TRUE(grounds.isBuildOpen(AudienceBuild, 1).isMet);
  const auto second = grounds.isBuildOpen(AudienceBuild, 2);
  EXPECT_FALSE(second.isMet);
  EXPECT_EQ(second.kind + second.requiredLevel.text(), "Stadium2");
  EXPECT_TRUE(grounds.hasBuildChildCanUp(StadiumBuild));
  EXPECT_TRUE(grounds.hasCanUpBuilding());

  build("Mixed", 1);
  EXPECT_FALSE(grounds.hasBuildChildCanUp(TechnologyHallBuild));
  reachLeague(2);
  EXPECT_TRUE(grounds.hasBuildChildCanUp(TechnologyHallBuild));
  stored::LeagueInfo.set({{"base", {{"diff", 0}}}});
  EXPECT_FALSE(grounds.hasBuildChildCanUp(TechnologyHallBuild))
      << "the league's reply is newer than the login's";
}

TEST_F(Grounds, OnlyOneBuildingIsUnderConstructionAtATime) {
  const CourtBuildModel grounds;
  build(AudienceBuild, 0);
  grounds.markConstructionStarted(ScoutBuild, 1, 100);
  EXPECT_EQ(grounds.getBuildTime(StadiumBuild), 0);
  EXPECT_EQ(grounds.getChildConstructionTimeLeft(StadiumBuild), 0);
  grounds.markConstructionStarted(AudienceBuild, 0, 220 * 60);
  EXPECT_EQ(grounds.getBuildTime(ScoutBuild), 0);
  c.seconds(55 * 60);
  EXPECT_EQ(CourtBuildModel().getChildConstructionTimeLeft(StadiumBuild), 165 * 60)
      << "the remaining time must decrease without a reply";
  EXPECT_EQ(grounds.getConstructionProgress(), 0.25);
  grounds.markConstructionFinished(AudienceBuild, 1);
  EXPECT_EQ(grounds.getBuildLevel(AudienceBuild), 1);
  EXPECT_EQ(grounds.getBuildUpgradingType(), "");
}

TEST_F(Grounds, ABuildingsLevelDeterminesItsEffectAndPicture) {
  EXPECT_EQ(getBuildIndex(AudienceBuild, 1), 7500);
  EXPECT_EQ(getBuildIndex(ScoreBoardBuild, 1), 0.04);
  EXPECT_EQ(getBuildIndex(StadiumBuild, 1), 0);
  EXPECT_EQ(getBuildIcon(ParkingBuild, 9), getBuildIcon(ParkingBuild, 4));
  EXPECT_NE(getBuildIcon(ParkingBuild, 6), getBuildIcon(ParkingBuild, 1));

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
  grounds.matchSet("Ladder", "grass", "Mixed");
  grounds.matchSet("Arena", "weather", "Rain");
  EXPECT_TRUE(told);
  EXPECT_EQ(grounds.getGrassOrWeather("Ladder", "grass"), (Value{{"type", "Mixed"}, {"lvl", 1}}));
  EXPECT_EQ(grounds.getGrassOrWeather("Arena", "weather")["type"], "Rain");
}

TEST_F(Grounds, SelectingAnotherGrassAlsoChangesTheGrassLevel) {
  const CourtBuildModel grounds;
  record["list"].set("Mixed", {{"lvl", 3}});
  record.set("matchSet", {{"Ladder", {{"grass", {{"type", "Common"}, {"lvl", 5}}}}}});
  EXPECT_EQ(grounds.getGrassOrWeather("Ladder", "grass")["lvl"], 5);
  grounds.matchSet("Ladder", "grass", "Mixed");
  EXPECT_EQ(grounds.getGrassOrWeather("Ladder", "grass")["lvl"], 3);
}

}  // namespace
}  // namespace club
