#include "features/explore/Explore.h"
#include "features/wheel/Coupons.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "support/ClubTest.h"

namespace club::wheel {
namespace {

struct WheelTest : ClubTest {
  Value state(const char* of) const { return club.remembered(of); }
};

TEST_F(WheelTest, EveryTurnBringsItsPrizeEvenIfHeLeaves) {
  open(Activities, "LuckWheel");
  const double money = club.info["m"].num();
  c.tapNow("btnStartWheel");
  c.seconds(0.5);
  change(Home);
  settle();
  EXPECT_EQ(state("wheel")["turned"], 1);
  EXPECT_EQ(PlayerInfoModel().getMoney(), club.info["m"].num());
  EXPECT_EQ(PlayerInfoModel().getDiamond(), club.info["d"].num());
  EXPECT_GE(club.info["m"].num(), money);

  open(Activities, "LuckWheel");
  for (int turn = 2; turn <= 5; ++turn) {
    tap("btnStartWheel");
    c.seconds(8);
    c.back();
    settle();
  }
  EXPECT_EQ(c.text("txtRestTimes"), "Turns left: 0") << c.tree();
  tap("btnStartWheel");
  EXPECT_EQ(asked("luckWheel/dial"), 5);
}

TEST_F(WheelTest, ACouponMakesAPlayerCheaper) {
  club.info.set("d", 3'000);
  logInAgain();
  open(Activities, "LuckWheel");
  tap("btnDiscountStore");
  EXPECT_EQ(c.text("s7Text"), "1") << c.tree();
  const double had = diamonds();
  const size_t cards = club.player["cards"].size();
  server.once("luckWheel/buy", {.fault = Fault::Lost});
  tap("contentParent/2/btnBuyTop");
  tap("btnBuy");
  tap("button1");  // once more
  EXPECT_EQ(diamonds(), had - 1260);
  EXPECT_EQ(club.player["cards"].size(), cards + 1);
  c.back();
  settle();
  EXPECT_EQ(c.text("s7Text"), "0");
  tap("btnRefresh");
  tap("button2");
  EXPECT_EQ(diamonds(), had - 1360);
}

TEST_F(WheelTest, DrawsOpenChestsThatPayOnce) {
  open(Activities, "TimeLimitSnatch");
  const double had = diamonds();
  tap("btnMoreIndiana");
  tap("button2");
  c.seconds(20);
  EXPECT_EQ(asked("snatch/gacha"), 1);
  c.back();
  settle();
  EXPECT_NE(diamonds(), had);
  EXPECT_EQ(c.text("openCount"), "5") << c.tree();
  const double before = diamonds();
  tap("pointScroll/0/enableObj");
  EXPECT_EQ(diamonds(), before + 20);
  c.back();
  settle();
  tap("pointScroll/0/getObj");
  EXPECT_TRUE(c.shown("scrollView/0/claim/finishIcon")) << c.tree();
}

TEST_F(WheelTest, ExploringRanksWhoHasEnoughPoints) {
  open(Activities, "TimeLimitVisit");
  EXPECT_TRUE(c.shown("freeMark")) << c.tree();
  const double had = diamonds();
  tap("btnOne");
  EXPECT_EQ(c.text("ownPoints"), "Points: 10");
  EXPECT_GE(diamonds(), had) << "the first one is free";
  EXPECT_EQ(c.text("ownRank"), "Not ranked");
  c.back();
  settle();
  EXPECT_FALSE(c.shown("freeMark"));
  tap("btnTen");
  EXPECT_EQ(asked("visit/gacha"), 2);
  c.back();
  settle();
  EXPECT_EQ(c.text("ownPoints"), "Points: 110");
  const double before = diamonds();
  tap("pointScroll/1/enableObj");
  EXPECT_EQ(diamonds(), before + 40) << "so many points open the second chest, too";
}

TEST_F(WheelTest, TheRankingTellsWhichChestsAreEarned) {
  open(Activities, "TimeLimitVisit");
  EXPECT_FALSE(c.shown("pointScroll/0/enableObj")) << c.tree();
  state("TimeLimitVisit").set("points", 50);  // from another device
  tap("btnRefresh");
  EXPECT_TRUE(c.shown("pointScroll/0/enableObj")) << c.tree();
  EXPECT_FALSE(c.shown("pointScroll/1/enableObj"));
}

// Who has too few points for his place leaves it empty, and nobody moves up.
TEST(Expedition, KeepsPlacesForThoseWhoEarnThem) {
  const auto band = [](int first, int last, int points) -> Value {
    return {{"topLimit", first}, {"downLimit", last}, {"visitThreshold", points}};
  };
  const explore::Expedition road{{{"rankReward", Value::list({band(2, 50, 10), band(1, 1, 100)})}}};
  const auto row = [](const char* name, int points) -> Value {
    return {{"name", name}, {"visitPoint", points}};
  };
  const std::vector<Value> board = road.board({{"rankInfo", Value::list({row("Ann", 90), row("Ben", 50)})}});
  ASSERT_EQ(board.size(), 50);
  EXPECT_FALSE(board[0].has("name"));
  EXPECT_EQ(board[0]["visitPoint"], 100);
  EXPECT_EQ(board[1]["name"], "Ben");
  EXPECT_EQ(board[2]["visitPoint"], 10);
}

}  // namespace
}  // namespace club::wheel
