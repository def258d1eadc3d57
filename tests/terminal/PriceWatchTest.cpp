#include "bots/PriceWatch.h"
#include "game/Screens.h"
#include "libs/Durations.h"
#include "support/ClubTest.h"

namespace club::terminal {
namespace {

using PriceWatchTest = ClubTest;

// A building is finished at once for a diamond a minute, and the minute may end on the way to the server.
TEST_F(PriceWatchTest, APriceMayFallBetweenReadingAndPaying) {
  open(Grounds);
  for (const char* button : {"Stadium", "Audience", "btnLevelUp", "btnComplete"}) tap(button);
  const Value work = club.modeState("grounds")["raising"];
  while (std::fmod(work["ends"].num() - server.now(), secondsPerMinute) > 0.02) c.frames();
  PriceWatch prices;
  prices.beforeTouch();
  const double had = diamonds();
  c.tapNow("button2");
  c.seconds(1);
  EXPECT_LT(diamonds(), had) << c.tree();
  EXPECT_EQ(prices.unannouncedPrices(), "");
}

TEST_F(PriceWatchTest, APaidMessageShowsItsPrice) {
  club.modeState("today").set("messages", 100);  // all that are free
  open(Home);
  go(Chat, 1);
  c.seconds(1);
  c.type("inputField", "Hello");
  tap("sendBtn");
  PriceWatch prices;
  prices.beforeTouch();
  const double had = diamonds();
  tap("button2");
  EXPECT_LT(diamonds(), had) << c.tree();
  EXPECT_EQ(prices.unannouncedPrices(), "");
}

// He has read the price, and the tutorial has something to say before he touches it.
TEST_F(PriceWatchTest, APriceStaysAnnouncedAfterATutorialText) {
  open(Ladder);
  for (const char* button : {"btnShop", "btnRefresh"}) tap(button);
  PriceWatch prices(1);
  prices.beforeTouch();
  const auto talk = make<Node>();
  talk->name = "Guide";
  talk->canvas =
      std::make_unique<Canvas>(Canvas{.mode = Canvas::Mode::Overlay, .order = 9000, .coversScreen = true});
  stage().root().add(talk);
  prices.beforeTouch();
  talk->destroy();
  c.frames();
  tap("btnRenew");
  EXPECT_EQ(requestCount("ladder/storeRefresh"), 1) << c.tree();
  EXPECT_EQ(prices.unannouncedPrices(), "");
}

// Where he has bet before, only "units of 1,000K money" has the figure.
TEST_F(PriceWatchTest, AHeadingShowsThePriceOfABet) {
  club.info.set("m", 50'000'000);
  logInAgain();
  open(Activities, "QuizLottery");
  for (const char* button : {"lobbyBoard/0/winButton", "plusBtn", "btnConfirm", "lobbyBoard/0/winButton"})
    tap(button);
  tap("plusBtn");
  server.once("lottery/stake", {.fault = Fault::ReplyLost});
  PriceWatch prices;
  prices.beforeTouch();
  const double had = money();
  tap("btnConfirm");
  prices.beforeTouch();
  tap("button1");  // once more
  EXPECT_LT(money(), had);
  EXPECT_EQ(prices.unannouncedPrices(), "");
}

}  // namespace
}  // namespace club::terminal
