#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "support/ClubTest.h"
#include "trial/Managers.h"

namespace club::profiles {
namespace {

constexpr const char* rival = "manager3";

struct ProfileTest : ClubTest {
  ProfileTest() { open(Home); }
  void see(const ScreenCall& profile) {
    change(Home);
    waitUntilIdle();
    go(profile);
    waitUntilIdle();
  }
};

TEST_F(ProfileTest, OnlyFriendsCanBeChallengedToAMatch) {
  see(ShowManager(rival));
  EXPECT_EQ(c.text("title"), "Manager Profile") << c.tree();
  EXPECT_FALSE(c.isVisible("btnMatch"));
  tap("btnAddFriend");
  EXPECT_EQ(c.toast(), "Request sent");

  see(ShowManager(rival, 1));
  EXPECT_FALSE(c.isVisible("btnAddFriend"));
  EXPECT_TRUE(c.isVisible("btnMatch"));
}

TEST_F(ProfileTest, AProfileShowsTheManagersLeagueRankAndArenaGrades) {
  const Value profile = profileOf(clubOf(rival));
  profile.set("league", {});
  for (const char* none : {"vip", "fp"}) profile["player"].take(none);
  profile.set("arena", {{"silver", {{"h_score", 5}}}, {"gold", {{"h_score", 86}}}});
  see(Profile(profile, rival, 1));
  EXPECT_EQ(c.text("leaguePlace"), "Rank: --");
  EXPECT_EQ(c.text("vip"), "VIP\n0") << c.tree();
  EXPECT_EQ(c.text("silver/grade"), "(Newbie Squad Lv.2)");
  EXPECT_EQ(c.find("silver/stars")->children().size(), 3u);
  EXPECT_EQ(c.text("gold/grade"), "(Dream Squad ★2)");
  EXPECT_EQ(c.text("platinum/grade"), "--");
  EXPECT_FALSE(c.isVisible("serverId"));

  // Some servers send the ranks outside `base`.
  for (const Value& league : {Value{{"base", {{"diff", 3}, {"pos", 2}, {"totalPos", 70}}}},
                              Value{{"base", {{"diff", 3}}}, {"pos", 2}, {"totalPos", 70}}}) {
    profile.set("league", league);
    see(Profile(profile, rival, 1));
    EXPECT_EQ(c.text("leaguePlace"), "Rank: 2");
    EXPECT_EQ(c.text("leagueTotal"), "Overall rank: 70");
  }
}

TEST_F(ProfileTest, ThePlayersOwnProfileShowsTrophiesButNoActions) {
  const Value honour = {{"ID", 101}, {"state", 1}, {"r_t", 1'700'000'000}}, profile = profileOf(club);
  profile["player"].set("list", {{"Main", Value::record({{"1", Value::record({{"101", honour}})}})}});
  see(Profile(profile, club.info["_id"], 1));
  EXPECT_EQ(c.text("title"), "My Profile");
  EXPECT_FALSE(c.isVisible("rightArea"));
  EXPECT_TRUE(c.isVisible("serverId"));
  tap("tabs/2");
  EXPECT_TRUE(c.isVisible("slot2/emptyText")) << c.tree();
  stored::DisplayedHonours.set(Value::record({{"2", 101}}));
  EXPECT_EQ(c.text("slot2/title"), "Atlantic Star");
  EXPECT_TRUE(c.isVisible("slot1/emptyText"));
  // some servers send a list instead of a record with numbers as keys
  stored::DisplayedHonours.set(Value::list({101}));
  EXPECT_EQ(c.text("slot1/title"), "Atlantic Star");
  EXPECT_TRUE(c.isVisible("slot2/emptyText"));
}

TEST_F(ProfileTest, ViewingAnotherManagerDoesNotChangeThePlayersTrophies) {
  stored::DisplayedHonours.set(Value::record({{"1", 102}}));
  see(ShowManager(rival));
  EXPECT_EQ(stored::DisplayedHonours.get()["1"], 102);
}

TEST_F(ProfileTest, ThePlayerCanApplyOnlyToOtherGuildsOnHisOwnServer) {
  const auto canJoin = [&](const char* gid, int sid) {
    const Value profile = profileOf(clubOf(rival));
    profile.set("guild", {{"gid", gid}, {"name", "Eagles"}, {"guildWarRank", -1}});
    see(Profile(profile, rival, sid));
    EXPECT_FALSE(c.isVisible("btnApplyGuild"));
    tap("tabs/2");
    EXPECT_EQ(c.text("warBest/value"), "None");
    return c.isVisible("btnApplyGuild");
  };
  PlayerInfoModel().setGuild({{"gid", "g1"}});
  EXPECT_TRUE(canJoin("g2", 1));
  EXPECT_FALSE(canJoin("g2", 2)) << "this guild is on another server";
  EXPECT_FALSE(canJoin("g1", 1)) << "this is the player's own guild";
}

TEST_F(ProfileTest, AnotherManagersHiddenTeamsCannotBeViewed) {
  const Value profile = profileOf(clubOf(rival)), team = profile["team"].clone();
  team.set("power", 777);
  profile.set("peakTeamCards", profile["card"]);
  // The manager's second team plays first, and is hidden.
  profile.set("peakTeam", {{"teamOrder", {{"peak1", 2}, {"peak2", 1}, {"peak3", 3}}},
                           {"teamShow", {{"peak1", 1}, {"peak2", 0}, {"peak3", 1}}},
                           {"teamFlag", Value::record({{"1", true}, {"2", true}})},
                           {"teamInfo", Value::record({{"1", team}, {"2", team}})}});
  profile.set("serverName", "Trial");
  see(PeakProfile(profile, rival, 1));
  EXPECT_EQ(c.text("playerPage/server"), "(Trial)");
  EXPECT_TRUE(c.isVisible("tabs/1/lock")) << c.tree();
  tap("tabs/1");
  EXPECT_EQ(c.toast(), "This manager's team is hidden.");
  tap("tabs/3");
  EXPECT_EQ(c.toast(), "This manager hasn't set up this team.");
  EXPECT_TRUE(c.isVisible("playerPage"));
  tap("tabs/2");
  EXPECT_TRUE(c.isVisible("lineUpPage"));
  EXPECT_EQ(c.text("info"), "Team 2");
  EXPECT_EQ(c.find("pitch")->children().size(), 11u);
}

TEST_F(ProfileTest, AFriendIsRemovedEvenIfTheProfileHasClosed) {
  server.once("friends/remove", {.val = Value::record(), .delay = 2});
  PlayerInfoModel().setFriendsCount(3);
  const Value profile = profileOf(clubOf(rival));
  profile.set("isFriend", true);
  see(Profile(profile, rival, 1));
  tap("btnDeleteFriend");
  c.tapNow("button2");
  c.seconds(1);
  EXPECT_FALSE(c.has("btnDeleteFriend"));
  EXPECT_EQ(PlayerInfoModel().getFriendsCount(), 3);
  c.seconds(2);
  EXPECT_EQ(PlayerInfoModel().getFriendsCount(), 2);
}

}  // namespace
}  // namespace club::profiles
