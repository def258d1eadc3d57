#include <gmock/gmock.h>

#include <algorithm>

#include "game/account/PlayerInfoModel.h"
#include "game/account/Stock.h"
#include "game/items/ShowReward.h"
#include "game/pay/Cost.h"
#include "game/pay/Currency.h"
#include "game/pay/Purchase.h"
#include "game/pay/RequireBalance.h"
#include "support/Account.h"
#include "support/Player.h"
#include "tessel/Api.h"
#include "tessel/ReplyListeners.h"
#include "trial/Serve.h"

namespace club {
namespace {

struct MarketView : View {};
using MarketCtrl = CtrlOf<MarketView>;
inline constexpr Scene<void()> Market{"test/MarketCtrl"};
SCREEN(Market, MarketCtrl, "Assets/Test/Market.prefab");

struct Pay : testing::Test {
  GameServer server;
  Player c{server.options()};
  TrialClub club{20};

  Pay() {
    club.serve(server);
    server.on("test/buy", [this](const Value& body) {
      const int count = body["num"].toint();
      return sell(club, {.currency = "d",
                         .price = 30.0 * count,
                         .contents = {{"item", makeItemList(2, count)}},
                         .count = count});
    });
    set("d", 100);
    c.open(Market);
  }
  // For both the client and its server
  void set(const char* currency, double balance) {
    club.info.set(currency, balance);
    applyAccount(club.reply());
  }
  double tickets() const { return ItemsMapModel.getNum(2); }

