// The exchange event and its items
#include <set>
#include <string>

#include "core/Tables.h"
#include "libs/Durations.h"
#include "trial/ModeTest.h"
#include "trial/activities/Activities.h"

namespace club {
namespace {

using ExchangeTest = ModeTest;

TEST_F(ExchangeTest, WinsAndRecruitingGiveExchangeItemsOnlyDuringTheExchangeEvent) {
  constexpr const char* exchange = "NewYearExchange";
  const auto itemCount = [&] {
    double count = 0;
    const Value items = ask(server, "activity/worldBossExchangeInfo").val["exchange"]["item"];
    for (const auto& [id, number] : items.entries()) count += number.num();
    return count;
  };
  const auto recruit = [&] {
    club.info.set("d", 10'000);
    return ask(server, "store/ten", {{"id", "A1"}}).val["contents"];
  };
  const double before = itemCount();
  EXPECT_EQ(play(1, 0)["settlement"]["exchangeReward"]["exchangeItem"].size(), 1u);
  EXPECT_EQ(itemCount(), before + 1);
  EXPECT_EQ(recruit()["exchangeItem"].size(), 1u);
  EXPECT_EQ(itemCount(), before + 2);
  for (; isActive(club, exchange); ask(server, "player")) c.host().time.unixTime += secondsPerDay;
  EXPECT_EQ(play(1, 0)["settlement"]["exchangeReward"].size(), 0u);
  const Value drawn = recruit();
  EXPECT_GT(drawn["card"].size(), 0u);
  EXPECT_FALSE(drawn.has("exchangeItem"));
  EXPECT_EQ(itemCount(), before + 2);
}

TEST_F(ExchangeTest, EveryExchangeItemCanBeWonInAMatch) {
  std::set<std::string> won;
  for (int wins = 0; wins < 20; ++wins)
    won.insert(play(1, 0)["settlement"]["exchangeReward"]["exchangeItem"][0]["id"].text());
  EXPECT_EQ(won.size(), tables()["ExchangeItem"].size());
}

}  // namespace
}  // namespace club
