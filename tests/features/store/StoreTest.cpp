#include <algorithm>

#include "features/draw/Draw.h"
#include "features/store/Pages.h"
#include "features/store/Shopping.h"
#include "game/bars/ShareButton.h"
#include "game/card/CardModel.h"
#include "game/pay/Currency.h"
#include "host/Prop.h"
#include "libs/Durations.h"
#include "rules/AccountConstants.h"
#include "rules/TableConstants.h"
#include "support/Asked.h"
#include "tessel/NewDay.h"
#include "tessel/control/ScrollList.h"
#include "tessel/control/Timer.h"

namespace club::store {
namespace {

struct StoreTest : Shopping {
  explicit StoreTest(HostOptions host = {}) : Shopping(std::move(host)) { have("d", 50'000); }

  size_t cards() const {
    EXPECT_EQ(PlayerCardsMapModel().getCardList().size(), club.player["cards"].size());
    return club.player["cards"].size();
  }
  double tickets(int id) const { return ItemsMapModel.getNum(id); }
  void leaveResult() {
    for (c.seconds(1); c.has("Congratulations"); c.seconds(1)) c.tapNow("mask");
  }
};

// ---- Draws ----

TEST_F(StoreTest, TheFreeDrawIsUsedBeforeTicketsAndDiamonds) {
  const double had = diamonds();
  open(Shop, "gacha", "A1");
  EXPECT_TRUE(c.isVisible("buyOne/freeTxtGO")) << c.tree();
  EXPECT_TRUE(c.isVisible("menuGroup/giftBox/gachaRedPoint"))
      << "on the button of the draws, whatever its name";
  size_t hadCards = cards();
  for (int draws = 1; draws <= 4; ++draws) {
    tap("buyOne");
    leaveResult();
    EXPECT_EQ(cards(), ++hadCards);
    EXPECT_EQ(tickets(CommonConstants::OneTicket), 4 - draws) << "the first one is free";
    EXPECT_FALSE(c.isVisible("buyOne/freeTxtGO"));
  }
  EXPECT_EQ(diamonds(), had);
  tap("buyOne");
  EXPECT_EQ(c.text("content"), "Recruit one player for 200 diamonds?");
  EXPECT_EQ(requestCount("store/one"), 4);
  tap("button2");
  EXPECT_EQ(diamonds(), had - 200);
  EXPECT_EQ(cards(), hadCards + 1);
}

// The button may show an old price, so the client asks the server before it charges anything.
TEST_F(StoreTest, ADrawThatIsNoLongerFreeShowsItsPriceBeforeCharging) {
  const double had = tickets(CommonConstants::OneTicket);
  EXPECT_GT(had, 0);
  open(Shop, "gacha", "A1");
  server.once("store/info", {.val = "busy", .code = 9});
  tap("buyOne");
  tap("button2");  // closes the error message
  leaveResult();
  EXPECT_TRUE(c.isVisible("buyOne/freeTxtGO"));
  tap("buyOne");
  EXPECT_TRUE(c.isVisible("buyOne/item")) << "a ticket pays now\n" << c.tree();
  EXPECT_EQ(tickets(CommonConstants::OneTicket), had);
  tap("buyOne");
  EXPECT_EQ(tickets(CommonConstants::OneTicket), had - 1);
}

// The refusal has its own error code. The player reads one message, and the draw stays free.
TEST_F(StoreTest, APlayerWithAFullSquadIsOfferedMoreSlots) {
  const double places = tables().row("PlayerLevel", club.info["lvl"])["cardNumber"].num();
  while (static_cast<double>(club.player["cards"].size()) < places) club.card("Acudim4");
  logInAgain();
  open(Shop, "gacha", "A1");
  tap("buyOne");
  EXPECT_EQ(c.text("content"), trans("Card_Full_Board_Message"));
  tap("button2");
  EXPECT_TRUE(c.isVisible("limitCount")) << c.tree();
  dialogs().closeScreenDialogs();
  EXPECT_TRUE(c.isVisible("buyOne/freeTxtGO")) << c.tree();
  EXPECT_EQ(static_cast<double>(cards()), places);
}

TEST_F(StoreTest, DrawsAreMarkedAsNewUntilSelected) {
  server.on("store/info", {.val = {{"ctl", {{"A1", {{"free", 0}}}, {"B1", {{"event", true}}}}},
                                   {"tag", Value::list({"A1", "B1"})}}});
  open(Shop, "gacha", "A1");
  for (const char* dot : {"gachaMenuGroup/1/redPoint", "gachaRedPoint"})
    EXPECT_TRUE(c.isVisible(dot)) << dot << c.tree();
  tap("gachaMenuGroup/1/btnLabel");
  for (const char* dot : {"gachaMenuGroup/1/redPoint", "gachaRedPoint"})
    EXPECT_FALSE(c.isVisible(dot)) << dot;
}

// For a draw that is never free, the server always sends 0 seconds.
TEST_F(StoreTest, TheStoreReloadsOnlyOnceWhenACountdownEnds) {
  const auto tell = [this](double left) {
    server.on("store/info",
              {.val = {{"ctl", {{"A1", {{"free", 0}, {"c_d", left}}}}}, {"tag", Value::list({"A1"})}}});
  };
  tell(60);
  open(Shop, "gacha");
  EXPECT_TRUE(c.isVisible("alarm")) << c.tree();
  const int before = requestCount("store/info");
  tell(0);
  c.seconds(90);
  EXPECT_EQ(requestCount("store/info"), before + 1);
  EXPECT_FALSE(c.isVisible("alarm"));
}

// This screen doesn't ask for confirmation.
TEST_F(StoreTest, TappingADrawThatHasJustEndedBuysNothing) {
  const auto offer = [this](const Value& tags) {
    server.on("store/info", {.val = {{"ctl", {{"B2", {{"curStep", 0}}}}}, {"tag", tags}}});
    launch([]() -> Task<> { co_await draw::storeInfo().asQuery(); });
    c.frames(3);
  };
  offer(Value::list({"A1", "B1", "B2"}));
  open(Draws, "B2");
  const std::string chosen = c.text("cardName");
  offer(Value::list({"A1", "B2"}));
  EXPECT_EQ(c.text("cardName"), chosen) << "another one has ended";
  offer(Value::list({"A1"}));
  EXPECT_NE(c.text("cardName"), chosen);
  c.tapNow("buyOne");
  waitUntilIdle();
  EXPECT_EQ(requestCount("store/one"), 0) << "the player had touched the earlier draw";
}

// For example from a VIP pack, which the player can buy above this page.
TEST_F(StoreTest, ReceivingATicketSwitchesADrawsPriceFromDiamondsToTickets) {
  open(Shop, "gacha", "A1");
  EXPECT_EQ(c.text("buyTen/price"), "x 1");
  EXPECT_EQ(c.text("buyTen/drawCost"), "2000") << c.tree();
  ItemsMapModel.setNum(CommonConstants::TenTicket, 1);
  c.seconds(0.1);
  EXPECT_TRUE(c.isVisible("buyTen/item"));
  EXPECT_FALSE(c.isVisible("buyTen/drawCost"));
}

TEST_F(StoreTest, DrawingCardsRequiresEnoughDiamonds) {
  have("d", 1999);
  open(Shop, "gacha", "A1");
  tap("buyTen");
  tap("button2");
  EXPECT_EQ(c.text("content"), "You don't have enough diamonds. Get more now?");
  EXPECT_EQ(requestCount("store/ten"), 0);
}

TEST_F(StoreTest, AMultiStepDrawOffersItsStepsInOrder) {
  const double had = diamonds();
  open(Shop, "gacha", "B2");
  struct {
    const char *button, *question;
    double spent;
  } const steps[] = {{"buyOne", "Step 1: recruit for 1500 diamonds?", 1500},
                     {"buyTen", "Step 2: recruit for 1600 diamonds?", 3100},
                     {"buyOne", "Step 3: recruit for 1200 diamonds?", 4300}};
  for (const auto& [button, question, spent] : steps) {
    EXPECT_NE(c.isVisible("buyOne"), c.isVisible("buyTen"));
    tap(button);
    EXPECT_EQ(c.text("content"), question);
    tap("button2");
    EXPECT_EQ(diamonds(), had - spent);
    leaveResult();
    EXPECT_FALSE(c.has("againBtn")) << "the next step isn't one of ten";
    if (button == std::string_view("buyTen")) tap("closeBtn");
  }
  EXPECT_TRUE(c.isVisible("finishedBtn")) << c.tree();
  EXPECT_FALSE(c.isVisible("buyOne") || c.isVisible("buyTen"));
}

TEST_F(StoreTest, SomeDrawsCostFriendshipPointsInsteadOfDiamonds) {
  have("fp", 2100);
  const double had = diamonds();
  open(Shop, "gacha", "C1");
  EXPECT_EQ(c.text("buyTen/price"), "x 2000");
  EXPECT_EQ(c.text("friendPointValue"), "X 2100");
  tap("buyTen");
  EXPECT_EQ(requestCount("store/ten"), 1) << "these draws need no confirmation";
  EXPECT_EQ(balanceOf("fp"), 100);
  EXPECT_EQ(PlayerInfoModel().getMoney(), club.info["m"].num());
  EXPECT_EQ(diamonds(), had);
  cards();
}

TEST_F(StoreTest, WeakCardsCanBeSoldRightAfterADraw) {
  const Value drawn = Value::list({club.card("Maravel5"), club.card("Itanhado4")});
  while (drawn.size() < 10) drawn.push(club.card("Bragelino3"));
  server.once("store/ten", {.val = {{"contents", {{"card", drawn}}}}});
  open(Shop, "gacha", "A1");
  tap("buyTen");
  tap("button2");
  c.seconds(5);
  const size_t had = cards();
  const double money = PlayerInfoModel().getMoney();
  tap("sellBtn");
  EXPECT_EQ(c.text("content"), "First select the players to sell.");
  tap("button2");
  tap("drawn10/btnTick");
  tap("drawn9/btnTick");
  tap("drawn9/btnTick");  // keeps this card
  tap("sellBtn");
  tap("button2");
  EXPECT_EQ(cards(), had - 1);
  EXPECT_GT(PlayerInfoModel().getMoney(), money);
  EXPECT_EQ(PlayerInfoModel().getMoney(), club.info["m"].num());
  leaveResult();
  EXPECT_TRUE(c.isVisible("drawn10/sold")) << c.tree();
  tap("allBtn");
  EXPECT_FALSE(c.isVisible("drawn10/selected"));
  EXPECT_TRUE(c.isVisible("drawn9/selected"));
  EXPECT_FALSE(c.isVisible("drawn1/selected")) << "the card is too good to be sold";
  tap("sellBtn");
  EXPECT_EQ(c.text("content").substr(0, 29), "Sell the selected players (8)")
      << "sold cards aren't selected again";
  server.once("card/sell", {.val = {{"pcids", Value::list()}}});  // the server sells nothing
  tap("button2");
  leaveResult();
  EXPECT_EQ(cards(), had - 1);
  EXPECT_FALSE(c.isVisible("drawn9/sold"));
  EXPECT_FALSE(c.isVisible("drawn9/selected"));
}

TEST_F(StoreTest, SharedPicturesOfDrawnCardsContainNoButtons) {
  const auto buttons = [&] {
    return std::ranges::count_if(std::vector{"shareBtn", "closeBtn", "againBtn", "sellBtn", "allBtn"},
                                 [&](const char* button) { return c.isVisible(button); });
  };
  std::vector<std::ptrdiff_t> onPicture;
  events().addEvent(ShareRenderComplete, [&] { onPicture.push_back(buttons()); });
  stored::IsSharingEnabled.set(true);
  open(Shop, "gacha", "A1");
  tap("buyTen");
  tap("button2");
  c.seconds(5);
  EXPECT_TRUE(c.isVisible("shareInfo")) << "nothing has been shared today";
  EXPECT_EQ(buttons(), 5);
  tap("shareBtn");
  EXPECT_EQ(onPicture, std::vector<std::ptrdiff_t>{0});
  EXPECT_EQ(buttons(), 5);
}

TEST_F(StoreTest, AfterSharingThePlayerIsOfferedTenMoreOnlyIfHeCanPay) {
  stored::IsSharingEnabled.set(true);
  have("fp", 0);
  open(draw::TenDrawn, Value{{"card", Value::list({club.card("Bragelino3")})}}, "C1", false);
  c.seconds(5);
  tap("shareBtn");
  EXPECT_TRUE(c.isVisible("sellBtn")) << c.tree();
  EXPECT_FALSE(c.isVisible("againBtn"));
}

TEST_F(StoreTest, DrawingAgainReplacesTheOldResultsOnlyAfterPayment) {
  const double had = diamonds();
  open(Shop, "gacha", "A1");
  tap("buyTen");
  tap("button2");
  c.seconds(5);
  tap("againBtn");
  tap("button1");  // cancels
  EXPECT_EQ(diamonds(), had - 2000);
  EXPECT_TRUE(c.isVisible("drawn1"));
  tap("againBtn");
  tap("button2");
  EXPECT_EQ(diamonds(), had - 4000);
  c.seconds(5);
  tap("closeBtn");
  EXPECT_TRUE(c.isVisible("buyTen")) << c.tree();
  EXPECT_FALSE(c.has("againBtn")) << "only one result page may be open";
}

// The separate screen of the draws shows the price, and the player kicks a ball.
TEST_F(StoreTest, TheDrawScreenShowsTheCardsAfterThePlayerKicksTheBall) {
  double expectedDiamonds = diamonds();
  open(Draws, "A1");
  EXPECT_EQ(c.text("buyTen/price"), "x 2000");
  const auto draw = [&](const auto& endScene) {
    tap("buyTen");
    tap("button2");
    EXPECT_EQ(diamonds(), expectedDiamonds -= 2000) << "the account has it before anything shows";
    EXPECT_FALSE(c.has("againBtn")) << c.tree();
    endScene();
    EXPECT_TRUE(c.isVisible("againBtn")) << c.tree();
    c.seconds(5);
    tap("closeBtn");
  };
  draw([&] { tap("skipBtn"); });
  // The camera looks towards smaller z, so the ball's x gets greater to the left.
  for (const auto& [sideways, ballX] : {std::pair{-100.0, 2.4}, {0, 0}, {100, -2.4}})
    draw([&] {
      c.seconds(9);
      c.drag("fingerTest", {sideways, 200});
      c.seconds(1);
      EXPECT_EQ(dynamic_cast<const Prop&>(*c.find("mainBall")).worldPosition.x, ballX);
      c.seconds(4);
    });
  cards();
}

TEST_F(StoreTest, TheOddsPageListsThePossibleCards) {
  open(Shop, "gacha", "B2");
  tap("cardLibraryBtn");
  EXPECT_EQ(lastRequest("store/gachaDetail")["id"], "B2");
  EXPECT_TRUE(c.isVisible("scrollView/5/card")) << c.tree();
  EXPECT_THROW(c.find("scrollView/6/card"), std::runtime_error) << "this draw has only six possible cards";
}

TEST_F(StoreTest, TheOddsPageListsTheGuaranteedFootballerOfTheNextStep) {
  const auto canGetHaldwick = [this] {
    return ask(server, "store/gachaDetail", {{"id", "B1"}}).val.hasElement("Haldwick6");
  };
  ask(server, "store/ten", {{"id", "B1"}});
  EXPECT_FALSE(canGetHaldwick());
  ask(server, "store/ten", {{"id", "B1"}});
  EXPECT_TRUE(canGetHaldwick());
}

struct AppStoreTest : StoreTest {
  AppStoreTest() : StoreTest({.platform = "iOS"}) {}
};

TEST_F(AppStoreTest, DrawingAGoodCardPromptsForAnAppRatingOnlyOnce) {
  open(Shop, "gacha", "A1");
  struct {
    const char* cid;
    bool isAsked;
  } const draws[] = {{"Maravel5", false}, {"Haldwick6", true}, {"Haldwick6", false}};
  for (const auto& [cid, isAsked] : draws) {
    server.once("store/one", {.val = {{"contents", {{"card", Value::list({club.card(cid)})}}}}});
    tap("buyOne");
    leaveResult();
    waitUntilIdle();
    const auto dialog = dialogs().topDialog();
    EXPECT_EQ(dialog && dialog->ctrl && dialog->ctrl->path == GoodGuide.path, isAsked) << c.tree();
    dialogs().closeScreenDialogs();
    waitUntilIdle();
  }
}

// ---- The store ----

TEST_F(StoreTest, TheSelectedDrawStaysSelectedWhileAnotherScreenIsOpen) {
  open(Shop, "agent");
  tap("exchange");
  tap("giftBox");  // the tab with the draws
  EXPECT_TRUE(c.isVisible("buyTen")) << c.tree();
  tap("gachaMenuGroup/1/btnLabel");
  EXPECT_EQ(c.text("cardName"), "Goal Rush");
  tap("cardLibraryBtn");
  tap("scrollView/0/btnClick");
  c.back();
  waitUntilIdle();
  c.back();
  waitUntilIdle();
  EXPECT_EQ(c.text("cardName"), "Goal Rush") << c.tree();
}

TEST_F(StoreTest, TheAgentsTabAppearsOnlyWhileTheAgentIsAvailable) {
  for (const bool isOpen : {true, false}) {
    server.once("store/index", {.val = {{"mystery", {{"isOpen", isOpen}}}, {"createDays", 9}}});
    open(Shop);
    EXPECT_EQ(c.isVisible("agent"), isOpen) << c.tree();
    EXPECT_TRUE(c.isVisible("buyTen")) << "the draws come first";
  }
}

TEST_F(StoreTest, TheAgentsTabIsHiddenIfTheStoreFailsToLoad) {
  server.once("store/index", {.val = "busy", .code = 9});
  open(Shop);
  tap("button2");  // closes the error message
  for (const char* sign : {"agent", "agentTimelimit", "gachaRedPoint"})
    EXPECT_FALSE(c.isVisible(sign)) << sign;
}

TEST_F(StoreTest, NewClubsSeeGiftBoxesFirstDuringTheirFirstWeek) {
  const struct {
    int days;
    bool areNone, drawsComeFirst;
  } cases[] = {{6, false, false}, {6, true, true}, {7, false, true}};
  for (const auto& [days, areNone, drawsComeFirst] : cases) {
    server.once("store/index", {.val = {{"createDays", days}, {"listNull", areNone}}});
    open(Shop);
    EXPECT_EQ(c.has("buyTen"), drawsComeFirst) << days << areNone;
  }
}

struct NewcomersStoreTest : StoreTest {
  NewcomersStoreTest() : StoreTest({.flags = {"guideOpen"}}) {}
};

TEST_F(NewcomersStoreTest, TheStoreOpensOnTheDrawsTabDuringTheTutorial) {
  club.player.set("guide", {{"main", 1}});
  club.info.set("lvl", 1);
  logInAgain();
  server.once("store/index", {.val = {{"createDays", 0}}});
  open(Shop);
  EXPECT_TRUE(c.has("buyTen")) << c.tree();
}

// The tutorial doesn't lead to the store, so a player who draws cards during the tutorial has left its path.
TEST_F(NewcomersStoreTest, PaidDrawsStillAskForConfirmationDuringTheTutorial) {
  club.player.set("guide", {{"main", 1}});
  club.info.set("lvl", 1);
  logInAgain();
  ItemsMapModel.setNum(CommonConstants::OneTicket, 0);
  open(Shop, "gacha", "A1");
  tap("buyOne");  // free
  leaveResult();
  const double had = diamonds();
  tap("buyOne");
  EXPECT_EQ(c.text("content"), "Recruit one player for 200 diamonds?");
  EXPECT_EQ(diamonds(), had);
}

TEST_F(StoreTest, TheAgentsTabShowsTheRemainingTime) {
  constexpr double slack = 30;  // s, while the page opens
  const std::pair<double, std::string> cases[] = {{secondsPerHour * 25, "1d 1h 0m left"},
                                                  {secondsPerHour * 2, ""},
                                                  {secondsPerHour * 1.5, "1h 30m left"},
                                                  {secondsPerMinute, "1m left"},
                                                  {0, "0m left"}};
  for (const auto& [seconds, told] : cases) {
    open(Agent, endTimeAfter(seconds + slack));
    EXPECT_EQ(c.isVisible("timeLimit") ? c.text("timeLimitText") : "", told) << seconds;
  }
  open(Agent, Value());
  EXPECT_FALSE(c.isVisible("timeLimit")) << "the agent stays";
}

TEST_F(StoreTest, LockedCardsCannotBeExchanged) {
  for (const char* cid : {"Maravel5", "Charbonnet5"}) club.card(cid).set("lock", LockType::PlayerLock);
  club.card("Durazneli5");
  logInAgain();
  open(Shop, "agent");
  tap("exchange");
  choose("btnTarget", "Maravel");
  choose("btnExchangePlayer1", "Charbonnet");
  EXPECT_EQ(c.toast(), "Select a player first.");
}

TEST_F(StoreTest, ExchangesAreLimitedToThreePerDay) {
  for (const char* cid : {"Maravel5", "Charbonnet5", "Charbonnet5", "Durazneli5", "Durazneli5"})
    club.card(cid);
  today(club, "cardExchange").set("count", 2);
  logInAgain();
  const size_t had = cards();
  open(CardExchange);
  for (const char* told : {"", "You can't exchange any more players today."}) {
    choose("btnTarget", "Maravel");
    choose("btnExchangePlayer1", "Charbonnet");
    choose("btnExchangePlayer2", "Durazneli");
    tap("btnExchange");
    if (*told == 0) tap("button2");
    EXPECT_EQ(c.toast(), told);
    leaveResult();
    EXPECT_EQ(cards(), had - 1) << "two cards must be exchanged for one";
  }
  EXPECT_EQ(requestCount("store/cardExchange"), 1);
}

TEST_F(StoreTest, CardsWithBadgesOrStickersCannotBeExchanged) {
  club.card("Maravel5");
  const Value card = club.card("Charbonnet5");
  for (const auto& [worn, why] : {std::pair{"paster", "player_sell_tip4"}, {"medals", "player_sell_tip7"}}) {
    card.set(worn, Value::list({club.player["paster"][0].clone()}));
    logInAgain();
    open(CardExchange);
    choose("btnTarget", "Maravel");
    tap("btnExchangePlayer1");
    tap("cards/" + placeOf("Charbonnet") + "/btnClick");
    EXPECT_EQ(c.text("content"), trans(why)) << c.tree();
    dialogs().closeScreenDialogs();
    waitUntilIdle();
  }
}

TEST_F(StoreTest, ACardCannotBeExchangedForAnotherCopyOfItself) {
  const auto offered = [this] {
    tap("btnExchangePlayer1");
    return static_cast<ScrollList&>(*c.find("cards")).count();
  };
  for (const char* cid : {"Maravel5", "Maravel5", "Charbonnet5"}) club.card(cid);
  logInAgain();
  open(Shop, "agent");
  tap("exchange");
  choose("btnTarget", "Maravel");
  EXPECT_EQ(offered(), 2) << "the target itself can't be offered\n" << c.tree();
  tap("cards/" + placeOf("Maravel") + "/btnClick");
  tap("btnConfirm");
  tap("btnExchangePlayer2");
  EXPECT_EQ(static_cast<ScrollList&>(*c.find("cards")).count(), 1) << "a card can't be offered twice";
  tap("cards/" + placeOf("Charbonnet") + "/btnClick");
  tap("btnConfirm");
  tap("btnExchange");
  EXPECT_EQ(c.toast(), trans("mystery_tip4"));
  c.seconds(5);
  choose("btnTarget", "Maravel");  // starts again
  choose("btnExchangePlayer1", "Charbonnet");
  choose("btnExchangePlayer2", "Maravel");
  tap("btnExchange");
  EXPECT_EQ(c.toast(), trans("mystery_tip4"));
  EXPECT_EQ(requestCount("store/cardExchange"), 0);
}

TEST_F(StoreTest, AnotherCopyOfAFullyRebornCardCannotBeRequestedInAnExchange) {
  const Value card = club.card("Maravel5");
  const int most = CardModel::fromCatalogue("Maravel5").getMaxAscensions();
  for (const int ascended : {most - 1, most}) {
    for (const Value& each : club.player["cards"].items())
      if (each["cid"] == card["cid"]) each.set("ascend", ascended);
    logInAgain();
    open(Shop, "agent");
    tap("exchange");
    tap("btnTarget");
    EXPECT_EQ(c.hasText("Maravel"), ascended < most) << c.tree();
    dialogs().closeScreenDialogs();
  }
}

TEST_F(StoreTest, IfTheAgentHasNoOffersTheRefreshButtonExplainsWhy) {
  for (const auto& [isOpen, why] : {std::pair{false, "mystery_tip1"}, {true, "not_sign_player"}}) {
    server.once("store/mysteryInfo",
                {.val = {{"isOpen", isOpen}, {"mystery", {{"base", {{"refreshMaxCount", 3}}}}}}});
    open(MysteryShop);
    tap("refresh");
    EXPECT_EQ(c.toast(), trans(why));
    c.seconds(5);
  }
}

// The server sells by index.
TEST_F(StoreTest, ConfirmingAnOfferThatWasReplacedAtMidnightBuysNothing) {
  const double had = diamonds();
  open(Shop, "agent");
  tap("scrollView/0/btnBuy");
  c.host().time.unixTime += secondsPerDay;
  tap("button2");
  EXPECT_EQ(c.toast(), "This player is no longer on offer.");
  EXPECT_EQ(requestCount("store/buyMystery"), 0);
  EXPECT_EQ(diamonds(), had);
}

TEST_F(StoreTest, TheAgentsPageStaysOpenAfterAFailedUpdate) {
  open(Shop, "agent");
  for (const auto& [tab, path, count, most] : {std::tuple{"aid", "store/mysteryInfo", "refreshCount", "10"},
                                               {"exchange", "store/exchangeInfo", "exchangeCount", "3"}}) {
    tap(tab);
    server.once(path, {.val = "busy", .code = 9});
    sendSafely(NewDay);
    waitUntilIdle();
    ASSERT_TRUE(c.isVisible(count)) << c.tree();
    EXPECT_EQ(c.text(count), std::string("<color=#9CDC14>") + most + "</color> / " + most);
  }
}

TEST_F(StoreTest, TheAgentSellsEachOfferOnlyOnce) {
  open(Shop, "agent");
  tap("scrollView/0/btnBuy");
  tap("button2");
  leaveResult();
  const double had = diamonds();
  tap("scrollView/0/btnBuy");
  EXPECT_FALSE(c.has("MessageBox")) << c.tree();
  EXPECT_EQ(requestCount("store/buyMystery"), 1);
  EXPECT_EQ(diamonds(), had);
}

TEST_F(StoreTest, TheAgentsOffersCanBeRefreshedTenTimesADay) {
  const double had = diamonds();
  open(Shop, "agent");
  for (int i = 0; i < 10; ++i) {
    const std::string before = c.text("scrollView/0/name");
    tap("refresh");
    tap("button2");
    EXPECT_NE(c.text("scrollView/0/name"), before);
  }
  EXPECT_EQ(diamonds(), had - 1'000);
  EXPECT_EQ(c.text("refreshCount"), "<color=red>0</color> / 10");
  tap("refresh");
  EXPECT_EQ(c.toast(), "You have no refreshes left today.");
}

}  // namespace
}  // namespace club::store
