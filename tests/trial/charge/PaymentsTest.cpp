// Purchases with real money
#include "core/Tables.h"
#include "trial/ModeTest.h"

namespace club {
namespace {

using PaymentsTest = ModeTest;

TEST_F(PaymentsTest, ASingleLargePaymentUnlocksVipSupport) {
  const auto state = [&] { return ask(server, "player/getGsSetting").val["player"]["GsState"].toint(); };
  const auto pay = [&](const char* product) {
    const Value order = ask(server, "pay/init", {{"product", product}}).val;
    ask(server, "pay/test", {{"orderID", order["order_id"]}});
  };
  EXPECT_EQ(state(), 0);
  pay("trial.diamonds_300");
  EXPECT_EQ(state(), 1);
  pay("trial.diamonds_6480");
  EXPECT_EQ(state(), 2);
  pay("trial.diamonds_60");
  EXPECT_EQ(state(), 2);
}

TEST_F(PaymentsTest, APaidOrderIsDeliveredEvenBeyondThePurchaseLimit) {
  const Value once = {{"product", "com.pellory.manager.item_starter"}};
  EXPECT_EQ(ask(server, "store/buyGiftBox", once).refusal, "The price has changed. Please try again.")
      << "in black diamonds";
  tables()["PayItem"][once["product"]].set("type", 1);  // makes the product cost real money
  const RequestResult first = ask(server, "store/buyGiftBox", once),
                      second = ask(server, "store/buyGiftBox", once);
  for (const RequestResult& order : {first, second})
    EXPECT_TRUE(ask(server, "pay/test", {{"orderID", order.val["order_id"]}}).val["contents"].has("item"));
  EXPECT_EQ(ask(server, "store/buyGiftBox", once).refusal, "You can't buy any more of these.");
}

}  // namespace
}  // namespace club
