#include "features/guild/GuildTest.h"
#include "features/guild/Pages.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "tessel/control/ScrollList.h"
#include "trial/guild/Guilds.h"

namespace club::guild {
namespace {

struct GuildSearchTest : GuildTest {
  static Value guild(const char* gid, const Value& more = Value::record()) {
    const Value record = {{"gid", gid},        {"name", gid},     {"requestAcceptType", 0},
                          {"minPlayerLvl", 1}, {"memberNum", 39}, {"msg", "Hello"}};
    for (const auto& [field, value] : more.entries()) record.set(field, value);
    return record;
  }
  void offer(std::initializer_list<Value> guilds) {
    server.on("guild/priorityGuild", {.val = Value::list(guilds)});
    visit(EnterGuild);
  }
  size_t listed() const { return static_cast<ScrollList&>(*c.find("guilds")).count(); }
};

TEST_F(GuildSearchTest, AnOpenGuildAcceptsThePlayerImmediately) {
  visit(EnterGuild);
  c.type("searchInput", "Lions");
  tap("btnSearch");
  tap("guilds/2/btnClick");
  EXPECT_EQ(c.text("joinText"), "Join") << c.tree();
  tap("btnJoin");
  EXPECT_EQ(PlayerInfoModel().getGuild()["name"], guildOf(club)["name"]);
  EXPECT_EQ(c.text("memberScrollerView/0/name"), PlayerInfoModel().getName()) << c.tree();
  c.back();
  EXPECT_EQ(scenes().curSceneInfo()->path, Home.path) << "must not return to the search";
}

TEST_F(GuildSearchTest, AnExpelledMemberIsTakenToTheGuildSearch) {
  for (const Value& none : {Value(), Value::list(), Value{{"isExsit", false}}}) {
    joinGuild(club, 4);
    visit(EnterGuild);
    ASSERT_TRUE(c.has("btnQuit"));
    server.once("guild/index", {.val = {{"base", none}}});
    visit(EnterGuild);
    EXPECT_TRUE(c.has("btnCreate")) << c.tree();
    EXPECT_FALSE(PlayerInfoModel().getGuild().has("gid"));
  }
}

TEST_F(GuildSearchTest, TheJoinButtonShowsWhetherThePlayerCanJoin) {
  const std::tuple<Value, const char*, bool> cases[] = {
      {guild("full", {{"memberNum", 40}, {"requestAcceptType", 1}}), "Closed", false},
      {guild("strict", {{"minPlayerLvl", 41}}), "Closed", false},
      {guild("open", {{"requestAcceptType", "1"}, {"minPlayerLvl", 40}}), "Join", true},
      {guild("careful"), "Apply", true}};
  server.on("guild/request", {.val = Value::record()});
  for (const auto& [record, label, applies] : cases) {
    offer({record});
    EXPECT_FALSE(c.isVisible("btnJoin"));
    tap("guilds/0/btnClick");
    EXPECT_EQ(c.text("notice"), "Hello");
    EXPECT_EQ(c.text("joinText"), label) << record["gid"].text();
    const int before = requestCount("guild/request");
    tap("btnJoin");
    EXPECT_EQ(requestCount("guild/request") - before, applies) << record["gid"].text();
  }
}

TEST_F(GuildSearchTest, TheServerRecommendsGuildsThatThePlayerCanJoinFirst) {
  visit(EnterGuild);
  tap("guilds/0/btnClick");
  EXPECT_NE(c.text("joinText"), "Closed") << c.tree();
}

TEST_F(GuildSearchTest, AnApplicationIsShownOnlyAfterTheServerConfirmsIt) {
  offer({guild("7"), guild("8")});
  tap("guilds/0/btnClick");
  server.once("guild/request", {.fault = ConnectionFault::RequestLost});
  tap("btnJoin");
  dialogs().topDialog()->closeDialog();  // the player gives up
  waitUntilIdle();
  EXPECT_EQ(c.text("joinText"), "Apply") << c.tree();

  server.once("guild/request", {.val = Value::record()});
  tap("btnJoin");
  EXPECT_EQ(c.toast(), "Application sent");
  EXPECT_EQ(c.text("joinText"), "Applied");
  tap("guilds/1/btnClick");
  EXPECT_EQ(c.text("joinText"), "Apply");
}

TEST_F(GuildSearchTest, AnApplicantJoinsWhenAnOfficerAccepts) {
  visit(EnterGuild);
  c.type("searchInput", "Lions");
  tap("btnSearch");
  tap("guilds/1/btnClick");
  tap("btnJoin");
  visit(EnterGuild);
  EXPECT_EQ(scenes().curSceneInfo()->path, FindGuild.path);
  c.seconds(60);
  visit(EnterGuild);
  const std::string name = guildOf(club)["name"].text();
  EXPECT_EQ(c.text("name"), name) << c.tree();
  open(Mail);
  EXPECT_TRUE(c.hasText("Welcome to " + name)) << c.tree();
}

TEST_F(GuildSearchTest, SearchResultsAreLimitedToTen) {
  visit(EnterGuild);
  const auto search = [&](const char* name) {
    c.type("searchInput", name);
    tap("btnSearch");
  };
  search("Lions");
  EXPECT_EQ(listed(), 10);
  for (const Value& none : {Value::list(), Value::record()}) {  // some servers send an empty list as a record
    server.once("guild/search", {.val = none});
    search("Nobody");
    EXPECT_EQ(listed(), 0);
    search("Lions");
  }
  search("Wolves");
  tap("button2");
  EXPECT_EQ(listed(), 10);
  EXPECT_TRUE(c.text("guilds/0/name").starts_with("Wolves")) << c.tree();
  server.once("guild/search", {.val = Value::list(std::vector<Value>(20, {{"gid", 1}, {"name", "Rovers"}}))});
  search("Rovers");
  tap("button1");  // declines to see only ten of the twenty
  EXPECT_TRUE(c.text("guilds/0/name").starts_with("Wolves"));
  EXPECT_EQ(c.toast(), "");
  search("of");
  EXPECT_EQ(c.toast(), "There are too many results. Please enter more of the name.");
  EXPECT_TRUE(c.text("guilds/0/name").starts_with("Wolves"));

  const int before = requestCount("guild/priorityGuild");
  tap("btnRefresh");
  EXPECT_EQ(requestCount("guild/priorityGuild"), before) << "must show the earlier recommendations again";
  tap("btnRefresh");
  EXPECT_EQ(requestCount("guild/priorityGuild"), before + 1);
  search("Lions");
  search("");
  tap("btnRefresh");
  EXPECT_EQ(requestCount("guild/priorityGuild"), before + 2) << "the list already shows the recommendations";
}

TEST_F(GuildSearchTest, AVisitToAnotherScreenKeepsTheResults) {
  visit(EnterGuild);
  const size_t recommendedCount = listed();
  for (const auto& [name, shownCount] : {std::pair("Lions", size_t{10}), {"Nobody", recommendedCount}}) {
    c.type("searchInput", name);
    tap("btnSearch");
    open(Friends);
    c.back();
    waitUntilIdle();
    EXPECT_EQ(listed(), shownCount) << name;
  }
}

TEST_F(GuildSearchTest, AcceptingAGuildsInvitationSendsAnApplication) {
  stored::IsGuildFeatureNew.set(true);
  visit(EnterGuild);
  tap("guilds/0/btnClick");
  EXPECT_EQ(requestCount("guild/request"), 1) << c.tree();
}

TEST_F(GuildSearchTest, ARefusedApplicationCanBeSentAgain) {
  offer({guild("7")});
  tap("guilds/0/btnClick");
  server.once("guild/request", {.val = "This association is full.", .code = 1});
  tap("btnJoin");
  tap("button2");
  EXPECT_EQ(c.text("joinText"), "Apply");
  server.once("guild/request", {.val = Value::record()});
  tap("btnJoin");
  EXPECT_EQ(c.text("joinText"), "Applied");
}

}  // namespace
}  // namespace club::guild
