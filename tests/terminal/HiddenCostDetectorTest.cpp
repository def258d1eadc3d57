#include "bots/HiddenCostDetector.h"
#include "game/Screens.h"
#include "game/pay/Currency.h"
#include "game/pay/Price.h"
#include "libs/Durations.h"
#include "support/ClubTest.h"
#include "tessel/Popups.h"

namespace club::terminal {

using namespace bots;

namespace {

using HiddenCostDetectorTest = ClubTest;

// Finishing a building at once costs a diamond for each minute that is left. A minute may end before the
// request arrives.
TEST_F(HiddenCostDetectorTest, PayingLessThanTheDisplayedPriceIsAccepted) {
  open(Grounds);
  for (const char* button : {"Stadium", "Audience", "btnLevelUp", "btnComplete"}) tap(button);
  const Value work = club.modeState("grounds")["raising"];
  while (std::fmod(work["ends"].num() - server.now(), secondsPerMinute) > 0.02) c.frames();
  HiddenCostDetector prices(club.state);
  prices.recordBeforeTouch();
  const double had = diamonds();
  c.tapNow("button2");
  c.seconds(1);
  EXPECT_LT(diamonds(), had) << c.tree();
  EXPECT_EQ(prices.takeHiddenCharges(), "");
}

TEST_F(HiddenCostDetectorTest, AChatMessageThatCostsDiamondsShowsItsPrice) {
  today(club, "chat").set("messages", 100);  // today's free messages are used up
  open(Home);
  go(Chat, 1);
  c.seconds(1);
  c.type("inputField", "Hello");
  tap("sendBtn");
  HiddenCostDetector prices(club.state);
  prices.recordBeforeTouch();
  const double had = diamonds();
  tap("button2");
  EXPECT_LT(diamonds(), had) << c.tree();
  EXPECT_EQ(prices.takeHiddenCharges(), "");
}

// A text of the tutorial appears after the player has read the price and before he pays.
TEST_F(HiddenCostDetectorTest, APriceShownBeforeATutorialMessageStillCountsAsAnnounced) {
  open(Ladder);
  for (const char* button : {"btnShop", "btnRefresh"}) tap(button);
  HiddenCostDetector prices(club.state, 1);
  prices.recordBeforeTouch();
  const auto talk = make<Node>();
  talk->objectName = "Guide";
  talk->canvas = std::make_unique<Canvas>(
      Canvas{.mode = Canvas::Mode::Overlay, .order = 9000, .blocksTouchesBelow = true});
  stage().root().add(talk);
  prices.recordBeforeTouch();
  talk->destroy();
  c.frames();
  tap("btnRenew");
  EXPECT_EQ(requestCount("ladder/storeRefresh"), 1) << c.tree();
  EXPECT_EQ(prices.takeHiddenCharges(), "");
}

// If the player has already bet on this match, only the heading "bets of 1,000K each" shows the price.
TEST_F(HiddenCostDetectorTest, APriceInAHeadingCountsAsAnnounced) {
  club.info.set("m", 50'000'000);
  logInAgain();
  open(Activities, "QuizLottery");
  for (const char* button : {"lobbyBoard/0/winButton", "plusBtn", "btnConfirm", "lobbyBoard/0/winButton"})
    tap(button);
  tap("plusBtn");
  server.once("lottery/stake", {.fault = ConnectionFault::ReplyLost});
  HiddenCostDetector prices(club.state);
  prices.recordBeforeTouch();
  const double had = money();
  tap("btnConfirm");
  prices.recordBeforeTouch();
  tap("button1");  // retries the request
  EXPECT_LT(money(), had);
  EXPECT_EQ(prices.takeHiddenCharges(), "");
}

TEST_F(HiddenCostDetectorTest, AChargeInTheWrongCurrencyIsReported) {
  open(Home);
  showToast("A refresh for 500 diamonds");
  c.frames();
  HiddenCostDetector prices(club.state);
  prices.recordBeforeTouch();
  setBalance("d", diamonds() - 500);
  EXPECT_EQ(prices.takeHiddenCharges(), "") << "the toast must be visible";
  setBalance("m", money() - 500);
  EXPECT_EQ(prices.takeHiddenCharges(), "500 money not announced\n");
}

TEST_F(HiddenCostDetectorTest, AButtonThatPaysMustKnowThePriceBesideIt) {
  struct Stall : View {
    Ui<Price> price{this, "price"};
    Ui<PricedButton> btnBuy{this, "btnBuy", *price};
    Ui<VmButton> btnDetails{this, "btnDetails"};
  };
  open(Ladder);
  const auto stall = c.open<Stall>();
  stall->canvas = std::make_unique<Canvas>(Canvas{.order = 99, .blocksTouchesBelow = true});
  stall->price->set(500);
  stall->btnBuy->onClick([] {});
  stall->btnDetails->onClick([] {});
  c.frames();
  HiddenCostDetector prices(club.state);
  const double had = diamonds();
  prices.recordBeforeTouch(&*stall->btnBuy);
  setBalance("d", had - 500);
  EXPECT_EQ(prices.takeHiddenCharges(), "");
  prices.recordBeforeTouch(&*stall->btnDetails);
  setBalance("d", had - 1000);
  EXPECT_EQ(prices.takeHiddenCharges(), "the button doesn't know its price (game/pay/Price.h)\n");
}

TEST_F(HiddenCostDetectorTest, ATextAboutDiamondsWithoutTheAmountDoesNotAnnounceIt) {
  open(Home);
  showToast("You need a coach, not diamonds");
  c.frames();
  HiddenCostDetector prices(club.state);
  prices.recordBeforeTouch();
  setBalance("d", diamonds() - 1);
  EXPECT_EQ(prices.takeHiddenCharges(), "1 diamonds not announced\n");
}

}  // namespace
}  // namespace club::terminal
