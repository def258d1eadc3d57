#include "features/guild/GuildTest.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "tessel/control/ScrollList.h"
#include "trial/guild/Guilds.h"

namespace club::guild {
namespace {

struct GuildHomeTest : GuildTest {
  void enter(int role) {
    joinGuild(club, 4, role);
    visit(EnterGuild);
  }
  // Returns the visible buttons of a member.
  std::string offered(int row) {
    std::string all;
    const std::string place = "memberScrollerView/" + std::to_string(row) + '/';
    for (const char* button : {"btnUp", "btnDown", "btnOut"})
      if (c.isVisible(place + button)) all += std::string(button).substr(3) + ' ';
    return all;
  }
  int roleOf(int row) {
    const std::string level = c.text("memberScrollerView/" + std::to_string(row) + "/level");
    return level.ends_with("(President)")        ? 1
           : level.ends_with("(Vice President)") ? 2
           : level.ends_with("(Director)")       ? 3
                                                 : 4;
  }
};

TEST_F(GuildHomeTest, MembersSeeOnlyTheActionsTheirRoleAllows) {
  const struct {
    int role;
    bool settings, applications;
    const char* byRole[4];  // possible actions by role
  } cases[] = {{1, true, true, {"", "Up Down ", "Up Down ", "Up Out "}},
               {2, true, true, {"", "", "", "Out "}},
               {3, false, true, {"", "", "", "Out "}},
               {4, false, false, {}}};
  for (const auto& [role, settings, applications, byRole] : cases) {
    const Value members = Value::list({{{"_id", club.info["_id"]}, {"authority", role}}});
    for (int his = 4; his > 0; --his) members.push({{"_id", "m" + std::to_string(his)}, {"authority", his}});
    server.on("guild/mlist", {.val = members});
    enter(role);
    EXPECT_EQ(c.isVisible("btnGuildSetting"), settings) << role;
    EXPECT_EQ(c.isVisible("btnRequest"), applications) << role;
    EXPECT_EQ(c.isVisible("btnSetting"), applications) << role;
    if (!applications) continue;
    EXPECT_TRUE(c.isVisible("memberScrollerView/1/btnDetail"));
    tap("btnSetting");
    EXPECT_FALSE(c.isVisible("memberScrollerView/1/btnDetail"));
    EXPECT_EQ(offered(0), "") << "the player himself";
    for (int his = 1; his <= 4; ++his) EXPECT_EQ(offered(his), byRole[his - 1]) << role << ' ' << his;
  }
}

TEST_F(GuildHomeTest, ThePresidentCanDemoteAndExpelMembers) {
  enter(1);
  const size_t before = guildOf(club)["members"].size();
  tap("btnSetting");
  const std::string name = c.text("memberScrollerView/3/name");
  ASSERT_EQ(roleOf(3), 2) << c.tree();
  tap("memberScrollerView/3/btnDown");
  tap("button2");
  EXPECT_EQ(c.toast(), "New role for " + name + ": Director");
  EXPECT_EQ(roleOf(3), 3) << "the list shows it at once";
  server.once("guild/cpos", {.val = {{"ok", 0}}});
  tap("memberScrollerView/2/btnDown");
  tap("button2");
  EXPECT_EQ(roleOf(2), 2) << "the server didn't agree";

  static_cast<ScrollList&>(*c.find("memberScrollerView")).scrollToCellImmediate(before - 1);
  c.frames(3);
  const std::string last = "memberScrollerView/" + std::to_string(before - 1) + "/btnOut";
  tap(last);
  tap("button2");
  EXPECT_EQ(static_cast<ScrollList&>(*c.find("memberScrollerView")).count(), before - 1);
  EXPECT_EQ(guildOf(club)["members"].size(), before - 1);
  EXPECT_EQ(c.text("member"), std::to_string(before - 1) + "/40");
}

TEST_F(GuildHomeTest, APresidentWhoAppointsASuccessorBecomesVicePresident) {
  enter(1);
  tap("btnSetting");
  server.once("guild/epos", {.val = {{"ok", 0}}});
  tap("memberScrollerView/1/btnUp");
  tap("button2");
  EXPECT_EQ(offered(1), "Up Down ") << "refused";
  tap("memberScrollerView/1/btnUp");
  tap("button2");
  EXPECT_EQ(roleOf(0), 2) << c.tree();
  EXPECT_EQ(roleOf(1), 1);
  EXPECT_EQ(offered(2), "");
  EXPECT_EQ(PlayerInfoModel().getGuild()["authority"], 2);
  open(Album);
  scenes().clearSceneCache();
  c.back();
  waitUntilIdle();
  tap("btnSetting");
  EXPECT_EQ(offered(1) + offered(2) + offered(3), "") << c.tree();
}

TEST_F(GuildHomeTest, APresidentIsWarnedBeforeLeaving) {
  enter(1);
  tap("btnQuit");
  EXPECT_EQ(c.text("title"), "Leave") << c.tree();
  EXPECT_EQ(c.text("content"),
            "Another member will become President. You will lose all unopened red packets in the chat. "
            "Leave the association?");
  server.once("guild/quit", {.val = {{"ok", 0}}});
  tap("btnComfirm");
  EXPECT_TRUE(PlayerInfoModel().getGuild()["gid"].isTruthy());
  tap("btnQuit");
  tap("btnComfirm");
  EXPECT_EQ(c.toast(), "You have left the association.");
  EXPECT_EQ(scenes().curSceneInfo()->path, Home.path);
  EXPECT_TRUE(PlayerInfoModel().getGuild().isAbsent());
  EXPECT_FALSE(isInGuild(club));
}

TEST_F(GuildHomeTest, AnUnrankedGuildsDetailsCanBeViewed) {
  enter(4);
  server.once("guild/guildDetail", {.val = {{"base", {{"isExsit", false}}}}});
  visit(ShowGuild, "7");
  EXPECT_TRUE(scenes().curSceneInfo()->dialogs.empty()) << c.tree();
  server.once("guild/guildDetail",
              {.val = {{"base", {{"isExsit", true}, {"guildWarRank", -1}, {"bestWar", Value::record()}}}}});
  visit(ShowGuild, "7");
  EXPECT_EQ(c.text("contributeRank/value"), "--") << c.tree();
  EXPECT_EQ(c.text("warRank/value"), "Not ranked");
  EXPECT_EQ(c.text("warBest/value"), "No war yet");
}

}  // namespace
}  // namespace club::guild
