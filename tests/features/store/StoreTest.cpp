#include "core/TableConstants.h"
#include "core/Tables.h"
#include "features/draw/DrawKinds.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Stock.h"
#include "support/ClubTest.h"

namespace club::store {
namespace {

struct StoreTest : ClubTest {
  StoreTest() { club.info.set("d", 50'000), logInAgain(); }

  double diamonds() const {
    EXPECT_EQ(PlayerInfoModel().getDiamond(), club.info["d"].num()) << "what he sees is what he has";
    return club.info["d"].num();
  }
  size_t cards() const {
    EXPECT_EQ(PlayerCardsMapModel().getCardList().size(), club.player["cards"].size());
    return club.player["cards"].size();
  }
  double tickets(int id) const { return ItemsMapModel.getNum(id); }
  size_t copies(const Value& cid) const {
    return static_cast<size_t>(PlayerCardsMapModel().getSameCardNum(cid));
  }
  void leaveResult() {
    for (c.seconds(1); c.tree().find("CongratulationsPageView") != std::string::npos; c.seconds(1))
      c.tapNow("mask");
  }
};

// How an answer comes
enum class Way { Plain, Lost, ScreenClosed };

struct Paying : StoreTest, testing::WithParamInterface<Way> {
  bool isLeaving = false;  // as soon as the server is asked, and before it answers
  Paying() {
    server.beforeEach([this] {
      if (std::exchange(isLeaving, false)) scenes().change(Home.path);
    });
  }

  // Touches what buys, and lets the answer come in the test's way.
  void pay(const char* path, const char* button) {
    if (GetParam() == Way::Lost) server.once(path, {.fault = Fault::Lost});
    if (GetParam() != Way::ScreenClosed) {
      tap(button);
      if (GetParam() == Way::Lost) tap("button1");  // asks again
      return;
    }
    isLeaving = true;
    tap(button);
    EXPECT_FALSE(isLeaving) << path;
  }
};

TEST_P(Paying, WhatIsPaidForArrivesOnce) {
  double had = diamonds();
  size_t hadCards = cards();
  open(Shop, "gacha", "A1");
  tap("buyTen");
  pay("store/ten", "button2");
  EXPECT_EQ(diamonds(), had - 2000);
  EXPECT_EQ(cards(), hadCards + 10);

  had = diamonds(), hadCards = cards();
  scenes().change(Home.path);
  settle();
  open(Shop, "agent");
  const Value wanted = club.state["today"]["agent"]["m_cards"][1]["cid"];
  const size_t hadCopies = copies(wanted);
  tap("scrollView/1/btnBuy");
  pay("store/buyMystery", "button2");
  EXPECT_EQ(diamonds(), had - tables()["Card"][wanted]["mysteryPrice"].num());
  EXPECT_EQ(cards(), hadCards + 1);
  EXPECT_EQ(copies(wanted), hadCopies + 1);

  for (const char* cid : {"Maravel5", "Charbonnet5", "Durazneli5"}) club.card(cid);
  logInAgain();
  had = diamonds(), hadCards = cards();
  scenes().change(Home.path);
  settle();
  open(Shop, "agent");
  tap("exchange");
  const auto choose = [this](const char* place, const char* name) {
    tap(place);
    size_t i = 0;
    while (c.text("cards/" + std::to_string(i) + "/name") != name) ++i;
    tap("cards/" + std::to_string(i) + "/btnClick");
    tap("btnConfirm");
  };
  choose("btnTarget", "Maravel");
  choose("btnExchangePlayer1", "Charbonnet");
  choose("btnExchangePlayer2", "Durazneli");
  const size_t hadTarget = copies("Maravel5"), hadFirst = copies("Charbonnet5");
  pay("store/cardExchange", "btnExchange");
  EXPECT_EQ(diamonds(), had);
  EXPECT_EQ(cards(), hadCards - 1);
  EXPECT_EQ(copies("Maravel5"), hadTarget + 1);
  EXPECT_EQ(copies("Charbonnet5"), hadFirst - 1);
}
std::string nameOf(const testing::TestParamInfo<Way>& way) {
  constexpr const char* names[] = {"Plain", "AnswerLost", "ScreenClosed"};
  return names[static_cast<int>(way.param)];
}
INSTANTIATE_TEST_SUITE_P(Store, Paying, testing::Values(Way::Plain, Way::Lost, Way::ScreenClosed), nameOf);

// ---- Draws ----

TEST_F(StoreTest, ADrawIsFreeThenATicketPaysThenDiamonds) {
  const double had = diamonds();
  open(Shop, "gacha", "A1");
  EXPECT_TRUE(c.shown("buyOne/freeTxtGO")) << c.tree();
  size_t hadCards = cards();
  for (int draws = 1; draws <= 4; ++draws) {
    tap("buyOne");
    leaveResult();
    EXPECT_EQ(cards(), ++hadCards);
    EXPECT_EQ(tickets(CommonConstants::OneTicket), 4 - draws) << "the first one is free";
    EXPECT_FALSE(c.shown("buyOne/freeTxtGO"));
  }
  EXPECT_EQ(diamonds(), had);
  tap("buyOne");
  EXPECT_EQ(c.text("content"), "Recruit one player for 200 diamonds?");
  EXPECT_EQ(asked("store/one"), 4);
  tap("button2");
  EXPECT_EQ(diamonds(), had - 200);
  EXPECT_EQ(cards(), hadCards + 1);
}

// What the button says may be old: the price is asked for anew before anything is spent.
TEST_F(StoreTest, AFreeDrawThatIsOverCostsNothingUnasked) {
  club.player["item"].clear();
  logInAgain();
  const double had = diamonds();
  open(Shop, "gacha", "A1");
  server.once("store/one", {.val = {{"contents", {{"m", 1}}}}});
  tap("buyOne");
  leaveResult();
  club.state["today"].set("draw", true);
  draw::outdate();
  EXPECT_TRUE(c.shown("buyOne/freeTxtGO"));
  tap("buyOne");
  EXPECT_EQ(c.text("content"), "Recruit one player for 200 diamonds?") << c.tree();
  EXPECT_EQ(diamonds(), had);
}

TEST_F(StoreTest, WhoHasTooFewDiamondsIsLedToMore) {
  club.info.set("d", 1999);
  logInAgain();
  open(Shop, "gacha", "A1");
  tap("buyTen");
  tap("button2");
  EXPECT_EQ(c.text("content"), "You don't have enough diamonds. Get more now?");
  EXPECT_EQ(asked("store/ten"), 0);
}

TEST_F(StoreTest, ADrawInStepsOffersItsNextStepUntilItIsOver) {
  const double had = diamonds();
  open(Shop, "gacha", "B2");
  struct {
    const char *button, *question;
    double spent;
  } const steps[] = {{"buyOne", "Take the first step of this recruitment for 1500 diamonds?", 1500},
                     {"buyTen", "Take the second step of this recruitment for 1600 diamonds?", 3100},
                     {"buyOne", "Take the last step of this recruitment for 1200 diamonds?", 4300}};
  for (const auto& [button, question, spent] : steps) {
    EXPECT_NE(c.shown("buyOne"), c.shown("buyTen"));
    tap(button);
    EXPECT_EQ(c.text("content"), question);
    tap("button2");
    EXPECT_EQ(diamonds(), had - spent);
    leaveResult();
    if (c.tree().find("againBtn") != std::string::npos) tap("closeBtn");
  }
  EXPECT_TRUE(c.shown("finishedBtn")) << c.tree();
  EXPECT_FALSE(c.shown("buyOne") || c.shown("buyTen"));
}

TEST_F(StoreTest, FriendshipPointsPayForTipsOfFriends) {
  club.info.set("fp", 2100);
  logInAgain();
  const double had = diamonds();
  open(Shop, "gacha", "C1");
  EXPECT_EQ(c.text("buyTen/price"), "x 2000");
  EXPECT_EQ(c.text("friendPointValue"), "X 2100");
  tap("buyTen");
  EXPECT_EQ(asked("store/ten"), 1) << "nobody needs to be asked";
  EXPECT_EQ(PlayerInfoModel().getFriendshipPoint(), 100);
  EXPECT_EQ(PlayerInfoModel().getMoney(), club.info["m"].num());
  EXPECT_EQ(diamonds(), had);
  cards();
}

TEST_F(StoreTest, LesserCardsAreSoldOnTheSpot) {
  open(Shop, "gacha", "A1");
  tap("buyTen");
  tap("button2");
  c.seconds(5);
  const size_t had = cards();
  const double money = PlayerInfoModel().getMoney();
  tap("sellBtn");
  EXPECT_EQ(c.text("content"), "Choose the players to sell first.");
  tap("button2");
  tap("drawn10/btnClick");
  tap("drawn9/btnClick");
  tap("drawn9/btnClick");  // not him
  tap("sellBtn");
  tap("button2");
  EXPECT_EQ(cards(), had - 1);
  EXPECT_GT(PlayerInfoModel().getMoney(), money);
  EXPECT_EQ(PlayerInfoModel().getMoney(), club.info["m"].num());
  leaveResult();
  EXPECT_TRUE(c.shown("drawn10/sold")) << c.tree();
  tap("allBtn");
  EXPECT_FALSE(c.shown("drawn10/selected"));
  EXPECT_TRUE(c.shown("drawn9/selected"));
}

TEST_F(StoreTest, TenMoreTakeThePlaceOfTenOnceTheyArePaidFor) {
  const double had = diamonds();
  open(Shop, "gacha", "A1");
  tap("buyTen");
  tap("button2");
  c.seconds(5);
  tap("againBtn");
  tap("button1");  // not yet
  EXPECT_EQ(diamonds(), had - 2000);
  EXPECT_TRUE(c.shown("drawn1"));
  tap("againBtn");
  tap("button2");
  EXPECT_EQ(diamonds(), had - 4000);
  c.seconds(5);
  tap("closeBtn");
  EXPECT_TRUE(c.shown("buyTen")) << c.tree();
  EXPECT_EQ(c.tree().find("againBtn"), std::string::npos) << "only one was left";
}

// The screen of its own: it tells the price, and lets the player kick a ball at his luck.
TEST_F(StoreTest, WhatWasDrawnShowsOnceTheBallHasBeenKicked) {
  const double had = diamonds();
  open(Draws, "A1");
  EXPECT_EQ(c.text("buyTen/price"), "x 2000");
  for (const bool skips : {true, false}) {
    tap("buyTen");
    EXPECT_EQ(diamonds(), had - (skips ? 2000 : 4000)) << "the account has it before anything shows";
    EXPECT_EQ(c.tree().find("againBtn"), std::string::npos) << c.tree();
    if (skips) {
      tap("skipBtn");
    } else {
      c.seconds(9);
      c.drag("fingerTest", {100, 200});
      c.seconds(5);
    }
    EXPECT_TRUE(c.shown("againBtn")) << c.tree();
    c.seconds(5);
    tap("closeBtn");
  }
  cards();
}

TEST_F(StoreTest, TheOddsShowWhoCanCome) {
  open(Shop, "gacha", "B2");
  tap("cardLibraryBtn");
  EXPECT_EQ(sent("store/gachaDetail")["id"], "B2");
  EXPECT_TRUE(c.shown("scrollView/5/card")) << c.tree();
  EXPECT_THROW(c.find("scrollView/6/card"), std::runtime_error) << "one of six";
}

// ---- The store ----

TEST_F(StoreTest, EachTabComesBackAsItWas) {
  open(Shop, "agent");
  tap("exchange");
  tap("giftBox");  // the draws
  EXPECT_TRUE(c.shown("buyTen")) << c.tree();
  tap("gachaMenuGroup/1/btnClick");
  EXPECT_EQ(c.text("cardName"), "Players: Goal Rush");
  tap("cardLibraryBtn");
  tap("scrollView/0/btnClick");
  c.back();
  settle();
  c.back();
  settle();
  EXPECT_EQ(c.text("cardName"), "Players: Goal Rush") << c.tree();
}

TEST_F(StoreTest, TheAgentsTabShowsWhileHeIsInTown) {
  for (const bool isOpen : {true, false}) {
    server.once("store/index", {.val = {{"mystery", {{"isOpen", isOpen}}}, {"createDays", 9}}});
    open(Shop);
    EXPECT_EQ(c.shown("agent"), isOpen) << c.tree();
    EXPECT_TRUE(c.shown("buyTen")) << "the draws come first";
  }
}

TEST_F(StoreTest, TheAgentBringsOthersAFewTimes) {
  const double had = diamonds();
  open(Shop, "agent");
  for (int i = 0; i < 3; ++i) {
    const std::string before = c.text("scrollView/0/name");
    tap("refresh");
    tap("button2");
    EXPECT_NE(c.text("scrollView/0/name"), before);
  }
  EXPECT_EQ(diamonds(), had - 150);
  EXPECT_EQ(c.text("refreshCount"), "<color=red>0</color> / 3");
  tap("refresh");
  EXPECT_EQ(c.toast(), "You can't ask for other players any more today.");
}

}  // namespace
}  // namespace club::store
