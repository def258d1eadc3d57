#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "game/match/MatchInfoModel.h"
#include "playback/MatchFrame.h"
#include "support/Client.h"

namespace club::match {
namespace {

using playback::Slot, testing::ElementsAre;

struct MatchInfo : testing::Test {
  Client client;
  MatchInfoModel model;

  // Eleven starters with the goalkeeper in the middle, and seven on the bench
  static Value side() {
    Value athletes = Value::list();
    for (const int role : {1, 3, 5, 11, 13, 26, 15, 16, 17, 19, 20, 27, 28, 29, 30, 31, 32, 33})
      athletes.push({{"role", role}, {"cid", "card" + std::to_string(role)}});
    return {{"formation", 1}, {"captain", 13}, {"corner", 11}, {"athletes", athletes}};
  }
  void take(const Value& baseInfo = Value::record()) {
    model.initFrom({{"baseInfo", baseInfo}, {"player", side()}, {"opponent", side()}});
  }
  static std::vector<int> onfieldIds(const Value& team) {
    std::vector<int> ids;
    for (const Value& athlete : team["athletes"].items()) ids.push_back(athlete["onfieldId"].toint());
    return ids;
  }
};

}  // namespace

TEST_F(MatchInfo, GivesTheAthletesOfBothTeamsConsecutiveIds) {
  take();
  const Value player = model.getPlayerTeamData(), opponent = model.getOpponentTeamData();
  EXPECT_EQ(opponent["startId"], 19);
  EXPECT_EQ(opponent["athletes"][17]["id"], 36);
  EXPECT_THAT(onfieldIds(player), ElementsAre(2, 3, 4, 5, 6, 1, 7, 8, 9, 10, 11, 0, 0, 0, 0, 0, 0, 0));
  EXPECT_EQ(onfieldIds(opponent)[5], 12);
  EXPECT_EQ(MatchInfoModel::captainIdOf(opponent), 23);
  EXPECT_EQ(player["cornerKicker"], 11);
  EXPECT_EQ(player["tactics"]["attackRhythm"], 3);
  EXPECT_EQ(player["athletes"][3]["number"], 4);
}

TEST_F(MatchInfo, AthletesTakeTheirNamesAndHeightsFromTheirCards) {
  const Value player = side();
  player["athletes"][0].set("cid", "Aberwenlli5");
  player["athletes"][1].set("static", {{"name2", "Guest"}, {"modelID", "unknown"}});
  player["athletes"][2].set("cid", {});
  model.initFrom({{"baseInfo", Value::record()}, {"player", player}, {"opponent", side()}});
  const Value athletes = model.getPlayerTeamData()["athletes"];
  EXPECT_EQ(athletes[0]["name"], "Aberwenlli");
  EXPECT_EQ(athletes[0]["height"], 189);
  EXPECT_EQ(athletes[1]["name"], "Guest");
  EXPECT_EQ(athletes[1]["modelID"], "MPendrow01");
  EXPECT_EQ(athletes[2]["cid"], "Qvaristo7");
  EXPECT_FALSE(player["athletes"][0].has("id"));  // the original record must not change
}

TEST_F(MatchInfo, IsUpdatedWhenTheLineUpChanges) {
  take();
  playback::KeyFrame frame;
  for (int i = 0; i < playback::teamSize; ++i) frame.toAthleteId[Slot{i}] = {i + 1};
  model.updateLineUp(frame);
  EXPECT_EQ(model.getPlayerTeamData()["formation"], 1) << "an unchanged line-up must keep its formation";

  emulator::LineUpChange change{.formation = 7};
  for (const int role : {5, 0, 1, 11, 13, 0, 15, 16, 17, 19, 20, 26, 3, 0, 0, 0, 0, 0})
    change.roles.push_back(static_cast<emulator::Role>(role));
  change.takers.cornerKicker = static_cast<emulator::Role>(5);
  frame.newLineUp = change;
  frame.toAthleteId[Slot{0}] = {12};  // another goalkeeper
  frame.toAthleteId[Slot{1}] = {13};  // and a substitute for the second athlete
  frame.toAthleteId[Slot{5}] = {1};
  model.updateLineUp(frame);
  const Value player = model.getPlayerTeamData();
  EXPECT_THAT(onfieldIds(player), ElementsAre(6, 0, 3, 4, 5, 0, 7, 8, 9, 10, 11, 1, 2, 0, 0, 0, 0, 0));
  EXPECT_EQ(player["athletes"][0]["role"], 5);
  EXPECT_EQ(player["formation"], 7);
  EXPECT_EQ(player["cornerKicker"], 5);
  EXPECT_EQ(player["captain"], 13) << "the captain is still playing and must keep his role";
}

TEST_F(MatchInfo, PenaltyShootOutsAndAwayGoalsCanDecideTheResult) {
  struct {
    Value baseInfo, own, other;
    int result;
  } const cases[] = {
      {Value::record(), {{"score", 2}}, {{"score", 1}}, 1},
      {Value::record(), {{"score", 1}}, {{"score", 1}}, 0},
      {Value::record(), {{"score", 1}, {"penaltyScore", 3}}, {{"score", 1}, {"penaltyScore", 4}}, -1},
      // Two legs: away goals decide a draw.
      {{{"home", 1}, {"preRace", {{"player", 1}, {"opponent", 2}}}}, {{"score", 2}}, {{"score", 1}}, 0},
      {{{"home", 1}, {"preRace", {{"player", 2}, {"opponent", 3}}}}, {{"score", 1}}, {{"score", 0}}, 1},
      {{{"home", 0}, {"preRace", {{"player", 1}, {"opponent", 0}}}}, {{"score", 1}}, {{"score", 2}}, 1},
      {{{"home", 0}, {"preRace", {{"player", 3}, {"opponent", 2}}}}, {{"score", 1}}, {{"score", 2}}, -1},
  };
  for (const auto& [baseInfo, own, other, result] : cases) {
    take(baseInfo);
    model.setStatistics(own, other);
    EXPECT_EQ(model.getMatchResult({}), result) << own["score"].text() << ":" << other["score"].text();
  }
  model.setIsGivenUp(true);
  EXPECT_EQ(model.getMatchResult({}), -1);
}

}  // namespace club::match
