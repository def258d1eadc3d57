#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "support/ClubTest.h"
#include "trial/Guilds.h"

namespace club::rank {
namespace {

struct RankingsTest : ClubTest {};

TEST_F(RankingsTest, ShowTheGuildInWhichHeIs) {
  joinGuild(club, 4);  // since he logged in
  open(Rankings);
  const std::string guild = findGuild(club, 4)["name"].text();
  EXPECT_EQ(c.text("ownRow/guild"), guild) << c.tree();
  tap("tabs/1");
  EXPECT_EQ(c.text("ownCaption"), "Your association") << c.tree();
  EXPECT_EQ(c.text("ownRow/name"), guild);
}

TEST_F(RankingsTest, FindHimOnEveryListOfClubsAndPlayers) {
  open(Rankings);
  for (const char* tab : {"tabs/2", "tabs/3", "tabs/4", "tabs/5", "tabs/6", "tabs/0"}) {
    tap(tab);
    EXPECT_EQ(c.text("ownCaption"), "Your place") << tab;
    EXPECT_EQ(c.text("ownRow/name"), club.info["name"].text()) << tab;
  }
  const std::string here = c.text("ownRow/number");
  tap("allServer");
  EXPECT_GE(Value(c.text("ownRow/number")).num(), Value(here).num()) << "among more";
  EXPECT_EQ(requestCount("rank/multiRanksInfo"), 1);
}

TEST_F(RankingsTest, AGuildIsHisByItsIdAlone) {
  const Value others = {{"rank", 1}, {"name", "Old Boys"}, {"gid", 5}, {"serverName", "Trial"}};
  server.on("rank/multiRanksInfo", {.val = {{"selfServer", {{"guildPower", Value::list({others})}}}}});
  open(Rankings);
  EXPECT_EQ(c.text("ownCaption"), "You aren't on this list");
  tap("tabs/1");
  EXPECT_EQ(c.text("rows/0/name"), "Old Boys") << c.tree();
  EXPECT_EQ(c.text("ownCaption"), "Your association is not ranked") << "he has none";
  PlayerInfoModel().setGuild({{"gid", "5"}});
  tap("allServer");
  EXPECT_EQ(c.text("ownCaption"), "Your association is not ranked") << "the other servers' list is empty";
  tap("selfServer");
  EXPECT_EQ(c.text("ownCaption"), "Your association");
}

TEST_F(RankingsTest, APlayerIsShownAndThePlaceInTheListKept) {
  open(Rankings);
  tap("tabs/3");
  tap("rows/0/btnView");
  EXPECT_EQ(scenes().curSceneInfo()->path, CardDetail.path) << c.tree();
  scenes().clearSceneCache();
  back();
  waitUntilIdle();
  EXPECT_EQ(c.text("rows/0/serverName").substr(0, 5), "Trial") << c.tree();
  EXPECT_TRUE(c.isVisible("rows/0/player")) << "the same list";
  EXPECT_EQ(requestCount("rank/multiRanksInfo"), 1);

  server.once("friends/cardDetail", {.val = Value::record()});
  tap("rows/0/btnView");
  EXPECT_EQ(c.text("content"), "This manager hides his teams.");
}

}  // namespace
}  // namespace club::rank
