// What single modes owe to the clubs that play them.
#include <gtest/gtest.h>

#include <set>

#include "core/Tables.h"
#include "support/Asked.h"
#include "support/Client.h"
#include "trial/Matches.h"

namespace club {
namespace {

struct TrialModes : testing::Test {
  Client c;
  GameServer server;
  SampleAccount club{40};

  TrialModes() { club.serve(server); }
};

TEST_F(TrialModes, AWorldBossIsTheClubThatWasChosen) {
  for (const Value& boss : ask(server, "activity/worldBossNPCInfo").val["npcInfo"].items()) {
    const Value match = ask(server, "activity/worldBossMatch", {{"opponentId", boss["opponentId"]}}).val;
    EXPECT_EQ(match["opponent"]["teamName"], tables()["TeamTotal"][boss["opponentName"]]["teamName"]);
    const double power = boss["recommendPower"].num();
    EXPECT_NEAR(powerOf(match["opponent"]), power, power * 0.1);
  }
}

TEST_F(TrialModes, AnAwayMatchIsAnnouncedWhereItIsPlayed) {
  for (const char* stage : {"Q105", "Q106"}) {
    const Value match = ask(server, "quest/accept", {{"qid", stage}}).val, about = match["baseInfo"];
    const std::string host = match["opponent"]["teamName"].text() + " Stadium";
    EXPECT_EQ(about["stadiumName"].text(), about["home"] == 0 ? host : "") << stage;
  }
}

TEST_F(TrialModes, AScorerStandsOnceOnTheBoard) {
  ask(server, "league/index");
  const Value rounds = club.remembered("league")["rounds"];
  for (const Value& round : rounds.items())
    for (const Value& fixture : round.items())
      for (const char* side : {"t1", "t2"}) fixture[side].set("goal", 2);
  for (const char* type : {"shoot", "assist"}) {
    std::set<std::string> names;
    const Value board = ask(server, "league/board", {{"type", type}}).val;
    for (const Value& one : board[type == std::string("shoot") ? "shooter" : "assister"].items())
      EXPECT_TRUE(names.insert(one["tid"].text() + one["cid"].text()).second) << one["name"].text();
    EXPECT_GT(names.size(), 0u);
  }
}

}  // namespace
}  // namespace club
