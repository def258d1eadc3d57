#include <gtest/gtest.h>

#include "support/Asked.h"
#include "support/Client.h"
#include "trial/ModeTest.h"
#include "trial/Serve.h"
#include "trial/lineup/LineUps.h"

namespace club {
namespace {

struct TrialLineUps : testing::Test {
  Client c;
  GameServer server;
  TrialClub club{10};
  const Value star = club.card("Ardoisier4", {.lvl = 30, .upgrade = 2});

  TrialLineUps() { club.serve(server); }
  Value striker() {
    for (const Value& athlete :
         ask(server, "quest/accept", {{"qid", "Q101"}}).val["player"]["athletes"].items())
      if (athlete["role"] == 2) return athlete;
    return {};
  }
  Value withStar(int tid) {
    const Value team = club.reply()["teams"]["teams"][0];
    team.set("ptid", tid);
    team.take("tid");
    team["init"].set("2", star["pcid"]);
    return team;
  }
};

TEST_F(TrialLineUps, MatchesUseTheSavedStarters) {
  const Value before = striker();
  ask(server, "team/save", withStar(0));
  const Value now = striker();
  EXPECT_NE(before["cid"], "Ardoisier4");
  EXPECT_EQ(now["cid"], "Ardoisier4");
  EXPECT_GT(now["abilities"]["pass"].num(), before["abilities"]["pass"].num());
}

TEST_F(TrialLineUps, MatchesUseASecondLineUpOnlyAfterItIsActivated) {
  const Value saved = ask(server, "team/save", withStar(1)).val;
  EXPECT_EQ(saved["lock"][star["pcid"].text()], static_cast<double>(LockType::savedLineUpLocks[1].starter));
  EXPECT_NE(striker()["cid"], "Ardoisier4");
  const Value chosen = withStar(1);
  chosen.set("isDefaultFormation", true);
  ask(server, "team/save", chosen);
  EXPECT_EQ(striker()["cid"], "Ardoisier4");
  EXPECT_EQ(ask(server, "team/clear", {{"ptid", 1}}).refusal, "Your main team can't be cleared.");

  ask(server, "team/used", {{"ptid", 0}});
  EXPECT_EQ(ask(server, "team/clear", {{"ptid", 1}}).val["lock"][star["pcid"].text()], 0);
  EXPECT_EQ(ask(server, "player").val["teams"]["teams"].size(), 1u);
}

TEST_F(TrialLineUps, AllLineUpsShareTheSelectedFormationTab) {
  const auto kind = [this] { return ask(server, "player").val["teams"]["teams"][0]["selectedType"]; };
  for (const int tid : {0, 1, 2}) {
    const Value team = withStar(tid);
    team.set("selectedType", 2 - tid % 2);
    ask(server, "team/save", team);
    EXPECT_EQ(kind(), 2 - tid % 2) << tid;
  }
  ask(server, "team/clear", {{"ptid", 1}});
  EXPECT_EQ(kind(), 2);
}

TEST_F(TrialLineUps, AMatchKeepsTheTacticsItStartedWith) {
  const Value team = withStar(0);
  team.set("tactics", {{"passTactic", 1}});
  ask(server, "team/save", team);
  const Value match = matchAgainst(club, clubOf("manager3"), "friend");
  activeLineUp(club)["tactics"].set("passTactic", 5);
  EXPECT_EQ(match["player"]["tactics"]["passTactic"], 1);
}

using SavedLineUpTest = ModeTest;

TEST_F(SavedLineUpTest, SavingALineUpRequiresOwnedCardsAndAValidSlot) {
  constexpr int another = 999'999;
  const auto saved = [&](const char* path, const Value& place, const Value& pcid) {
    const Value seats = Value::record({{"11", pcid}});
    return ask(server, path, {{"ptid", place}, {"init", seats}, {"rep", Value::record()}}).refusal.empty();
  };
  const Value own = club.player["cards"][0]["pcid"];
  for (const char* path : {"team/save", "peak/saveTeam", "specific/saveTeam"}) {
    EXPECT_TRUE(saved(path, 1, own)) << path;
    EXPECT_FALSE(saved(path, 1, another)) << path;
    EXPECT_FALSE(saved(path, 1.4, own)) << path;
  }
}

}  // namespace
}  // namespace club
