#include "core/Format.h"
#include "core/Lang.h"
#include "emulator/Version.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/pay/Currency.h"
#include "support/ClubTest.h"
#include "tessel/NewDay.h"
#include "trial/Managers.h"

namespace club::friends {
namespace {

struct FriendsTest : ClubTest {
  void befriend(std::initializer_list<const char*> pids) {
    for (const char* pid : pids) club.state["friends"]["friends"].set(pid, Value::record());
  }
  bool canTap(const char* button) { return static_cast<VmButton&>(*c.find(button)).accepts(View::Click); }
};

TEST_F(FriendsTest, AcceptingARequestAddsAFriend) {
  open(Friends);
  tap("add");
  EXPECT_EQ(c.text("friendsNumber"), "Friends: 0/50") << c.tree();
  EXPECT_EQ(c.text("friendsApplyCount"), "3");
  tap("btnApply");
  tap("applicants/0/btnAgree");
  EXPECT_EQ(c.toast(), "You are now friends.");
  tap("applicants/0/btnRefuse");
  EXPECT_FALSE(c.isVisible("applicants/1"));
  c.back();
  c.seconds(0.5);
  EXPECT_EQ(c.text("friendsNumber"), "Friends: 1/50");
  EXPECT_EQ(c.text("friendsApplyCount"), "1");
}

TEST_F(FriendsTest, ARequestMarksTheManagerAndCountsHimIfHeAcceptsImmediately) {
  open(Friends);
  tap("add");
  tap("managers/1/btnAddFriend");
  EXPECT_TRUE(c.isVisible("managers/1/(done)")) << c.tree();
  EXPECT_FALSE(c.isVisible("managers/0/(done)"));
  EXPECT_EQ(c.text("friendsNumber"), "Friends: 1/50");
}

TEST_F(FriendsTest, ASearchWithoutResultsShowsAMessage) {
  open(Friends);
  tap("add");
  c.type("searchKeyWord", "Nobody at all");
  tap("btnSearch");
  EXPECT_EQ(c.toast(), trans("friends_search_empty"));
}

TEST_F(FriendsTest, SendingEnergyEarnsFriendshipPointsAndReceivingItAddsEnergy) {
  befriend({"manager3", "manager7"});
  open(Friends);
  tap("manager");
  EXPECT_EQ(c.text("friendsNumber"), "Friends: 2/50") << "friends who have accepted meanwhile count";
  const double points = balanceOf("fp");
  tap("friends/0/btnGiftPower");
  EXPECT_FALSE(canTap("friends/0/btnGiftPower")) << c.tree();
  EXPECT_EQ(balanceOf("fp"), points + 1);
  tap("sendAllButton");
  EXPECT_FALSE(canTap("sendAllButton"));
  EXPECT_EQ(c.text("strengthTimes"), "Gifts left today: 28");
  EXPECT_EQ(c.text("friendshipNumber"), "x62");

  tap("messages");
  const double energy = PlayerInfoModel().getEnergy();
  tap("gifts/0/btnReceiveStrength");
  EXPECT_EQ(PlayerInfoModel().getEnergy(), energy + 5);
  tap("btnReceiveAll");
  EXPECT_EQ(PlayerInfoModel().getEnergy(), energy + 10);
  EXPECT_EQ(PlayerInfoModel().getEnergy(), club.info["sp"].num());
  EXPECT_EQ(c.text("strengthLimit"), "Gifts received today: 2/30");
  EXPECT_FALSE(canTap("btnReceiveAll"));
}

TEST_F(FriendsTest, GiftsAreGrantedEvenIfTheScreenHasClosed) {
  befriend({"manager3"});
  open(Friends);
  tap("manager");
  tap("sendAllButton");
  tap("messages");
  const double energy = PlayerInfoModel().getEnergy();
  server.once("friends/receiveSp", {.val = {{"sp", 5}, {"received", Value::list()}}, .delay = 2});
  c.tapNow("btnReceiveAll");
  club.info.set("sp", energy + 5);
  scenes().change(Home.path);
  c.seconds(3);
  EXPECT_EQ(PlayerInfoModel().getEnergy(), energy + 5);
}

TEST_F(FriendsTest, GiftsFromUnknownSendersAreHidden) {
  const Value mails = Value::list({{{"id", 1}, {"pid", "gone"}}, {{"id", 2}, {"pid", "x"}}}),
              friends = Value::record({{"x", {{"name", "Ann"}, {"pid", "x"}}}});
  server.on("friends/index", {.val = {{"mails", mails}, {"friends", friends}}});
  open(Friends);
  EXPECT_EQ(c.text("gifts/0/name"), "Ann") << c.tree();
  EXPECT_EQ(c.find("gifts")->children().size(), 1U);
}

TEST_F(FriendsTest, GiftsThatHaveExpiredDisappearOnANewDay) {
  const Value mails = Value::list({{{"id", 1}, {"pid", "x"}}}),
              friends = Value::record({{"x", {{"name", "Ann"}, {"pid", "x"}}}});
  server.on("friends/index", {.val = {{"mails", mails}, {"friends", friends}}});
  open(Friends);
  EXPECT_TRUE(c.isVisible("gifts/0")) << c.tree();
  server.on("friends/index", {});
  send(NewDay);
  waitUntilIdle();
  EXPECT_FALSE(c.isVisible("gifts/0")) << c.tree();
}

// The player can still give something to a single friend who was away for a week.
TEST_F(FriendsTest, SendingEnergyToAllFriendsRequiresARecentlyActiveFriend) {
  const auto friends = [&](double away) {
    server.once("friends/listFriends",
                {.val = {{"friends", {{"x", {{"sid", 1}, {"name", "Ann"}, {"l_t", away}, {"donate", 0}}}}}}});
    open(Friends);
    tap("manager");
    return canTap("sendAllButton");
  };
  EXPECT_FALSE(friends(604'800));
  EXPECT_TRUE(canTap("friends/0/btnGiftPower"));
  EXPECT_TRUE(friends(604'799));
  server.once("friends/donateSp", {.val = {{"limit", 29}}});
  tap("friends/0/btnGiftPower");
  EXPECT_FALSE(canTap("friends/0/btnGiftPower"));
  EXPECT_TRUE(canTap("sendAllButton")) << "the button must change only when the list is reloaded";
}

TEST_F(FriendsTest, RemovingAFriendOnHisProfileUpdatesTheFriendList) {
  befriend({"manager3", "manager7"});
  open(Friends);
  tap("manager");
  tap("friends/0/btnViewDetail");
  tap("btnDeleteFriend");
  server.once("friends/remove", {.val = "busy", .code = 9});
  tap("button2");
  tap("button2");  // closes the error message
  EXPECT_EQ(c.text("friendsNumber"), "Friends: 2/50") << c.tree();
  tap("friends/0/btnViewDetail");
  tap("btnDeleteFriend");
  tap("button2");
  EXPECT_EQ(c.text("friendsNumber"), "Friends: 1/50") << c.tree();
  EXPECT_FALSE(c.isVisible("friends/1"));
}

TEST_F(FriendsTest, MatchRecordsShowWhetherThePlayerWon) {
  const auto match = [](int home, int goals, int against, const Value& version, int time) -> Value {
    return {{"home", home},       {"homeScore", goals}, {"awayScore", against},
            {"version", version}, {"c_t", time},        {"opponent", {{"name", "Rovers"}, {"pid", "x"}}}};
  };
  const std::string playable = std::to_string(emulator::coreGameVer);
  server.on(
      "friends/listRecords",
      {.val = Value::record({{"4", match(2, 1, 3, playable, 1'000)}, {"7", match(1, 2, 2, 999, 2'000)}})});
  open(Friends);
  tap("matchRecord");
  EXPECT_TRUE(c.isVisible("records/0/drawSymbol")) << "the newest match must come first";
  EXPECT_TRUE(c.isVisible("records/0/videoExpiredSymbol"));
  EXPECT_TRUE(c.isVisible("records/1/winSymbol"));
  EXPECT_TRUE(c.isVisible("records/1/btnView"));
  EXPECT_EQ(c.text("records/1/score"), "1-3");
  EXPECT_EQ(c.text("records/1/home/name"), "Rovers");

  server.once("friends/delRecord", {.val = Value::list({4})});
  tap("records/1/btnDeleteRecord");
  EXPECT_EQ(lastRequest("friends/delRecord")["id"], "4") << "must delete the older match";
  EXPECT_FALSE(c.isVisible("records/1"));
}

TEST_F(FriendsTest, ReturningToTheScreenReopensAndReloadsTheSelectedTab) {
  open(Friends);
  tap("matchRecord");
  tap("matchRecord");
  EXPECT_EQ(requestCount("friends/listRecords"), 1) << "the selected tab must ignore taps";
  c.open(Album);
  scenes().clearSceneCache();
  c.back();
  c.seconds(1);
  EXPECT_EQ(requestCount("friends/listRecords"), 2);
  EXPECT_TRUE(c.isVisible("btnDeleteAll")) << c.tree();
}

TEST_F(FriendsTest, ManagersCanBeFoundByNameAndServer) {
  open(Friends);
  tap("add");
  const Value sought = managers()[4];  // on server 2
  c.type("searchKeyWord", sought["name"].text());
  c.type("searchSidWord", "1");
  tap("btnSearch");
  EXPECT_FALSE(c.isVisible("managers/0")) << c.tree();
  c.type("searchSidWord", "2x");
  EXPECT_EQ(static_cast<InputField&>(*c.find("searchSidWord")).text(), "2");
  tap("btnSearch");
  EXPECT_EQ(c.text("managers/0/name"), sought["name"].text()) << c.tree();
  tap("manager");
  tap("add");
  EXPECT_EQ(c.text("managers/0/name"), sought["name"].text()) << "the result remains";
  tap("managers/0/btnAddFriend");
  EXPECT_EQ(c.toast(), "Request sent");
  tap("manager");
  tap("add");
  EXPECT_TRUE(c.isVisible("managers/1")) << "friends can't be found, so the general list returns";
}

TEST_F(FriendsTest, ASearchWithTooManyResultsAsksForALongerName) {
  const auto isHinted = [&] { return c.hasText("More than 30 managers match."); };
  open(Friends);
  tap("add");
  EXPECT_FALSE(isHinted());
  tap("btnSearch");
  EXPECT_TRUE(isHinted()) << c.tree();
  c.back();
  waitUntilIdle();
  tap("btnRefresh");
  EXPECT_FALSE(isHinted());
}

TEST(LoginTime, ShowsOnlyTheLargestTimeUnit) {
  Client c;
  c.host().texts.setTable(english());
  const std::pair<double, const char*> cases[] = {{0, "0s ago"},     {59, "59s ago"},  {60, "1m ago"},
                                                  {3599, "59m ago"}, {3600, "1h ago"}, {86'399, "23h ago"},
                                                  {86'400, "1d ago"}};
  for (const auto& [seconds, text] : cases) EXPECT_EQ(formatLoginTime(seconds), text);
}

TEST_F(FriendsTest, AMatchRecordedWithoutAGameVersionCannotBeWatched) {
  server.on("friends/listRecords",
            {.val = {{"r1",
                      {{"id", "r1"},
                       {"vid", "v1"},
                       {"home", 1},
                       {"homeScore", 1},
                       {"awayScore", 1},
                       {"c_t", 1'500'000'000},
                       {"opponent", {{"pid", "p"}, {"sid", "1"}, {"name", "Ann"}}}}}}});
  open(Friends);
  tap("matchRecord");
  EXPECT_FALSE(c.isVisible("btnView")) << c.tree();
}

TEST_F(FriendsTest, AnEmptyReplyKeepsTheNumberOfFriendsAndShowsNoReceivedGifts) {
  PlayerInfoModel().setFriendsCount(7);
  server.on("friends/index", {});
  open(Friends);
  EXPECT_EQ(PlayerInfoModel().getFriendsCount(), 7);
  EXPECT_EQ(c.text("strengthLimit"), "Gifts received today: 0/30");
}

}  // namespace
}  // namespace club::friends
