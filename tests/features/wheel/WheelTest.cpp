#include <set>

#include "features/wheel/LuckyWheel.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/account/PlayerInfoModel.h"
#include "support/ClubTest.h"

namespace club::wheel {
namespace {

struct WheelTest : ClubTest {
  Value state(const char* of) const { return club.modeState(of); }
};

TEST_F(WheelTest, APrizeIsGrantedEvenIfTheScreenHasClosed) {
  open(Activities, "LuckWheel");
  const double money = club.info["m"].num();
  c.tapNow("btnStartWheel");
  c.seconds(0.5);
  change(Home);
  waitUntilIdle();
  EXPECT_EQ(state("wheel")["turned"], 1);
  EXPECT_EQ(PlayerInfoModel().getMoney(), club.info["m"].num());
  EXPECT_EQ(PlayerInfoModel().getDiamond(), club.info["d"].num());
  EXPECT_GE(club.info["m"].num(), money);

  open(Activities, "LuckWheel");
  for (int turn = 2; turn <= 5; ++turn) {
    tap("btnStartWheel");
    c.seconds(8);
    c.back();
    waitUntilIdle();
  }
  EXPECT_EQ(c.text("txtRestTimes"), "Spins left: 0") << c.tree();
  tap("btnStartWheel");
  EXPECT_EQ(requestCount("luckWheel/dial"), 5);

  club.info["vip"].set("lvl", 2);  // a higher VIP level gives more turns, as the dialog says
  open(Activities, "LuckWheel");
  EXPECT_EQ(c.text("txtRestTimes"), "Spins left: 2");
}

TEST_F(WheelTest, ThePlayerCanDrawWithExactlyEnoughDiamondsButNotWithFewer) {
  open(Activities, "TimeLimitSnatch");
  const int price = std::stoi(c.text("oneBuyCost").substr(1));
  for (const int has : {price - 1, price}) {
    club.info.set("d", has);
    logInAgain();
    tap("btnOneIndiana");
    if (c.has("button2")) tap("button2");
    EXPECT_EQ(requestCount("snatch/gacha"), has == price) << has;
  }
}

TEST_F(WheelTest, ACouponLowersThePriceOnlyOnce) {
  club.info.set("d", 3'000);
  logInAgain();
  open(Activities, "LuckWheel");
  tap("btnDiscountStore");
  EXPECT_EQ(c.text("s7Text"), "1") << c.tree();
  const double had = diamonds();
  const size_t cards = club.player["cards"].size();
  server.once("luckWheel/buy", {.fault = ConnectionFault::ReplyLost});
  tap("contentParent/2/btnBuyTop");
  tap("btnBuy");
  tap("button1");  // sends the request again
  EXPECT_EQ(diamonds(), had - 1260);
  EXPECT_EQ(club.player["cards"].size(), cards + 1);
  c.back();
  waitUntilIdle();
  EXPECT_EQ(c.text("s7Text"), "0");
  tap("contentParent/2/btnBuyTop");
  EXPECT_FALSE(c.has("btnBuy")) << "the player has no other coupon";
  const std::string renewals = c.text("txtRestTimes");
  tap("btnRefresh");
  tap("button2");
  EXPECT_NE(c.text("txtRestTimes"), renewals) << "one refresh fewer is left";
  EXPECT_EQ(diamonds(), had - 1360);
}

TEST_F(WheelTest, APurchaseCompletesEvenIfTheEventHasEnded) {
  club.info.set("d", 3'000);
  logInAgain();
  open(Activities, "LuckWheel");
  tap("btnDiscountStore");
  tap("contentParent/2/btnBuyTop");
  activities::replaceActivities(Value::list());
  tap("btnBuy");
  EXPECT_EQ(PlayerCardsMapModel().getCardList().size(), club.player["cards"].size());
  EXPECT_EQ(diamonds(), 3'000 - 1260);
}

TEST_F(WheelTest, EachRewardChestCanBeOpenedOnlyOnce) {
  open(Activities, "TimeLimitSnatch");
  const double had = diamonds();
  tap("btnMoreIndiana");
  tap("button2");
  c.seconds(20);
  EXPECT_EQ(requestCount("snatch/gacha"), 1);
  c.back();
  waitUntilIdle();
  EXPECT_NE(diamonds(), had);
  EXPECT_EQ(c.text("openCount"), "5") << c.tree();
  const double before = diamonds();
  tap("pointScroll/0/enableObj");
  EXPECT_EQ(diamonds(), before + 20);
  c.back();
  waitUntilIdle();
  EXPECT_FALSE(c.isVisible("pointScroll/1/getObj")) << "the others stay closed";
  tap("pointScroll/0/getObj");
  EXPECT_TRUE(c.isVisible("scrollView/0/claim/finishIcon")) << c.tree();
  c.back();
  waitUntilIdle();
  tap("btnOneIndiana");
  tap("button2");
  c.seconds(20);
  c.back();
  waitUntilIdle();
  EXPECT_EQ(c.text("openCount"), "6");
  EXPECT_TRUE(c.isVisible("pointScroll/0/getObj")) << "the chest must stay open";
}

TEST_F(WheelTest, ASpinningWheelCannotBeSpunAgain) {
  open(Activities, "LuckWheel");
  tap("btnStartWheel");
  tap("btnStartWheel");
  EXPECT_EQ(requestCount("luckWheel/dial"), 1);
}

TEST_F(WheelTest, ATouchWhileTheWheelStopsDoesNotSpinItAgain) {
  constexpr int framesOnPrize = 32;
  open(Activities, "LuckWheel");
  for (int spin = 1; spin <= 4; ++spin) {
    server.once("luckWheel/dial", {.val = {{"wheelIndex", 3}, {"restTimes", 5}, {"contents", {{"m", 5}}}}});
    tap("btnStartWheel");
    const auto& light = static_cast<Animator&>(*c.find("w3/animator"));
    while (light.currentClipName() != "LuckWheelShiningAnimation") c.frames();
    c.frames(framesOnPrize - 4 + spin);
    c.tapNow("btnStartWheel");
    c.seconds(1);
    ASSERT_EQ(requestCount("luckWheel/dial"), spin);
    c.back();
    waitUntilIdle();
  }
}

TEST_F(WheelTest, NoSecondDrawStartsDuringTheAnimation) {
  open(Activities, "TimeLimitSnatch");
  tap("btnOneIndiana");
  c.tapNow("button2");
  c.seconds(0.5);
  c.tapNow("btnOneIndiana");
  EXPECT_FALSE(c.has("MessageBox"));
  EXPECT_EQ(requestCount("snatch/gacha"), 1);
}

TEST_F(WheelTest, AReplyWithoutABalanceLeavesTheDiamondsUnchanged) {
  open(Activities, "LuckWheel");
  tap("btnDiscountStore");
  const double had = diamonds();
  server.once("luckWheel/refresh", {.val = {{"restRefreshTimes", 0}}});
  tap("btnRefresh");
  tap("button2");
  EXPECT_EQ(PlayerInfoModel().getDiamond(), had);
  tap("btnRefresh");
  EXPECT_FALSE(c.has("MessageBox")) << "no refreshes are left";
}

TEST_F(WheelTest, TheLightStopsOnThePrizeWon) {
  open(Activities, "LuckWheel");
  server.once("luckWheel/dial", {.val = {{"wheelIndex", 3}, {"restTimes", 0}, {"contents", {{"m", 5}}}}});
  tap("btnStartWheel");
  std::set<int> lit;
  for (int frame = 0; frame < 1000 && !c.has("rewardBox"); ++frame) {
    c.frames();
    for (int slot = 1; slot <= 12; ++slot) {
      const auto light = c.find("w" + std::to_string(slot) + "/animator");
      if (static_cast<Animator&>(*light).currentClipName() == "LuckWheelShiningAnimation") lit.insert(slot);
    }
  }
  EXPECT_EQ(lit, std::set{3});
}

}  // namespace
}  // namespace club::wheel
