#include <set>

#include "core/Format.h"
#include "core/Lang.h"
#include "features/escorts/Raid.h"
#include "features/escorts/Tours.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "rules/GameRules.h"
#include "support/Asked.h"
#include "support/ClubTest.h"
#include "tessel/control/ScrollList.h"
#include "trial/Managers.h"
#include "trial/Matches.h"
#include "trial/guild/Guilds.h"

namespace club::escorts {
namespace {

struct EscortsTest : ClubTest {
  std::string page(const char* part) const { return std::string("mySponsorScroll/pages/0/") + part; }
  void wait(double seconds) {
    c.seconds(seconds);
    waitUntilIdle();
  }
};

TEST_F(EscortsTest, ATourPaysItsRewardOnlyOnce) {
  const Value friendly = managerRow(managerPid(20));
  club.modeState("friends")["friends"].set(friendly["pid"], Value::record());
  const double hadMoney = money(), hadDiamonds = diamonds();
  open(Escorts);
  EXPECT_EQ(c.text("mySponsorScroll/pages/0/nameTxt"), "Sandwich Board Sid") << c.tree();
  tap("bestBtn");
  tap("button2");
  EXPECT_EQ(diamonds(), hadDiamonds - 200);
  EXPECT_EQ(c.text(page("nameTxt")), "Long Mile Tours");
  EXPECT_TRUE(c.isVisible("s5/focus"));

  tap(page("signBtn"));
  EXPECT_FALSE(c.isVisible(page("acceptProtection")));
  tap(page("inviteBtn"));
  tap("candidates/0/inviteBtn");
  EXPECT_EQ(lastRequest("transport/guardApply")["playerIds"][friendly["pid"]], friendly["sid"]);
  EXPECT_EQ(c.text("candidates/0/inviteText"), "Invited");
  tap("closeBtn");
  wait(6);
  open(Home);
  open(Escorts);
  EXPECT_TRUE(c.isVisible(page("acceptProtection"))) << c.tree();
  EXPECT_EQ(c.text(page("guarded by")), friendly["name"].text());

  tap(page("startBtn"));
  EXPECT_EQ(c.text(page("guarded by")), friendly["name"].text());
  EXPECT_EQ(c.text(page("receiveTimeTxt")), "Arrives in 30:00");
  wait(31 * 60);
  EXPECT_EQ(requestCount("transport/over"), 1);
  server.once("transport/receive", {.fault = ConnectionFault::ReplyLost});
  tap(page("receiveBtn"));
  tap("button1");  // sends the request again
  EXPECT_EQ(money(), hadMoney + 2'500'000);
  c.back();
  waitUntilIdle();
  EXPECT_EQ(c.text(page("signTxt")), "Sponsors signed today: 1/3") << c.tree();
  EXPECT_TRUE(c.isVisible(page("signBtn"))) << "the next sponsor makes an offer";
}

TEST_F(EscortsTest, ARaidOnThePlayersTourReducesItsReward) {
  club.modeState("escorts").set("arrived", 1);
  open(Escorts);
  tap(page("signBtn"));
  tap(page("startBtn"));
  planResult(club, 1, 2);
  wait(31 * 60);
  const double had = money();
  tap(page("receiveBtn"));
  c.back();
  waitUntilIdle();
  const double lost = club.modeState("escorts")["tours"][0]["lost"].num();
  EXPECT_GT(lost, 0);
  EXPECT_EQ(money(), had + 9 * lost) << "the raider took a tenth";
  tap("matchRecordBtn");
  EXPECT_EQ(c.text("matchRecordscrollView/0/totalTxt"), "1:2") << c.tree();
  const Value arrived = club.modeState("escorts")["tours"][0]["ends"];
  EXPECT_EQ(c.text("matchRecordscrollView/0/date"), formatTimestampNoYear(arrived));
}

TEST_F(EscortsTest, TheJournalIsEmptyBeforeTheFirstTour) {
  open(Escorts);
  EXPECT_FALSE(c.isVisible("matchRedPoint"));
  tap("matchRecordBtn");
  EXPECT_FALSE(c.has("matchRecordscrollView/0")) << c.tree();
}

TEST_F(EscortsTest, BargainingNeverLeadsToAWorseSponsor) {
  club.info.set("d", 100'000);
  logInAgain();
  open(Escorts);
  const Value level = club.modeState("escorts");
  for (int before = 1, bargains = 0; bargains < 30 && before < bestSponsorLevel; ++bargains) {
    EXPECT_EQ(ask(server, "transport/changeRandSponsor").refusal, "");
    EXPECT_GE(level["level"].toint(), before);
    before = level["level"].toint();
  }
  ASSERT_EQ(level["level"], bestSponsorLevel);
  logInAgain();
  open(Escorts);
  const double had = diamonds();
  server.received.clear();
  tap("bargainBtn");
  EXPECT_EQ(c.toast(), "You already have the best sponsor.");
  EXPECT_EQ(requestCount("transport/changeRandSponsor"), 0);
  EXPECT_NE(ask(server, "transport/changeRandSponsor").refusal, "") << "the server must refuse it, too";
  EXPECT_EQ(diamonds(), had);
}

// Some servers make the next offer while a tour is under way.
TEST_F(EscortsTest, AnOfferDuringATourComesFromItsOwnSponsor) {
  const auto sponsor = [](int level) -> Value {
    return {{"sponsorId", level}, {"baseReward", {{"contents", {{"m", 600'000}}}}}};
  };
  const Value underway =
      Value::joinDisjointRecords(sponsor(2), {{"status", int{Tour::Underway}}, {"remainTime", 600}});
  const auto offer = [&](int level) {
    server.on("transport/index", {.val = {{"transport",
                                           {{"preSponsor", sponsor(level)},
                                            {"status", int{Tour::Offered}},
                                            {"cs_times", 3},
                                            {"express", Value::list({underway})}}}}});
    open(Escorts);
  };
  offer(4);
  EXPECT_TRUE(c.isVisible("s4/focus")) << c.tree();
  server.once("transport/changeRandSponsor",
              {.val = {{"contents", {{"preSponsor", sponsor(3)}}}, {"cs_times", 2}}});
  tap("bargainBtn");
  EXPECT_EQ(c.text("content"), trans("transfort_sponsor_downgrading"));
  tap("button2");

  offer(bestSponsorLevel);
  tap("bargainBtn");
  EXPECT_EQ(c.toast(), "You already have the best sponsor.");
}

TEST_F(EscortsTest, TheNextSponsorWaitsUntilThePlayerHasCollectedHisReward) {
  open(Escorts);
  tap("bestBtn");
  tap("button2");
  const double had = diamonds();
  tap(page("signBtn"));
  tap(page("startBtn"));
  wait(31 * 60);
  for (const char* button : {"bargainBtn", "bestBtn"}) {
    tap(button);
    EXPECT_EQ(c.text("content"), "Collect the reward for your last tour first.") << button;
    tap("button2");
  }
  EXPECT_EQ(requestCount("transport/changeRandSponsor"), 0);
  tap(page("receiveBtn"));
  c.back();
  waitUntilIdle();
  tap("bargainBtn");
  EXPECT_EQ(requestCount("transport/changeRandSponsor"), 1);
  EXPECT_EQ(diamonds(), had);
}

TEST_F(EscortsTest, ManagersSeekingAGuardDoNotAppearOnTheMap) {
  for (int day = 0; day < 40; ++day) {
    club.modeState("today").clear();
    const Value map = ask(server, "transport/index", {{"refresh", true}}).val["express"],
                requests = ask(server, "transport/requestGuardList").val["requestGuards"];
    ASSERT_EQ(requests.size(), 1U);
    for (const Value& tour : map.items()) EXPECT_NE(tour["pid"], requests[0]["pid"]) << day;
  }
}

TEST_F(EscortsTest, TheServerReportsAFinishedTourUntilItsRewardIsCollected) {
  const auto mark = [&] { return ask(server, "mail/").pushed["transport"]; };
  ask(server, "transport/sign");
  ask(server, "transport/start");
  EXPECT_EQ(mark(), 0);
  c.seconds(31 * 60);
  EXPECT_EQ(mark(), 1);
  EXPECT_EQ(ask(server, "transport/receive").refusal, "");
  EXPECT_EQ(mark(), 0);
}

TEST_F(EscortsTest, BargainingIsFreeThreeTimesADay) {
  open(Escorts);
  const double had = diamonds();
  for (int i = 0; i < 3; ++i) {
    tap("bargainBtn");
    tap("button2");
  }
  EXPECT_EQ(diamonds(), had);
  EXPECT_EQ(c.text("bargainPriceTxt"), "x10");
  tap("bargainBtn");
  tap("button2");  // confirms the price
  tap("button2");
  EXPECT_EQ(diamonds(), had - 10);
  EXPECT_EQ(c.text("bargainPriceTxt"), "x20");
  tap("bargainBtn");
  EXPECT_EQ(diamonds(), had - 30) << "the second paid bargain asks no question";
  tap("button2");

  for (const char* next : {"signBtn", "startBtn"}) {
    tap(page(next));
    tap("bargainBtn");
    EXPECT_EQ(c.text("content"), trans("transport_being_tip")) << next;
    tap("button2");
  }
  EXPECT_EQ(requestCount("transport/changeRandSponsor"), 5);
  EXPECT_EQ(diamonds(), had - 30);
}

TEST_F(EscortsTest, FiveMapRefreshesADayAreFree) {
  open(Escorts);
  const double had = diamonds();
  for (int i = 0; i < 5; ++i) tap("refreshBtn");
  EXPECT_EQ(diamonds(), had);
  tap("refreshBtn");
  tap("button2");
  EXPECT_EQ(diamonds(), had - 10);
}

TEST_F(EscortsTest, GuildMembersCanBeInvitedToGuardATour) {
  joinGuild(club, 4);
  open(Escorts);
  tap(page("signBtn"));
  tap(page("inviteBtn"));
  tap("menuGroup/guildMembers");
  const Value members = guildOf(club)["members"];
  EXPECT_EQ(static_cast<ScrollList&>(*c.find("candidates")).count(), members.size() - 1)
      << "everybody except the player";
  tap("candidates/0/inviteBtn");
  for (const auto& [pid, sid] : lastRequest("transport/guardApply")["playerIds"].entries())
    EXPECT_TRUE(members.has(pid.text())) << pid.text();
  EXPECT_EQ(c.text("candidates/0/inviteText"), "Invited");
}

TEST_F(EscortsTest, PaidBargainingRequiresEnoughDiamonds) {
  today(club, "escorts").set("bargains", 3);
  club.info.set("d", 9);
  logInAgain();
  open(Escorts);
  EXPECT_EQ(c.text("bargainPriceTxt"), "x10");
  tap("bargainBtn");
  tap("button2");
  EXPECT_EQ(requestCount("transport/changeRandSponsor"), 0);
}

TEST_F(EscortsTest, ThePlayerIsToldWhyHeCannotRaidOrChangeSponsors) {
  open(Escorts);
  today(club, "escorts").set("raids", 100);
  tap("bestBtn");
  tap("button2");
  tap("bestBtn");
  EXPECT_EQ(c.toast(), trans("transport_max_lvl_tip"));
  tap(page("signBtn"));
  tap("bestBtn");
  EXPECT_EQ(c.text("content"), trans("transport_being_tip"));
  EXPECT_EQ(requestCount("transport/changeMaxSponsor"), 1);
  dialogs().closeScreenDialogs();

  open(Escorts);
  tap("skyRect/1");
  tap("robberyBtn");
  EXPECT_EQ(c.toast(), trans("transport_robbery_nil_challenge_tip"));
  EXPECT_EQ(requestCount("transport/battle"), 0);
  tap("closeBtn");
  club.modeState("escorts")["map"][0].set("base", 0);
  open(Escorts);
  tap("skyRect/1");
  EXPECT_EQ(c.toast(), trans("transport_no_time_challenge"));
}

TEST_F(EscortsTest, InvitingAllManagersSkipsThoseWhoCannotGuardAnotherTour) {
  const auto candidate = [](const char* pid, int left) -> Value {
    return {{"pid", pid}, {"sid", "2"}, {"gd_times", left}, {"power", 1e6}};
  };
  const Value weak = candidate("manager4", 1);
  weak.set("power", 1);
  server.on("transport/guardList",
            {.val = {{"friends", Value::list({candidate("manager1", 0), candidate("manager2", 1),
                                              candidate("manager3", 2), weak})}}});
  open(Escorts);
  tap(page("signBtn"));
  for (const auto& [button, asked] : {std::pair{"inviteAllBtn", 3U}, {"inviteBestBtn", 2U}}) {
    tap(page("inviteBtn"));
    tap(button);
    const Value pids = lastRequest("transport/guardApply")["playerIds"];
    EXPECT_EQ(pids.size(), asked) << button;
    EXPECT_FALSE(pids.has("manager1")) << button;
    tap("closeBtn");
  }
}

TEST_F(EscortsTest, ARaidOnAGuardedTourHasTwoMatches) {
  open(Escorts);
  const double had = money();
  tap("skyRect/2");  // every second tour on the map has a guard
  EXPECT_TRUE(c.isVisible("haveProtection"));
  planResult(club, 1, 0);
  tap("robberyBtn");
  EXPECT_EQ(c.text("upScroll/0/scoreTxt"), "1 : 0") << c.tree();
  EXPECT_EQ(money(), had);

  tap("selectBtn2");  // an empty team
  EXPECT_EQ(c.toast(), "This team isn't complete. Select another one.");
  server.once("transport/battle", {.val = "Not now.", .code = 7});
  tap("handBtn");
  EXPECT_EQ(lastRequest("transport/battle")["ptid"], 0);
  tap("button2");
  planResult(club, 1, 0);
  tap("handBtn");
  EXPECT_EQ(money(), had + 60'000);
  c.back();
  waitUntilIdle();
  EXPECT_EQ(c.text("downItemSpt/scoreTxt"), "2 : 0") << c.tree();
  EXPECT_EQ(c.text("showResultTxt"), "You took:");
  tap("comfirmBtn");

  tap("matchRecordBtn");
  EXPECT_FALSE(c.has("matchRecordscrollView/0")) << "the list has only raids on the player's own tours";
  tap("closeBtn");
  club.modeState("escorts")["battles"].push(
      {{"manager", managerPid(7)}, {"expressScore", 2}, {"robberyScore", 1}});
  tap("matchRecordBtn");
  tap("matchRecordscrollView/0/markBtn");
  tap("sign");
  tap("matchSignScrollView/0/deleteBtn");
  EXPECT_EQ(c.toast(), "Removed");
}

TEST_F(EscortsTest, APlayerCanLeaveARaidAndContinueItLater) {
  open(Escorts);
  const double had = money();
  tap("skyRect/2");  // a tour with a guard
  EXPECT_EQ(c.text("robberyText"), "Raid");
  planResult(club, 1, 0);
  tap("robberyBtn");
  today(club, "escorts").set("raids", 5);  // no other raid can begin today
  c.back();
  open(Escorts);
  tap("skyRect/2");
  EXPECT_EQ(c.text("robberyText"), "Continue Raid");
  planResult(club, 0, 0);
  tap("robberyBtn");
  EXPECT_EQ(c.text("downItemSpt/scoreTxt"), "1 : 0") << c.tree();
  EXPECT_EQ(money(), had + 60'000);
  EXPECT_EQ(today(club, "escorts")["raids"], 5) << "the raid was counted when it began";
}

TEST_F(EscortsTest, RefreshingTheMapDoesNotEndARaid) {
  open(Escorts);
  const double had = money();
  tap("skyRect/2");  // a tour with a guard
  planResult(club, 1, 0);
  tap("robberyBtn");
  c.back();
  open(Escorts);
  const std::string owner = c.text("skyRect/2/tour/nameTxt"), other = c.text("skyRect/1/tour/nameTxt");
  for (int refresh = 0; refresh < 5; ++refresh) {
    wait(60 * 60);
    tap("refreshBtn");
    std::set<std::string> owners;
    for (const Value& tour : club.modeState("escorts")["map"].items()) owners.insert(tour["pid"].text());
    EXPECT_EQ(owners.size(), static_cast<size_t>(maxToursOnMap));
    if (refresh > 0) continue;
    EXPECT_EQ(c.text("skyRect/2/tour/nameTxt"), owner);
    EXPECT_NE(c.text("skyRect/1/tour/nameTxt"), other);
    tap("skyRect/2");
    EXPECT_EQ(c.text("robberyText"), "Continue Raid");
    planResult(club, 0, 0);
    tap("robberyBtn");
    EXPECT_EQ(money(), had + 60'000);
    c.back();
    waitUntilIdle();
    tap("comfirmBtn");
  }
  EXPECT_NE(c.text("skyRect/2/tour/nameTxt"), owner) << "the raid is over";
  EXPECT_EQ(today(club, "escorts")["raids"], 1);
}

TEST_F(EscortsTest, LeavingARaidRequiresConfirmationIfItCannotBeResumed) {
  open(Escorts);
  const Value tour =
      ask(server, "transport/express", {{"expressPlayerId", club.modeState("escorts")["map"][1]["pid"]}}).val;
  tour.take("keepsRaids");
  server.on("transport/express", {.val = tour});
  tap("skyRect/2");
  planResult(club, 1, 0);
  tap("robberyBtn");
  c.back();
  waitUntilIdle();
  EXPECT_EQ(c.text("content"), trans("transport_leave_raid")) << c.tree();
  c.back();
  waitUntilIdle();
  EXPECT_TRUE(c.isVisible("handBtn")) << "the raid must continue";
}

// Each raid takes a tenth of the reward. The smallest tour allows two raids.
TEST_F(EscortsTest, RaidsAreLimitedPerTourAndPerDay) {
  const double had = money();
  const struct {
    const char* tour;
    int raids;
    double takes;
    const char* whyNoMore;
  } cases[] = {{"skyRect/1", 2, 30'000, "This tour can't be raided again."},
               {"skyRect/3", 3, 100'000, "You have no raids left today."}};
  double taken = 0;
  for (const auto& [tour, raids, takes, whyNoMore] : cases) {
    for (int raid = 0; raid < raids; ++raid) {
      open(Escorts);
      tap(tour);
      planResult(club, 1, 0);
      tap("robberyBtn");
      EXPECT_EQ(money(), had + (taken += takes)) << tour << raid;
    }
    open(Escorts);
    tap(tour);
    if (c.has("robberyBtn")) tap("robberyBtn");
    EXPECT_EQ(c.toast(), whyNoMore);
    EXPECT_EQ(ask(server, "transport/battle", lastRequest("transport/battle")).refusal, whyNoMore);
  }
  EXPECT_EQ(money(), had + taken);
}

TEST_F(EscortsTest, ARaidPaysThePromisedSpecialReward) {
  open(Escorts);
  const Value tour = club.modeState("escorts")["map"][4];  // the best sponsor's, without a guard
  tap("skyRect/5");
  const std::string promised = c.text("tipSpecial/count");
  Value taken;
  for (int raid = 0; raid < 100 && taken.isAbsent(); ++raid) {
    tour.set("base", 5);
    today(club, "escorts").set("raids", 0);
    EXPECT_EQ(ask(server, "transport/battle", {{"transportPlayerId", tour["pid"]}}).refusal, "");
    planResult(club, 1, 0);
    taken = ask(server, "match/match").val["settlement"]["robberyReward"]["specialReward"];
  }
  EXPECT_EQ(promised, "x" + taken["contents"]["cardPiece"][0]["num"].text());
}

TEST_F(EscortsTest, ATourAtItsRaidLimitCannotBeOpened) {
  const Value tour = {{"pid", managerPid(20)}, {"sponsorId", 1}, {"robberyRewardTimes", 0}};
  server.on("transport/index", {.val = {{"express", Value::list({tour})}}});
  open(Escorts);
  tap("skyRect/1");
  EXPECT_EQ(c.toast(), "This tour can't be raided again.");
  EXPECT_EQ(requestCount("transport/express"), 0);
}

TEST_F(EscortsTest, EventRewardsFromARaidAreCredited) {
  open(Escorts);
  const double had = PlayerInfoModel().getMoney();
  server.once("match/match", {.val = {{"settlement", {{"exchangeReward", {{"m", 700}}}}}}});
  tap("skyRect/1");
  tap("robberyBtn");
  EXPECT_EQ(PlayerInfoModel().getMoney(), had + 700);
}

TEST_F(EscortsTest, APlayerWithNoRaidsLeftCanViewButNotRaidATour) {
  server.on("transport/express", {.val = {{"express", {{"pid", "x"}}}}});
  open(RaidTarget, "x", false);
  tap("robberyBtn");
  EXPECT_EQ(c.toast(), "You have no raids left today.") << c.tree();
}

TEST_F(EscortsTest, AWonRaidPaysItsExtraRewardEvenIfNothingIsLeftToTake) {
  open(Escorts);
  const double had = money();
  tap("skyRect/1");
  const Value settlement = {{"match", Value::list({{{"robberyScore", 1}, {"opponentScore", 0}}})},
                            {"express", Value::record()},
                            {"robberyReward", {{"baseReward", {{"contents", {{"m", 0}}}}}}},
                            {"reward", {{"m", 500}}}};
  server.once("match/match", {.val = {{"settlement", settlement}}});
  tap("robberyBtn");
  EXPECT_EQ(c.text("showResultTxt"), "You won, but there was nothing left to take.") << c.tree();
  EXPECT_EQ(PlayerInfoModel().getMoney(), had + 500);
}

TEST_F(EscortsTest, GuardingATourIsRewardedOnlyOnce) {
  open(Escorts);
  const double had = money();
  tap("inviteRecordBtn");
  tap("requests/0/acceptBtn");
  EXPECT_EQ(c.toast(), "You are now guarding this tour.");
  EXPECT_FALSE(c.has("requests/0/acceptBtn")) << "an accepted request must disappear";
  tap("closeBtn");
  tap("matchRecordBtn");
  tap("protect");
  tap("protectScrollView/0/receiveBtn");
  EXPECT_EQ(money(), had + 100'000);
  c.back();
  waitUntilIdle();
  EXPECT_EQ(c.text("protectScrollView/0/receiveText"), "Received");
  tap("protectScrollView/0/receiveBtn");
  EXPECT_EQ(requestCount("transport/guardReceive"), 1);
}

TEST(Raid, ListsTheMatchAgainstTheGuardBeforeTheOneAgainstTheOwner) {
  const auto against = [](const char* pid) -> Value { return {{"opponentId", pid}, {"robberyScore", 1}}; };
  for (const Value& matches : {Value::list({against("owner"), against("guard")}),
                               Value::list({against("guard"), against("owner")})}) {
    const std::vector<Value> played = Raid{{{"match", matches}}}.matches({{"pid", "owner"}});
    ASSERT_EQ(played.size(), 2U);
    EXPECT_EQ(played[1]["opponentId"], "owner");
  }
}

TEST(Tours, TheNextSponsorAppearsOnlyAfterAllTourRewardsAreCollected) {
  const Value paid = {{"sponsorId", 1}, {"status", 4}, {"receiveGift", true}},
              waits = {{"sponsorId", 2}, {"status", 4}}, underway = {{"sponsorId", 3}, {"status", 3}};
  const Tours allTours{{{"transport",
                         {{"preSponsor", {{"sponsorId", 5}}},
                          {"status", 1},
                          {"express", Value::list({paid, waits, underway})}}}}};
  const auto shown = [&] {
    std::string sponsors;
    for (const Tour& tour : allTours.ownToursAndOffer()) sponsors += tour.sponsorLevel().text();
    return sponsors;
  };
  EXPECT_EQ(shown(), "321");
  waits.set("receiveGift", true);
  EXPECT_EQ(shown(), "5312");
}

// Some servers keep a signed sponsor in the place of the offer. The state is in his record or beside it.
TEST_F(EscortsTest, ASignedSponsorCannotBeReplaced) {
  const Value sponsor = {{"sponsorId", 4}, {"remainTime", 60}};
  const Value transport = {{"preSponsor", sponsor}, {"cs_times", 3}};
  const auto openWith = [&](int state, const Value& reply) {
    reply.set("status", state);
    server.on("transport/index", {.val = {{"transport", transport}}});
    open(Escorts);
    reply.take("status");
  };
  for (const Value& reply : {sponsor, transport})
    for (const int state : {Tour::Signed, Tour::Underway, Tour::Over}) {
      openWith(state, reply);
      EXPECT_EQ(c.isVisible("s1/focus"), state != Tour::Signed)
          << "a started tour resets the list of sponsors";
      for (const char* button : {"bestBtn", "bargainBtn"}) {
        tap(button);
        EXPECT_EQ(c.text("content"), trans("transport_being_tip")) << button << state;
        dialogs().closeScreenDialogs();
      }
    }
  EXPECT_EQ(requestCount("transport/changeMaxSponsor") + requestCount("transport/changeRandSponsor"), 0);

  openWith(Tour::Underway, transport);
  EXPECT_EQ(c.text(page("receiveTimeTxt")), "Arrives in 01:00");
  wait(61);
  EXPECT_EQ(requestCount("transport/over"), 1);
}

TEST(Tours, AnEmptyRecordMeansNoGuardOrSpecialReward) {
  const Value none = Value::record(), tour = {{"status", 2}, {"guardPlayer", none}, {"specialReward", none}};
  const Tours allTours{{{"transport", {{"preSponsor", none}, {"express", Value::list({tour})}}}}};
  EXPECT_EQ(allTours.sponsorLevel(), 1) << "the list of sponsors always marks a level";
  ASSERT_EQ(allTours.ownToursAndOffer().size(), 1U);
  EXPECT_TRUE(allTours.ownToursAndOffer()[0].guard().isAbsent());
  EXPECT_TRUE(allTours.ownToursAndOffer()[0].pay().special().isAbsent());
}

TEST_F(EscortsTest, ATourWithoutAnEndTimeShowsNoCountdown) {
  server.on("transport/index",
            {.val = {{"transport", {{"express", Value::list({{{"sponsorId", 1}, {"status", 3}}})}}}}});
  open(Escorts);
  EXPECT_FALSE(c.isVisible(page("receiveTimeTxt"))) << c.tree();
}

// The reply says that no free bargains are left. The button shows the price, and the next bargain asks for it.
TEST_F(EscortsTest, TheServerDecidesHowOftenBargainingIsFree) {
  const Value sponsor = {{"sponsorId", 2}, {"baseReward", {{"contents", {{"m", 600'000}}}}}};
  open(Escorts);
  server.once("transport/changeRandSponsor",
              {.val = {{"contents", {{"preSponsor", sponsor}}}, {"cs_times", 0}}});
  tap("bargainBtn");
  tap("button2");
  EXPECT_TRUE(c.isVisible("bargainPriceTxt")) << c.text("bargainFreeTimeTxt");
  tap("bargainBtn");
  EXPECT_EQ(requestCount("transport/changeRandSponsor"), 1) << "the player hasn't confirmed the price";
}

// Some servers send a list as a record with numbers as keys.
Value byNumbers(const Value& one, const Value& two) { return Value::record({{"1", one}, {"2", two}}); }

TEST_F(EscortsTest, ATourListsItsEarlierRaidsAndTheirLoot) {
  const Value past = byNumbers({{"win", false}, {"name", "Ann"}}, {{"win", false}, {"name", "Bea"}}),
              reward = {{"contents", {{"d", 9}}}};
  server.on("transport/express", {.val = {{"express",
                                           {{"pid", "x"},
                                            {"matchData", past},
                                            {"specialReward", reward},
                                            {"robberySpecialRewardCount", 4}}}}});
  open(RaidTarget, "x", true);
  EXPECT_TRUE(c.isVisible("resultScroll/1")) << c.tree();
  EXPECT_EQ(c.text("special/count"), "9 (4 stolen)");
}

TEST_F(EscortsTest, RaidMatchesAreReadEvenIfSentAsARecordInsteadOfAList) {
  const auto match = [](const char* opponent) -> Value {
    return {{"robberyScore", 1}, {"opponentScore", 0}, {"opponentId", opponent}};
  };
  const Raid raid{{{"match", byNumbers(match("owner"), match("guard"))}}};
  EXPECT_EQ(raid.matches({{"pid", "owner"}}).size(), 2U);
}

TEST_F(EscortsTest, TheScreenShowsZeroRaidsLeftAfterAnEmptyReply) {
  server.on("transport/index", {});
  open(Escorts);
  EXPECT_EQ(c.text("challengeTimeTxt"), "Raids left: 0");
}

TEST_F(EscortsTest, ACollectedRewardCannotBeCollectedAgain) {
  const int over = Tour::Over;
  for (const bool isPaid : {true, false}) {
    const Value tour = {{"sponsorId", 1}, {"status", over}, {"receiveGift", isPaid}};
    server.on("transport/index", {.val = {{"transport", {{"express", Value::list({tour})}}}}});
    open(Escorts);
    tap(page("receiveBtn"));
    EXPECT_EQ(requestCount("transport/receive"), !isPaid);
  }
}

TEST_F(EscortsTest, TheRulesListTheBestSponsorFirst) {
  open(Rules);
  tap("menuGroup/sponsor");
  EXPECT_EQ(c.text("sponsorContent/0/name1Txt"), "Long Mile Tours") << c.tree();
}

}  // namespace
}  // namespace club::escorts
