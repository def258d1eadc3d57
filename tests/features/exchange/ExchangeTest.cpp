#include "features/exchange/Exchange.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "support/ClubTest.h"

namespace club::exchange {
namespace {

struct ExchangeTest : ClubTest {};

TEST_F(ExchangeTest, EventItemsCanBeExchangedUpToADailyLimit) {
  open(Activities, "NewYearExchange");
  EXPECT_EQ(c.text("owned/1/count"), "X35") << c.tree();
  EXPECT_EQ(c.text("offers/1/limit"), "Left today: 2/2");
  const double had = club.info["d"].num();
  server.once("activity/worldBossExchange", {.fault = ConnectionFault::ReplyLost});
  tap("offers/1/btnExchange");
  tap("button1");  // sends the request again
  c.back();
  waitUntilIdle();
  tap("offers/1/btnExchange");
  c.back();
  waitUntilIdle();
  EXPECT_EQ(club.info["d"].num(), had + 100);
  EXPECT_EQ(PlayerInfoModel().getDiamond(), had + 100);
  EXPECT_EQ(c.text("owned/1/count"), "X15");
  EXPECT_EQ(c.text("offers/1/limit"), "Left today: 0/2");
  tap("offers/1/btnExchange");
  EXPECT_EQ(requestCount("activity/worldBossExchange"), 3) << "the daily limit is reached";
}

TEST_F(ExchangeTest, EachEventHasItsOwnOffers) {
  const auto offer = [](int event) -> Value { return {{"id", event}, {"exchangeId", event}}; };
  server.on("activity/worldBossExchangeInfo",
            {.val = {{"exchangeItem", Value::list({offer(1), offer(99)})}}});
  open(Activities, "NewYearExchange");
  EXPECT_TRUE(c.has("offers/0/btnExchange")) << c.tree();
  EXPECT_FALSE(c.has("offers/1/btnExchange"));
}

TEST_F(ExchangeTest, TheHelpButtonExplainsTheEvent) {
  open(Activities, "NewYearExchange");
  tap("btnHelp");
  EXPECT_THAT(c.text("WorldBossRuleBoard/rules"), testing::StartsWith("During the event, you can get these"));
}

TEST(ExchangeOffer, RequiresEnoughOfEachItem) {
  const Value record = {{"exchangeId", 1}, {"limitType", 0}, {"exchangeContent", {{"1", 10}, {"2", 0}}}};
  EXPECT_TRUE((ExchangeOffer{record, {{"item", {{"1", 10}}}}}.canExchange()));
  EXPECT_FALSE((ExchangeOffer{record, {{"item", {{"1", 9}}}}}.canExchange()));
  EXPECT_FALSE((ExchangeOffer{record, {}}.canExchange()));
}

TEST(ExchangeOffer, IsUnavailableOnceItsLimitIsReached) {
  const Value record = {
      {"exchangeId", 7}, {"limitType", 2}, {"limitAmount", 2}, {"exchangeContent", {{"1", 1}}}};
  const auto taken = [&](int times) {
    return ExchangeOffer{record, {{"item", {{"1", 99}}}, {"7", {{"count", times}}}}};
  };
  EXPECT_TRUE(taken(1).canExchange());
  EXPECT_FALSE(taken(2).canExchange());
}

}  // namespace
}  // namespace club::exchange
