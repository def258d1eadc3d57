#include <algorithm>
#include <set>

#include "core/Tables.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/account/PlayerInfoModel.h"
#include "game/card/CardStrength.h"
#include "game/pay/RealMoney.h"
#include "libs/Durations.h"
#include "support/Asked.h"
#include "support/ClubTest.h"
#include "trial/SampleCard.h"

namespace club {
namespace {

struct MarketTest : ClubTest {
  MarketTest() {
    club.info.set("m", 5'000'000);
    logInAgain();
  }
  Value first = tables()["InitTransfer"][0];
  double price = salePriceOf(makeCardRecord(0, first.text(), {}));

  size_t copies(const Value& cid) const {
    size_t all = 0;
    for (const Value& card : club.player["cards"].items()) all += card["cid"] == cid;
    return all;
  }
  void refresh() {
    tap("btnRefresh");
    if (c.hasText("for a letter")) tap("button2");
  }
};

TEST_F(MarketTest, ASigningIsPaidForOnlyOnceDespiteALostReply) {
  const size_t had = copies(first);
  open(TransferMarket);
  EXPECT_EQ(c.text("players/0/name"), CardModel::fromCatalogue(first).getName()) << c.tree();
  EXPECT_EQ(c.text("players/6/extraLockDecs"), "Unlocks at VIP 2");
  tap("players/0/btnBuy");
  tap("button1");  // cancels
  EXPECT_EQ(requestCount("transfer/sign"), 0);
  server.once("transfer/sign", {.fault = ConnectionFault::ReplyLost});
  tap("players/0/btnBuy");
  tap("button2");
  tap("button1");  // sends the request again
  EXPECT_EQ(money(), 5'000'000 - price);
  EXPECT_EQ(copies(first), had + 1);
  const Value bought = PlayerCardsMapModel().getSameCardList(first);
  ASSERT_GT(bought.size(), 0);
  EXPECT_EQ(getValue(CardModel::owned(bought[bought.size() - 1])), price)
      << "selling the card again brings no profit";
  c.back();
  waitUntilIdle();
  EXPECT_TRUE(c.isVisible("players/0/signText"));
  EXPECT_FALSE(c.isVisible("players/1/signText"));
  EXPECT_FALSE(c.isVisible("players/0/btnBuy"));
}

TEST_F(MarketTest, ACountdownAppearsAfterAFreeRefreshIsUsed) {
  for (const int left : {3, 2, 0}) {
    server.on("transfer/info",
              {.val = {{"info", {{"cnt", left}, {"recoverTime", 90}, {"cards", Value::list()}}}}});
    open(TransferMarket);
    EXPECT_EQ(c.isVisible("paidRefreshTimesText"), left < 3) << left;
    EXPECT_EQ(c.isVisible("freeRefreshText"), left > 0) << left;
    EXPECT_FALSE(c.isVisible("players/0/maskExLocked")) << "an empty slot isn't an extra slot";
  }
}

TEST_F(MarketTest, ABriefServerErrorDoesNotPreventAFreeRefresh) {
  const auto tell = [this](int left) {
    server.on("transfer/info", {.val = {{"info", {{"cnt", left}, {"recoverTime", 60}}}}});
  };
  tell(0);
  open(TransferMarket);
  EXPECT_FALSE(c.isVisible("freeRefreshText"));
  tell(1);
  server.once("transfer/info", {.val = "busy", .code = 9});
  c.seconds(75);
  EXPECT_TRUE(c.isVisible("freeRefreshText")) << c.tree();
}

// The server's clock may be slightly behind.
TEST_F(MarketTest, TheClientChecksForAFreeRefreshAtMostOnceEveryFiveSeconds) {
  server.on("transfer/info", {.val = {{"info", {{"cnt", 0}, {"recoverTime", 0.01}}}}});
  open(TransferMarket);
  const int before = requestCount("transfer/info");
  c.seconds(4);
  EXPECT_EQ(requestCount("transfer/info"), before);
  c.seconds(2);
  EXPECT_EQ(requestCount("transfer/info"), before + 1);
}

TEST_F(MarketTest, SigningAFootballerRequiresEnoughMoney) {
  club.info.set("m", price - 1);
  logInAgain();
  open(TransferMarket);
  tap("players/0/btnBuy");
  EXPECT_EQ(requestCount("transfer/sign"), 0);
  EXPECT_EQ(c.text("content"), "You don't have enough money. Get more in the store?") << c.tree();
}

// The server sells by index.
TEST_F(MarketTest, ConfirmingAnOfferThatHasChangedBuysNothing) {
  const Value other = {{"cid", tables()["InitTransfer"][1]}, {"price", price}},
              dearer = {{"cid", first}, {"price", price + 1}};
  for (const Value& now : {other, dearer}) {
    open(TransferMarket);
    tap("players/0/btnBuy");
    server.once("transfer/info", {.val = {{"info", {{"cnt", 3}, {"cards", Value::list({now})}}}}});
    tap("button2");
    EXPECT_EQ(c.toast(), "This player is no longer on offer.");
    EXPECT_EQ(c.text("players/0/name"), CardModel::fromCatalogue(now["cid"]).getName());
    c.seconds(5);
  }
  EXPECT_EQ(requestCount("transfer/sign"), 0);
}

TEST_F(MarketTest, ThePlayerCanSignAFootballerWithExactlyEnoughMoney) {
  club.info.set("m", price);
  logInAgain();
  open(TransferMarket);
  tap("players/0/btnBuy");
  tap("button2");
  EXPECT_EQ(money(), 0) << c.tree();
  EXPECT_EQ(copies(first), 1);
}

TEST_F(MarketTest, TheGameWarnsBeforeARefreshRemovesAFootballerNeededForALetter) {
  Value wanted;
  for (const auto& [cid, letters] : tables()["LetterCards"].entries())
    if (copies(cid) == 0) wanted = cid;
  for (const bool isForStory : {false, true}) {
    const Value offer = {{"cid", isForStory ? wanted : first}, {"price", 1}, {"activityLetter", "1"}};
    server.on("transfer/info", {.val = {{"info", {{"cnt", 3}, {"cards", Value::list({offer})}}}}});
    open(TransferMarket);
    EXPECT_TRUE(c.isVisible("players/0/cardIDTxt"));
    tap("btnRefresh");
    EXPECT_EQ(requestCount("transfer/refresh"), 1) << "only the story's letters count";
  }
  tap("button2");
  EXPECT_EQ(requestCount("transfer/refresh"), 2);
}

TEST_F(MarketTest, AHigherVipLevelUnlocksMarketSlotsWithoutReplacingOffers) {
  open(TransferMarket);
  refresh();
  const std::string offered = c.text("players/0/name");
  const int before = requestCount("transfer/info");
  club.info.set("vip", {{"lvl", 10}});
  sendSafely(Charge_Success);
  waitUntilIdle();
  EXPECT_EQ(requestCount("transfer/info"), before + 1);
  EXPECT_EQ(c.text("players/0/name"), offered) << "earlier offers stay";
  EXPECT_FALSE(c.isVisible("players/6/maskExLocked")) << c.tree();
}

TEST_F(MarketTest, NewMarketSlotsDoNotRepeatFootballersAlreadyOffered) {
  const Value chance = club.modeState("chance", {{"drawn", 0}}).clone();
  ask(server, "transfer/refresh");
  club.modeState("chance").set("drawn", chance["drawn"]);  // repeats the same random numbers
  club.info.set("vip", {{"lvl", 10}});
  std::set<std::string> offered;
  for (const Value& offer : ask(server, "transfer/info").val["info"]["cards"].items())
    offered.insert(offer["cid"].text());
  EXPECT_EQ(offered.size(), 15u);
}

TEST_F(MarketTest, SomeOfTheFirstOffersReturnWithEachFreeRefresh) {
  for (int refresh = 0; refresh < 3; ++refresh) {
    const Value offers = ask(server, "transfer/refresh").val["info"]["cards"];
    EXPECT_GE(std::ranges::count_if(offers.elements(),
                                    [](const Value& offer) {
                                      return tables()["InitTransfer"].hasElement(offer["cid"].text());
                                    }),
              2);
  }
}

TEST_F(MarketTest, ThreeRefreshesAreFreeAndLaterOnesCostDiamonds) {
  club.info.set("vip", {{"lvl", 2}});
  logInAgain();
  const double diamonds = club.info["d"].num();
  open(TransferMarket);
  for (int i = 0; i < 3; ++i) refresh();
  EXPECT_EQ(requestCount("transfer/refresh"), 3);
  EXPECT_EQ(c.text("freeRefreshTimesText"), "Free refreshes left: 0/3");
  EXPECT_THAT(c.text("paidRefreshTimesText"), testing::MatchesRegex("Next free refresh in 0(4:00|3:59):.*"));
  EXPECT_TRUE(c.isVisible("players/6/name")) << "the VIP level unlocks one more";
  for (int i = 0; i < 2; ++i) {
    EXPECT_TRUE(c.isVisible("refreshDiamondValue"));
    refresh();
    tap("button2");
  }
  EXPECT_FALSE(c.isVisible("refreshDiamondValue")) << "no refresh is left";
  EXPECT_EQ(club.info["d"].num(), diamonds - 40);
  EXPECT_EQ(PlayerInfoModel().getDiamond(), diamonds - 40);
  refresh();
  EXPECT_EQ(c.text("content"),
            "You have no refreshes left. Wait for the next free one, or raise your VIP level to buy more. "
            "View the VIP levels?");
  tap("button1");

  c.host().runFrame(4 * secondsPerHour);
  waitUntilIdle();
  EXPECT_EQ(c.text("freeRefreshTimesText"), "Free refreshes left: 1/3");
}

TEST_F(MarketTest, PaidRefreshesRequireEnoughDiamonds) {
  club.info.set("vip", {{"lvl", 2}});
  logInAgain();
  open(TransferMarket);
  for (int i = 0; i < 3; ++i) refresh();
  club.info.set("d", 19);
  logInAgain();
  refresh();
  tap("button2");
  EXPECT_EQ(requestCount("transfer/refresh"), 3);
  EXPECT_EQ(c.text("content"), "You don't have enough diamonds. Buy more now?") << c.tree();
}

}  // namespace
}  // namespace club
