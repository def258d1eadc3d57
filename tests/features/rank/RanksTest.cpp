#include <set>

#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "support/Asked.h"
#include "support/ClubTest.h"
#include "tessel/NewDay.h"
#include "trial/guild/Guilds.h"

namespace club::rank {
namespace {

struct RankingsTest : ClubTest {};

TEST_F(RankingsTest, ThePlayersRowShowsAGuildJoinedAfterLogin) {
  joinGuild(club, 4);  // after the login
  open(Rankings);
  const std::string guild = requireGuild(club, 4)["name"].text();
  EXPECT_EQ(c.text("ownRow/guild"), guild) << c.tree();
  tap("tabs/1");
  EXPECT_EQ(c.text("ownCaption"), "Your association") << c.tree();
  EXPECT_EQ(c.text("ownRow/name"), guild);
}

TEST_F(RankingsTest, RankingsShowThePlayersOwnRank) {
  open(Rankings);
  for (const char* tab : {"tabs/2", "tabs/3", "tabs/4", "tabs/5", "tabs/6", "tabs/0"}) {
    tap(tab);
    EXPECT_EQ(c.text("ownCaption"), "You") << tab;
    EXPECT_EQ(c.text("ownRow/name"), club.info["name"].text()) << tab;
  }
  const std::string here = c.text("ownRow/number");
  tap("allServer");
  EXPECT_GE(Value(c.text("ownRow/number")).num(), Value(here).num()) << "all servers have more clubs";
  EXPECT_EQ(requestCount("rank/multiRanksInfo"), 1);
}

TEST_F(RankingsTest, TheGuildRankingRecognisesThePlayersOwnGuild) {
  const Value others = {{"rank", 1}, {"name", "Old Boys"}, {"gid", 5}, {"serverName", "Trial"}};
  server.on("rank/multiRanksInfo", {.val = {{"selfServer", {{"guildPower", Value::list({others})}}}}});
  open(Rankings);
  EXPECT_EQ(c.text("ownCaption"), "You aren't on this list.");
  tap("tabs/1");
  EXPECT_EQ(c.text("rows/0/name"), "Old Boys") << c.tree();
  EXPECT_EQ(c.text("ownCaption"), "You have no association on this list.") << "the player has no guild";
  PlayerInfoModel().setGuild({{"gid", "5"}});
  tap("allServer");
  EXPECT_EQ(c.text("ownCaption"), "You have no association on this list.")
      << "the other servers' list is empty";
  tap("selfServer");
  EXPECT_EQ(c.text("ownCaption"), "Your association");
}

TEST_F(RankingsTest, ClubsOnTheTrialServerOwnDifferentNumbersOfCards) {
  const Value collectors = ask(server, "rank/multiRanksInfo").val["allServer"]["pokedex"];
  std::set<double> counts;
  for (const Value& one : collectors.items()) counts.insert(one["album"].num());
  EXPECT_GT(counts.size(), 20U);
}

TEST_F(RankingsTest, AGuildsPageShowsItsRank) {
  const Value guilds = ask(server, "rank/multiRanksInfo").val["selfServer"]["guildPower"];
  for (const size_t place : {0, 7, 20})
    EXPECT_EQ(ask(server, "guild/guildDetail", {{"gid", guilds[place]["gid"]}}).val["base"]["powerRank"],
              guilds[place]["rank"]);
  open(Rankings);
  tap("tabs/1");
  tap("rows/2/btnView");
  EXPECT_TRUE(c.text("power").ends_with("(Rank 3)")) << c.tree();
}

TEST_F(RankingsTest, ANewDayUpdatesTheOpenRankings) {
  open(Rankings);
  tap("tabs/6");
  const Value collector = {{"rank", 1}, {"name", "New Leaders"}, {"pid", 5}};
  server.on("rank/multiRanksInfo", {.val = {{"selfServer", {{"pokedex", Value::list({collector})}}}}});
  sendSafely(NewDay);
  waitUntilIdle();
  EXPECT_EQ(c.text("rows/0/name"), "New Leaders") << c.tree();
}

TEST_F(RankingsTest, ReturningFromACardReopensTheSameRanking) {
  open(Rankings);
  tap("tabs/3");
  tap("rows/0/btnView");
  EXPECT_EQ(scenes().curSceneInfo()->path, CardDetail.path) << c.tree();
  scenes().clearSceneCache();
  back();
  waitUntilIdle();
  EXPECT_EQ(c.text("rows/0/serverName").substr(0, 6), "Server") << c.tree();
  EXPECT_TRUE(c.isVisible("rows/0/player")) << "the same list";
  EXPECT_EQ(requestCount("rank/multiRanksInfo"), 1);

  server.once("friends/cardDetail", {.val = Value::record()});
  tap("rows/0/btnView");
  EXPECT_EQ(c.text("content"), "This manager's teams are hidden.");
}

}  // namespace
}  // namespace club::rank
