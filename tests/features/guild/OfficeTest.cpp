// Actions of officers and leaders: applications, founding, settings and the log.
#include "core/Lang.h"
#include "features/guild/GuildTest.h"
#include "features/guild/Pages.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "support/Asked.h"
#include "tessel/control/ScrollList.h"
#include "trial/guildWar/GuildWars.h"

namespace club::guild {
namespace {

struct GuildOfficeTest : GuildTest {
  void foundGuild(const char* name) {
    open(FindGuild);
    tap("btnCreate");
    c.type("nameInput", name);
    tap("btnCreate");
    tap("button2");
  }
  bool canTap(const char* button) { return static_cast<VmButton&>(*c.find(button)).accepts(View::Click); }
  void expectDiamonds(double count) {
    EXPECT_EQ(PlayerInfoModel().getDiamond(), count);
    EXPECT_EQ(club.info["d"], count);
  }
};

TEST_F(GuildOfficeTest, AGuildIsCreatedOnlyOnceDespiteALostReply) {
  club.info.set("d", 600);
  logInAgain();
  open(FindGuild);
  tap("btnCreate");
  tap("btnCreate");
  EXPECT_EQ(c.toast(), "Please enter a name.");
  tap("btnLogo");
  tap("logos/3/btnClick");
  tap("btnCancel");
  tap("btnLogo");
  tap("logos/4/btnClick");
  tap("btnConfirm");
  c.type("nameInput", "Eleven");
  server.once("guild/create", {.fault = ConnectionFault::ReplyLost});
  tap("btnCreate");
  tap("button2");
  tap("button1");  // repeats the request with the same number
  EXPECT_EQ(lastRequest("guild/create")["eid"], 5);
  expectDiamonds(100);
  EXPECT_EQ(c.text("name"), "Eleven") << c.tree();
  c.errors();

  const std::string alone = c.text("powerTxt");
  tap("btnRequest");
  EXPECT_EQ(c.text("applicants/0/time"), "00:00");
  server.once("guild/accept", {.val = "The association is full.", .code = 7});
  const std::string first = c.text("applicants/0/name");
  tap("applicants/0/btnComfirm");
  tap("button2");
  EXPECT_EQ(c.text("applicants/0/name"), first) << "the applicant still waits";
  tap("applicants/0/btnComfirm");
  tap("applicants/0/btnCancel");
  EXPECT_FALSE(c.isVisible("applicants/1")) << c.tree();
  tap("close");
  EXPECT_EQ(c.text("member"), "2/40");
  EXPECT_TRUE(c.isVisible("memberScrollerView/1"));
  EXPECT_NE(c.text("powerTxt"), alone) << "the new member adds power";
}

TEST_F(GuildOfficeTest, TheGuildIsDissolvedWhenItsLastMemberLeaves) {
  foundGuild("Eleven");
  tap("btnQuit");
  EXPECT_EQ(c.text("content"), trans("guild_quitTip1"));
  tap("btnComfirm");
  EXPECT_EQ(requestCount("guild/dismiss"), 1);
  EXPECT_FALSE(ownGuild().exists()) << "without another request";
  joinGuild(club, 4, 1);
  visit(EnterGuild);
  tap("btnQuit");
  EXPECT_EQ(c.text("content"), trans("guild_quitTip2")) << "the guild has other members";
  tap("btnComfirm");
  EXPECT_EQ(requestCount("guild/quit"), 1);
}

TEST_F(GuildOfficeTest, CreatingAGuildRequiresEnoughDiamonds) {
  club.info.set("d", 499);
  logInAgain();
  foundGuild("Eleven");
  EXPECT_EQ(requestCount("guild/create"), 0);
}

TEST_F(GuildOfficeTest, SettingsCanBeSavedOnlyAfterAChange) {
  joinGuild(club, 4, 1);
  visit(EnterGuild);
  tap("btnGuildSetting");
  EXPECT_FALSE(canTap("btnSave"));
  tap("level/minusBtn");
  EXPECT_TRUE(canTap("btnSave"));
  tap("level/plusBtn");
  EXPECT_FALSE(canTap("btnSave")) << c.tree();
  c.type("nameInput", "Not yet");
  EXPECT_FALSE(canTap("btnSave"));
  c.type("noticeInput", "Be there on Sunday.");
  tap("acceptance/btnRight");
  open(Friends);
  c.back();
  waitUntilIdle();
  tap("invitation/btnRight");
  tap("btnSave");
  EXPECT_EQ(c.text("notice"), "Be there on Sunday.") << "the home shows it at once";
  EXPECT_EQ(c.text("applyType"), "Open to all");
  EXPECT_EQ(guildOf(club)["autoInviteNewPlayer"], 1);
  EXPECT_EQ(lastRequest("guild/cMulitInfo")["name"], guildOf(club)["name"]) << "not the name that was typed";

  tap("btnGuildSetting");
  c.type("noticeInput", "");
  tap("btnSave");
  tap("btnGuildSetting");  // a server may leave out an empty field
  tap("level/plusBtn");
  tap("btnSave");
  EXPECT_EQ(lastRequest("guild/cMulitInfo")["msg"], "");
}

TEST_F(GuildOfficeTest, RenamingAGuildCostsDiamondsAndHasACooldown) {
  club.info.set("d", 499);
  logInAgain();
  joinGuild(club, 4, 1);
  visit(EnterGuild);
  tap("btnGuildSetting");
  tap("btnChangeName");
  EXPECT_EQ(c.toast(), "That is already the association's name.");
  c.type("nameInput", "Eleven");
  tap("btnChangeName");
  tap("button2");
  tap("button1");  // a player with too few diamonds can cancel
  EXPECT_EQ(requestCount("guild/cname"), 0);

  club.info.set("d", 700);
  logInAgain();
  tap("btnChangeName");
  tap("button2");
  expectDiamonds(200);
  EXPECT_EQ(PlayerInfoModel().getGuild()["name"], "Eleven");
  c.type("nameInput", "Twelve");
  tap("btnChangeName");
  EXPECT_EQ(c.toast(), trans("guild_nameCoolDown"));
  tap("btnClose");
  EXPECT_EQ(c.text("name"), "Eleven") << c.tree();
}

TEST_F(GuildOfficeTest, TheLogDescribesRoleChangesSignInsAndWars) {
  const auto entry = [](const char* type, const Value& content) -> Value {
    return {{"logType", type}, {"c_t", 0}, {"content", content}};
  };
  const Value names = {{"operateAccepter", "Ann"}, {"operatePerformer", "Bo"}};
  const auto moved = [&](int from, int to) {
    return entry("daily", Value::joinDisjointRecords(
                              names, {{"operate", "cpos"}, {"oldAuthority", from}, {"newAuthority", to}}));
  };
  server.on("guild/getAllGuildRecord",
            {.val = Value::list(
                 {moved(3, 4), moved(3, 2),
                  entry("sign", Value::joinDisjointRecords(names, {{"operate", "signm"}, {"authority", ""}})),
                  entry("else", {{"operate", "warResult"}, {"key1", 3}, {"key2", 15}}),
                  entry("else", {{"operate", "warResult"}, {"key1", 3}}),
                  entry("else", {{"operate", "unheard of"}})})});
  open(GuildLog, "all");
  const char* lines[] = {"<color=#F0AD35>【Ann】</color> was demoted to Associate by 【Bo】.",
                         "<color=#F0AD35>【Ann】</color> was promoted to Vice President by 【Bo】.",
                         "【Bo】 signed in.",
                         "War 3 is over. The association's final rank: 10.",
                         "War 3 is over. The association's final rank: 1.",
                         ""};
  for (int i = 0; i < 6; ++i) EXPECT_EQ(c.text("entries/" + std::to_string(i) + "/content"), lines[i]);
  tap("menuButtonGroup/sign");
  EXPECT_EQ(c.text("entries/0/content"), lines[2]);
  EXPECT_FALSE(c.isVisible("entries/1"));
  tap("menuButtonGroup/war");
  EXPECT_EQ(c.text("entries/0/content"), lines[3]);
  EXPECT_EQ(requestCount("guild/getAllGuildRecord"), 1);

  // Some servers send an empty list as a record
  server.on("guild/getAllGuildRecord", {.val = Value::record()});
  open(GuildLog, "all");
  EXPECT_FALSE(c.has("entries/0")) << c.tree();
}

TEST_F(GuildOfficeTest, TheLogDescribesWarPreparations) {
  joinGuild(club, 4, 1);
  guildOf(club).set("cumulativeTotal", 5'000);
  ask(server, "guildWar/sign", {{"level", 1}});
  War{club, server}.state().set("signedAt", server.now() - 45);  // the groups are drawn
  ask(server, "guild/buyBuff", {{"round", 2}, {"buffID", "Atk10"}});
  open(GuildLog, "war");
  const std::string me = "<color=#FF594F>【" + club.info["name"].text() + "】</color>";
  EXPECT_EQ(c.text("entries/0/content"), me + " spent 2000 contribution points on ATK +10% for round 2.");
  EXPECT_EQ(c.text("entries/1/content"), me + " signed the association up for war 1, level 1.");
}

TEST_F(GuildOfficeTest, ThePlayersGuildIsHighlightedInRankings) {
  joinGuild(club, 3, 4);
  const Value one = {{"gid", "a"}, {"name", "One"}}, own = {{"gid", "b"}, {"name", "Own"}, {"rank", 2}};
  server.on("guild/powerRank", {.val = {{"top", Value::list({one, own})}, {"self", own}}});
  visit(GuildRankings);
  const int index = Value(c.text("ownActivity/rank")).toint();
  const std::string name = guildOf(club)["name"].text(), row = std::to_string(index - 1);
  static_cast<ScrollList&>(*c.find("activity")).scrollToCellImmediate(static_cast<size_t>(index - 1));
  c.frames(3);
  EXPECT_EQ(c.text("activity/" + row + "/name"), "<color=#FAEB46FF>" + name + "</color>") << c.tree();
  tap("activity/" + row + "/btnDetail");
  EXPECT_EQ(c.text("guildName"), name);
  tap("close");
  tap("menuButtonGroup/power");
  EXPECT_TRUE(c.isVisible("wars/0/num1"));
  for (int each = 0; each < 2; ++each)
    EXPECT_EQ(c.text("wars/" + std::to_string(each) + "/name").starts_with("<color"), each == 1);
  EXPECT_EQ(c.text("title"), "War Ranking");
  tap("btnArrow");
  c.seconds(0.5);
  EXPECT_FALSE(c.isVisible("centerArea"));
  tap("btnArrow");
  EXPECT_TRUE(c.isVisible("centerArea"));
  open(Album);
  scenes().clearSceneCache();
  c.back();
  waitUntilIdle();
  EXPECT_EQ(c.text("ownActivity/name"), name) << "the tab is restored";
}

}  // namespace
}  // namespace club::guild
