#include <gmock/gmock.h>

#include <algorithm>

#include "game/account/PlayerInfoModel.h"
#include "game/pay/Currency.h"
#include "game/pay/RealMoney.h"
#include "support/Player.h"
#include "support/Publisher.h"
#include "support/ToldOutside.h"
#include "tessel/Startup.h"
#include "tessel/StoreKeys.h"
#include "trial/GameServer.h"

namespace club {
namespace {

using testing::Contains, testing::ElementsAre;

struct PurchaseTest : testing::Test {
  GameServer server;
  ToldOutside told;
  Player c{told.by(server.options({.startSession = loadSdk, .flags = {"lang_orv"}}))};
  std::vector<Value> bought;

  static void loadSdk() { modules().make<EditionModule>("distribute/sdk_orv_android")->load(); }
  PurchaseTest() {
    c.frames();
    stored::PlayerInfo.set({{"d", 100}, {"bkd", 5}});
    server.on("pay/init", {.val = {{"order_id", "o1"}}});
    server.on("store/buyGiftBox", {.val = {{"order_id", "o2"}}});
    server.on("pay/checkArrived", {.val = {{"ok", 0}, {"d", 160}, {"contents", {{"m", 7}}}}});
  }
  void buy(bool giftBox = false) {
    RealMoneyOffer offer;
    offer.isGiftBox = giftBox;
    offer.id = "p6";
    offer.name = "Sixty";
    offer.price = 6;
    launch([this, offer]() -> Task<> { bought.push_back(co_await buyWithRealMoney(offer)); });
    c.seconds(0.5);
  }
  void pay(const char* result = "Dist_PaySuccess") {
    natevt().trig(result);
    c.seconds(2);
  }
  int checks() {
    return static_cast<int>(
        std::ranges::count(server.received, std::string("pay/checkArrived"), &ServerRequest::path));
  }
};

TEST_F(PurchaseTest, DiamondsAreCreditedOnceEvenIfPaymentIsReportedTwice) {
  int told = 0;
  events().addEvent(Charge_Success, [&] { ++told; });
  buy();
  EXPECT_THAT(this->told.lines(), Contains("SDK_Pay Sixty p6 6 o1"));
  EXPECT_TRUE(dialogs().topDialog()) << "a dialog must block the game during the payment";
  pay();
  pay();
  EXPECT_EQ(PlayerInfoModel().getDiamond(), 160);
  EXPECT_EQ(balanceOf("bkd"), 5) << "a balance missing from the reply must not change";
  EXPECT_EQ(checks(), 1);
  EXPECT_EQ(told, 1);
  EXPECT_EQ(bought.size(), 1u);
  EXPECT_EQ(c.text("content"), "charge_success");
  const auto lines = this->told.lines();
  EXPECT_THAT(lines, Contains("Reyun_Payment o1 alipay CNY 6 1 p6 1 0"));
  EXPECT_THAT(lines, Contains(testing::HasSubstr(R"("amount":60)")))
      << "the report must name the diamonds gained";
}

TEST_F(PurchaseTest, TheFirstPurchaseMilestoneIsReportedOnlyOnce) {
  stored::CurrentServer.set({{"id", 7}});
  for (const int paidBefore : {0, 6}) {
    stored::PlayerInfo.set({{"name", "Ann"}, {"vip", {{"d", paidBefore}}}});
    buy();
    pay();
    EXPECT_EQ(told.lines("SDK_PushUserOp ADJUST_FIRST_PAY_Android").size(), paidBefore == 0 ? 1u : 0u);
  }
}

TEST_F(PurchaseTest, ThePlayerCanRecheckADelayedPayment) {
  server.on("pay/checkArrived", {.val = {{"ok", "0"}}});
  buy();
  pay();
  c.seconds(12);
  EXPECT_EQ(c.text("content"), "charge_failed_msg");
  const int before = checks();
  server.on("pay/checkArrived", {.val = {{"ok", 0}, {"d", 160}}});
  c.tap("button2");
  EXPECT_EQ(checks(), before + 1);
  EXPECT_EQ(PlayerInfoModel().getDiamond(), 160);
}

TEST_F(PurchaseTest, APurchasedGiftBoxIsOpenedImmediately) {
  buy(true);
  pay();
  EXPECT_EQ(PlayerInfoModel().getDiamond(), 100);
  EXPECT_EQ(PlayerInfoModel().getMoney(), 7);
  const Value contents = {{"m", 7}};
  EXPECT_THAT(bought, ElementsAre(contents));
}

TEST_F(PurchaseTest, AFailedPaymentDeliversNothing) {
  buy();
  buy(true);  // the next result belongs to this purchase
  pay("Dist_PayFail");
  EXPECT_EQ(c.text("content"), "charge_failed");
  pay();
  EXPECT_EQ(checks(), 0);
}

}  // namespace
}  // namespace club