  static Request request(int count) { return {"test/buy", {{"num", count}}}; }
  PurchaseOffer ticket() const {
    return {.contents = {{"item", makeItemList(2)}},
            .price = 30,
            .plate = ItemPlateType::OrdinaryItemMultiWithMax};
  }
  void offer(const PurchaseOffer& offer) {
    purchase(offer, request);
    c.seconds(0.5);
  }
  int asked() const {
    return static_cast<int>(std::ranges::count(server.received, "test/buy", &ServerRequest::path));
  }
};

// ---- What it costs ----

TEST_F(Pay, DeductsCostsWhateverFormatTheServerUses) {
  stored::ArenaInfo.set({{"blackM", 40}});
  const auto things = [](const char* id, const Value& which) { return Value({{id, which}, {"num", 9}}); };
  PlayerPiecesMapModel.resetData(things("cid", "Ardoisier4"));
  PasterPiecesMapModel.resetData(things("type", 2));
  CardPastersMapModel.resetData(things("ptid", 71));
  for (const int pmid : {81, 82, 83}) PlayerMedalsMapModel.resetData(things("pmid", pmid));
  const auto diamonds = [] { return balanceOf("d"); };
  const struct {
    Value cost;
    std::function<double()> left;
    double expected;
  } forms[] = {
      {{{"type", "d"}, {"num", 50}, {"curr_num", 70}}, diamonds, 70},
      {{{"type", "d"}, {"num", 5}}, diamonds, 65},
      {{{"type", "d"}, {"cost", 5}}, diamonds, 60},
      {{{"num", "5"}}, diamonds, 55},
      {{{"cost", 5}}, diamonds, 50},
      {{{"type", "d"}, {"curr_num", "odd"}}, diamonds, 50},
      // The cost of a ticket
      {{{"item", {{"id", 2}, {"num", 5}}}, {"num", 1}, {"curr_num", 5}}, diamonds, 50},
      {{{"curr_num", 45}}, diamonds, 45},
      {{{"num", 500}}, diamonds, 0},
      {{{"type", "blackM"}, {"curr_num", 12}}, [] { return balanceOf("blackM"); }, 12},
      {{{"sd", 3}, {"bs", 1}}, [] { return balanceOf("sd"); }, 7},
      {{{"bs", 2}}, [] { return balanceOf("bs"); }, 7},
      {{{"sp", 33}}, [] { return balanceOf("sp"); }, 33},
      {Value::list({{{"type", "m"}, {"num", 1}}, {{"type", "m"}, {"num", 2}}}), [] { return balanceOf("m"); },
       997},
      {{{"id", 2}, {"num", 4}}, [] { return ItemsMapModel.getNum(2); }, 4},
      {{{"item", makeItemList(2, 3)}}, [] { return ItemsMapModel.getNum(2); }, 3},
      {{{"eid", 1101}, {"num", 6}}, [] { return EquipsMapModel.getNum(1101); }, 6},
      {{{"pid", 1101}, {"num", 7}}, [] { return EquipPieceMapModel.getNum(1101); }, 7},
      {{{"cardPiece", things("cid", "Ardoisier4")}},
       [] { return PlayerPiecesMapModel.getNum("Ardoisier4"); },
       9},
      {{{"pasterPiece", {{"type", 2}, {"num", 0}}}},
       [] { return double(PasterPiecesMapModel.getMap().has("2")); },
       0},
      {{{"paster", {{"ptid", 71}}}}, [] { return CardPastersMapModel.getNum(71); }, 0},
      {{{"pmid", 81}}, [] { return PlayerMedalsMapModel.getNum(81); }, 0},
      {{{"pmid", Value::list({82, 83})}}, [] { return PlayerMedalsMapModel.getNum(83); }, 0},
  };
  PlayerInfoModel().setMoney(1000);
  for (const char* currency : {"sd", "bs"}) setBalance(currency, 10);
  for (const auto& [cost, left, expected] : forms) {
    deduct(cost, 1);
    EXPECT_EQ(left(), expected) << toJson(cost);
  }
}

// The player sends a message that costs 5 diamonds. Before its reply comes, the player buys something else.
TEST_F(Pay, OutOfOrderRepliesNeverDeductACostTwice) {
  deduct({{"type", "d"}, {"curr_num", 60}}, 2);  // of 100: the purchase cost 35
  deduct({{"type", "m"}, {"num", 1}}, 2);
  deduct({{"type", "d"}, {"num", 5}}, 1);
  EXPECT_EQ(balanceOf("d"), 60);
  deduct({{"type", "d"}, {"curr_num", 95}}, 1);
  EXPECT_EQ(balanceOf("d"), 60) << "an outdated balance must be ignored";
  deduct({{"type", "d"}, {"num", 5}}, 3);
  EXPECT_EQ(balanceOf("d"), 55);
}

// The player buys diamonds with real money while a purchase in the game is under way. The new balances
// already include its cost.
TEST_F(Pay, CostsAlreadyIncludedInANewBalanceAreNotDeductedAgain) {
  setBalanceFromServer("d", 500);
  deduct({{"type", "d"}, {"num", 5}}, api().lastRequestNumber());
  EXPECT_EQ(balanceOf("d"), 500);
  deduct({{"type", "d"}, {"num", 5}}, api().lastRequestNumber() + 1);
  EXPECT_EQ(balanceOf("d"), 495);
}

// The next price may be under the finger now, and nobody can have read it yet.
TEST_F(Pay, IgnoresTapsForAMomentAfterAPayment) {
  const auto shop = c.open<VmButton>();
  shop->objectName = "shop";
  int touches = 0;
  shop->onClick([&] { ++touches; });
  c.frames(3);
  deduct({{"type", "d"}, {"num", 5}}, 1);
  c.tapNow("shop");
  EXPECT_EQ(touches, 0);
  c.seconds(0.6);
  c.tapNow("shop");
  EXPECT_EQ(touches, 1);
}

TEST_F(Pay, CalculatesTheDiamondsSpentWithoutDeductingThem) {
  EXPECT_EQ(amountSpent({{"type", "d"}, {"curr_num", 70}}), 30);
  EXPECT_EQ(
      amountSpent(Value::list({{{"type", "d"}, {"num", 5}}, {{"num", 6}}, {{"type", "m"}, {"num", 7}}})), 11);
  EXPECT_EQ(amountSpent({{"id", 2}, {"num", 4}}), 0);
  EXPECT_EQ(balanceOf("d"), 100);
}

TEST_F(Pay, ThePlayerIsToldWhichCurrencyHeLacks) {
  stored::ArenaInfo.set({{"blackM", 40}});
  const struct {
    const char* currency;
    double balance;
    const char *question, *toast;
  } cases[] = {{"d", 100, "diamondNotEnoughAndBuy", ""},
               {"bkd", 5, "store_gacha_tip_3", ""},
               {"m", 7, "store_gacha_tip_2", ""},
               {"h", 3, "", "honorStore_nil_money"},
               {"blackM", 40, "", "not_enough_blackM"}};
  for (const auto& [currency, balance, question, toast] : cases) {
    if (balance != 40) set(currency, balance);
    std::string answers;
    for (const double price : {balance, balance + 1}) {
      launch([&answers, price, paid = std::string(currency)]() -> Task<> {
        answers += co_await requireBalance(price, paid) ? 'y' : 'n';
      });
      c.frames(3);
    }
    if (*question) {
      EXPECT_EQ(c.text("content"), question) << c.tree();
      c.tap("button1");
    } else {
      EXPECT_EQ(c.toast(), toast);
      c.seconds(5);
    }
    EXPECT_EQ(answers, "yn") << currency;
  }
}

// ---- Buying ----

TEST_F(Pay, APurchaseIsPaidForAndDelivered) {
  const double before = tickets();
  offer(ticket());
  EXPECT_EQ(c.text("priceTxt"), "x30") << c.tree();
  c.tap("plusBtn");
  EXPECT_EQ(c.text("buyBtnTxt"), "x60");
  c.tap("maxBtn");
  EXPECT_EQ(c.text("numTxt"), "3") << "must offer no more than the player can afford";
  c.tap("minusBtn");
  c.tap("purchaseBtn");
  EXPECT_EQ(balanceOf("d"), 40);
  EXPECT_EQ(tickets(), before + 2);
  EXPECT_EQ(club.info["d"], 40);
  EXPECT_TRUE(c.isVisible("rewardBox")) << "the purchase must be shown";
}

TEST_F(Pay, TheOfferForABoxListsItsPossibleContents) {
  offer(ticket());
  EXPECT_FALSE(c.isVisible("giftboxContent"));
  c.tap("closeBtn");
  c.seconds(0.5);
  PurchaseOffer box = ticket();
  box.contents = {{"item", makeItemList(101)}};
  offer(box);
  EXPECT_TRUE(c.isVisible("giftboxContent")) << c.tree();
  EXPECT_FALSE(c.find("giftboxArea")->children().empty());
  EXPECT_TRUE(c.isVisible("maxBtn"));
}

TEST_F(Pay, ShowsHowManyItemsOnePurchaseGives) {
  PurchaseOffer ten = ticket();
  for (const auto& [count, name] : {std::pair{1, "Rush Ticket"}, {10, "Rush Ticket x10"}}) {
    ten.contents["item"][0].set("num", count);
    offer(ten);
    EXPECT_EQ(c.text("itemNameTxt"), name) << c.tree();
    c.tap("closeBtn");
    c.seconds(0.5);
  }
}

TEST_F(Pay, ADoubleTapBuysOnlyOnce) {
  const auto shop = c.open<VmButton>();
  shop->objectName = "shop";
  shop->onClick([] { buy(request(1)); });
  c.frames(3);
  c.tapNow("shop");
  c.frames(5);
  c.tapNow("shop");
  c.seconds(1);
  EXPECT_EQ(asked(), 1);
  EXPECT_EQ(club.info["d"], 70);
}

TEST_F(Pay, ADoubleTapOpensAnOfferWithoutBuyingIt) {
  purchase(ticket(), request);
  c.seconds(0.25);
  c.tapNow("purchaseBtn");
  c.seconds(1);
  EXPECT_EQ(asked(), 0);
}

TEST_F(Pay, APurchaseIsDeliveredOnlyOnceDespiteALostReply) {
  struct Shop : View {
    void start() override {
      run([]() -> Task<> { co_await buy(request(1)); });
    }
  };
  const double before = tickets();
  server.once("test/buy", {.fault = ConnectionFault::ReplyLost});
  const auto shop = c.open<Shop>();
  c.seconds(1);
  shop->destroy();
  c.seconds(1);
  c.tap("button1");  // tries again
  c.seconds(1);
  EXPECT_EQ(asked(), 2);
  EXPECT_EQ(balanceOf("d"), 70);
  EXPECT_EQ(tickets(), before + 1);
  EXPECT_EQ(club.info["d"], 70);
}

TEST_F(Pay, PurchasesNeverExceedTheDailyLimit) {
  PurchaseOffer limited = ticket();
  limited.limitType = LimitType::LimitedPerDay;
  limited.limit = 5;
  limited.boughtCount = 3;
  offer(limited);
  EXPECT_EQ(c.text("timeTxt"), "buy_times_limit_everyday_2(2, 5)");
  c.waitUntilIdle();
  c.hold("plusBtn", 2);
  EXPECT_EQ(c.text("numTxt"), "2");
  EXPECT_EQ(c.toast(), "can_buy_is_full");
  c.back();
  c.seconds(5);
  limited.boughtCount = 5;
  offer(limited);
  EXPECT_EQ(c.toast(), "can_buy_is_full");
  EXPECT_EQ(asked(), 0);
}

TEST_F(Pay, APurchaseRequiresEnoughDiamonds) {
  set("d", 29);
  offer(ticket());
  c.tap("maxBtn");
  EXPECT_EQ(c.text("numTxt"), "1");
  c.tap("purchaseBtn");
  EXPECT_EQ(c.text("content"), "store_gacha_tip_1");
  c.tap("button1");
  EXPECT_TRUE(c.isVisible("purchaseBtn")) << "the purchase page must stay open";
  EXPECT_EQ(asked(), 0);
}

TEST_F(Pay, AnOfferWithTwoPricesRequiresEnoughOfBothCurrencies) {
  PurchaseOffer two = ticket();
  two.honour = 8;
  set("h", 15);
  offer(two);
  EXPECT_EQ(c.text("price1Txt"), "x8");
  c.tap("plusBtn");
  EXPECT_EQ(c.text("buyBtnTxt"), "buy");
  c.tap("purchaseBtn");
  EXPECT_EQ(c.toast(), "honorStore_nil_money");
  c.tap("minusBtn");
  c.tap("purchaseBtn");
  EXPECT_EQ(asked(), 1);
}

TEST_F(Pay, MergingRewardsAddsAmountsAndKeepsAllItems) {
  const Value item = makeItemList(2, 3), rise = {{"exp", 9}, {"lvl", 4}, {"addExp", 5}};
  const Value both = merged(Value::list({{{"m", 5}, {"item", item}, {"exp", rise}},
                                         {},
                                         {{"m", "6"}, {"d", 1}, {"item", item}, {"exp", rise}}}));
  EXPECT_EQ(both["m"], 11);
  EXPECT_EQ(both["d"], 1);
  EXPECT_EQ(both["item"].size(), 2);
  EXPECT_EQ(both["exp"], Value({{"exp", 9}, {"lvl", 4}, {"addExp", 10}}));
  EXPECT_EQ(item.size(), 1) << "the first reward must not change";
}

}  // namespace
}  // namespace club
