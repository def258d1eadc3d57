/*
 * Feeds the match model with two equal teams of eighteen and checks what it makes of them: ids and
 * numbers, names and looks from the cards, who is on the field after a substitution, the result
 * and the tactics. The teams go in through initWithProtocol, which has to come before the other
 * calls, since these work on the record it stores.
 */
#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "support/Client.h"
#include "ui/match/MatchInfoModel.h"

namespace club::match {
namespace {

using testing::ElementsAre;

struct MatchInfo : testing::Test {
  Client client;
  MatchInfoModel model;

  // Eleven starters, the goalkeeper in the middle, and seven on the bench.
  static Value side() {
    Value athletes = Value::list();
    for (const int role : {1, 3, 5, 11, 13, 26, 15, 16, 17, 19, 20, 27, 28, 29, 30, 31, 32, 33})
      athletes.push({{"role", role}, {"cid", "card" + std::to_string(role)}});
    return {{"formation", 1}, {"captain", 13}, {"corner", 11}, {"athletes", athletes}};
  }
  void take(const Value& baseInfo = Value::record()) {
    model.initWithProtocol({{"baseInfo", baseInfo}, {"player", side()}, {"opponent", side()}});
  }
  static std::vector<int> onfieldIds(const Value& team) {
    std::vector<int> ids;
    for (const Value& athlete : team["athletes"].items()) ids.push_back(athlete["onfieldId"].toint());
    return ids;
  }
};

}  // namespace

TEST_F(MatchInfo, NumbersAllAthletes) {
  take();
  const Value player = model.getPlayerTeamData(), opponent = model.getOpponentTeamData();
  // The opponent's ids follow on from the player's eighteen: 19 for the first athlete, 19 + 17 =
  // 36 for the last.
  EXPECT_EQ(opponent["startId"], 19);
  EXPECT_EQ(opponent["athletes"][17]["id"], 36);
  // The goalkeeper, sixth in the list, gets 1; the other starters get 2 to 11 in order and the
  // bench 0.
  EXPECT_THAT(onfieldIds(player), ElementsAre(2, 3, 4, 5, 6, 1, 7, 8, 9, 10, 11, 0, 0, 0, 0, 0, 0, 0));
  EXPECT_EQ(onfieldIds(opponent)[5], 12);
  // The captain comes in as role 13 and is turned into an id: he is fifth in the list, so 19 + 4 =
  // 23.
  EXPECT_EQ(MatchInfoModel::captainOf(opponent), 23);
  EXPECT_EQ(player["cornerKicker"], 11);
  EXPECT_EQ(player["tactics"]["attackRhythm"], 3);
  EXPECT_EQ(player["athletes"][3]["number"], 4);
  EXPECT_EQ(MatchInfoModel().data["player"]["field"], "north");  // it is stored
}

TEST_F(MatchInfo, DressesAthletesByTheirCards) {
  const Value player = side();
  player["athletes"][0].set("cid", "Aberwenlli5");
  // A static record of his own gives the name, but a modelID that isn't known falls back to
  // another model.
  player["athletes"][1].set("static", {{"name2", "Guest"}, {"modelID", "unknown"}});
  player["athletes"][2].set("cid", {});
  model.initWithProtocol({{"baseInfo", Value::record()}, {"player", player}, {"opponent", side()}});
  const Value athletes = model.getPlayerTeamData()["athletes"];
  EXPECT_EQ(athletes[0]["name"], "Aberwenlli");
  EXPECT_EQ(athletes[0]["height"], 189);
  EXPECT_EQ(athletes[1]["name"], "Guest");
  EXPECT_EQ(athletes[1]["modelID"], "MPendrow01");
  EXPECT_EQ(athletes[2]["cid"], "Qvaristo7");
  EXPECT_FALSE(player["athletes"][0].has("id"));  // what came stays as it was
}

TEST_F(MatchInfo, WhoeverComesOnTakesTheIdOfWhoGoes) {
  take();
  const Value oldInit = Value::record(), oldRep = Value::record();
  // Roles up to 26 are starting places here, higher ones the bench.
  for (const Value& athlete : model.getPlayerTeamData()["athletes"].items())
    (athlete["role"].toint() <= 26 ? oldInit : oldRep).set(athlete["role"].text(), athlete["cid"]);
  const Value newInit = oldInit.clone(), newRep = oldRep.clone();
  newInit.set("26", "card27"), newRep.set("27", "card26");  // another goalkeeper
  newInit.set("3", "card28"), newRep.set("28", "card3");    // a substitute
  newInit.set("1", "card5"), newInit.set("5", "card1");     // two change places
  model.updatePlayerTeamDataAfterSubstitution(7, oldInit, newInit, oldRep, newRep);
  const Value player = model.getPlayerTeamData();
  // The list keeps its order while ids move: card27 takes 1 from card26, and card28 takes 3 from
  // card3. card1 and card5 stay on, so they keep 2 and 4 though their roles are swapped.
  EXPECT_THAT(onfieldIds(player), ElementsAre(2, 0, 4, 5, 6, 0, 7, 8, 9, 10, 11, 1, 3, 0, 0, 0, 0, 0));
  EXPECT_EQ(player["athletes"][0]["role"], 5);
  EXPECT_EQ(player["formation"], 7);
}

TEST_F(MatchInfo, TellsWhoWon) {
  struct {
    Value baseInfo, own, other;
    int result;
  } const cases[] = {
      {Value::record(), {{"score", 2}}, {{"score", 1}}, 1},
      {Value::record(), {{"score", 1}}, {{"score", 1}}, 0},
      {Value::record(), {{"score", 1}, {"penaltyScore", 3}}, {{"score", 1}, {"penaltyScore", 4}}, -1},
      // Two legs: goals away from home decide a draw.
      {{{"home", 1}, {"preRace", {{"player", 1}, {"opponent", 2}}}}, {{"score", 2}}, {{"score", 1}}, 0},
      {{{"home", 1}, {"preRace", {{"player", 2}, {"opponent", 3}}}}, {{"score", 1}}, {{"score", 0}}, 1},
      {{{"home", 0}, {"preRace", {{"player", 1}, {"opponent", 0}}}}, {{"score", 1}}, {{"score", 2}}, 1},
      {{{"home", 0}, {"preRace", {{"player", 3}, {"opponent", 2}}}}, {{"score", 1}}, {{"score", 2}}, -1},
  };
  // With two legs the goals are added up first. In the fifth case 2:3 and 1:0 make 3:3; the player
  // scored two away in the first leg and the opponent none in this one, so the player wins.
  for (const auto& [baseInfo, own, other, result] : cases) {
    take(baseInfo);
    model.updateStatisticsData(own, other);
    EXPECT_EQ(model.getMatchResult(), result) << own["score"].text() << ":" << other["score"].text();
  }
  model.setIsGiveUpMatch(true);
  EXPECT_EQ(model.getMatchResult(), -1);
}

TEST_F(MatchInfo, ChangesOnlyTacticsThatItKnows) {
  take();
  model.updatePlayerTacticsData({{"passTactic", 5}, {"prayer", 1}});
  EXPECT_EQ(model.getPlayerTeamData()["tactics"]["passTactic"], 5);
  // prayer is no known tactic, so it isn't added to the five.
  EXPECT_EQ(model.getPlayerTeamData()["tactics"].size(), 5u);
}

}  // namespace club::match
