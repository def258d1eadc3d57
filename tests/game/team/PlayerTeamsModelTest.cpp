#include <gmock/gmock.h>

#include "game/team/OwnCards.h"
#include "game/team/PlayerTeamsModel.h"
#include "support/Client.h"

namespace club {
namespace {

struct PlayerTeams : testing::Test {
  Client c;
  OwnCards cards;
};

TEST_F(PlayerTeams, PositionsThatTheServerLeavesOutAreEmpty) {
  PlayerTeamsModel::initFrom(
      {{"currTid", "1"},
       {"teams", Value::list({{{"tid", 1},
                               {"formationID", "3"},
                               {"init", {{"3", "101"}, {"5", 103}}},
                               {"rep", {{"30", 102}}},
                               {"tactics", {{"passTactic", "4"}, {"sideTactic", {{"left", 2}}}}},
                               {"captain", "101"},
                               {"selectedType", 2}}})}});
  const PlayerTeamsModel teams;
  const Value team = teams.getCurrentTeam();
  EXPECT_EQ(team["tid"], 1);
  EXPECT_EQ(team["init"].size(), 11u) << "position 5 isn't part of the formation";
  EXPECT_EQ(team["init"]["3"], 101);
  EXPECT_EQ(team["init"]["26"], 0);
  EXPECT_EQ(team["rep"].size(), 7u);
  EXPECT_EQ(team["captain"], 101);
  EXPECT_EQ(team["corner"], 0);
  EXPECT_EQ(team["tactics"]["passTactic"], 4);
  EXPECT_FALSE(team["tactics"].has("attackRhythm")) << "missing tactics must not be filled in";
  EXPECT_EQ(team["tactics"]["sideTactic"], (Value{{"left", 2}, {"right", 0}}));
  EXPECT_EQ(teams.getSelectedType(), 2);

  const Value never = teams.getTeam(2);
  EXPECT_EQ(never["formationID"], 3);
  EXPECT_TRUE(never["init"].has("6"));
  EXPECT_EQ(never["tactics"]["attackRhythm"], 3);

  PlayerTeamsModel::initFrom("broken");
  EXPECT_EQ(teams.getCurrentTeam()["captain"], 101);
}

TEST_F(PlayerTeams, CountHalfThePowerOfStartersOutOfPosition) {
  const Value striker = cards.add("Ann4", {"FL", "FC"}, 1000), keeper = cards.add("Bea4", {"GK"}, 1235);
  cards.lineUp({{"2", striker}, {"4", 999}, {"8", keeper}});  // 999 was sold
  EXPECT_EQ(PlayerTeamsModel().getTotalPower(), 1617);
  cards.lineUp({});
  EXPECT_EQ(PlayerTeamsModel().getTotalPower(), 0);
}

TEST_F(PlayerTeams, UnsuitableFootballersLosePowerInSpecialEvents) {
  tables()["SpecificMatchBase"].set("7", {{"nation", Value::list({"Here"})}, {"attenuation", 25}});
  tables()["SpecificMatchBase"].set("8", {{"nation", Value::list({"Here"})}, {"attenuation", 100}});
  const CardModel guest = CardModel::owned(cards.add("Ann4", {"FC"}, 1000));
  EXPECT_EQ(getPowerDiscount(guest, "2", 7), 25);
  EXPECT_EQ(getPowerDiscount(guest, "26", 7), 62.5);
  EXPECT_EQ(getPowerDiscount(guest, "26", 8), 99);
  EXPECT_EQ(getStarterPower(guest, "26", 7), 375);
  guest.row.set("nationIcon", "Here");
  EXPECT_EQ(getPowerDiscount(guest, "2", 7), 0);
}

}  // namespace
}  // namespace club
