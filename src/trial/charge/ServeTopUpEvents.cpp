// Events that reward buying diamonds with real money
#include <algorithm>
#include <string>
#include <vector>

#include "libs/Durations.h"
#include "rules/AccountConstants.h"
#include "rules/GameRules.h"
#include "trial/Serve.h"
#include "trial/activities/Activities.h"
#include "trial/charge/Payments.h"
#include "trial/mail/Mail.h"

namespace club {
namespace {

constexpr const char *dailyKind = "SerialPay", *severalKind = "MultiSerialPay";
constexpr int seriesLength = 10;  // in days

void recordRecharges(const TrialClub& club) {
  const Value state = club.modeState("events", {{"paid", Value::record()}}), paid = state["paid"];
  const double newDiamonds = purchaseValueInDiamonds(club) - state["seen"].num();
  if (newDiamonds <= 0) return;
  paid.add(Value(club.now()).text(), newDiamonds);
  state.set("seen", purchaseValueInDiamonds(club));
  constexpr int keptDays = seriesLength + 1;  // the activity can last an hour longer when the clocks change
  for (const auto& [moment, amount] : paid.clone().entries())
    if (moment.num() < club.now() - keptDays * secondsPerDay) paid.take(moment);
}

// Each day lasts 24 hours, even when the clocks change. Only the last day can be shorter or longer.
Value paidByDay(const TrialClub& club, const char* kind) {
  const Value days = Value::list();
  const auto [beginsAt, endsAt] = latestActivityPeriod(club, kind);
  for (int day = 0; day < seriesLength; ++day) {
    const double from = beginsAt + day * secondsPerDay,
                 to = day + 1 < seriesLength ? from + secondsPerDay : endsAt;
    double sum = 0;
    for (const auto& [moment, amount] : club.modeState("events")["paid"].entries())
      if (from <= moment.num() && moment.num() < to) sum += amount.num();
    days.push(sum);
  }
  return days;
}

struct PaidDays {
  double price, days;
  Value contents;
};

Value rewardsFor(const TrialClub& club, const char* kind, const Value& paid,
                 const std::vector<PaidDays>& targets) {
  const Value rows = Value::list();
  for (const auto& [price, days, contents] : targets) {
    const Value dayCount =
        std::min(days, static_cast<double>(std::ranges::count_if(
                           paid.elements(), [&](const Value& sum) { return sum.num() >= price; })));
    rows.push({{"value", dayCount},
               {"condition", days},
               {"condition1", price},
               {"conditionDesc", "Days with " + Value(price).text() + " diamonds bought: " + dayCount.text() +
                                     '/' + Value(days).text()},
               {"contents", contents}});
  }
  return addRewardStatus(club, kind, rows);
}

Value dailyRecharge(const TrialClub& club) {
  const Value paid = paidByDay(club, dailyKind);
  return {{"param", paid},
          // One second earlier, so that the client shows the date of the last day
          {"endTime", latestActivityPeriod(club, dailyKind).endsAt - 1},
          {"list", rewardsFor(club, dailyKind, paid, {{60, 1, {{"m", 50'000}}}, {60, 3, {{"d", 60}}}})}};
}

Value severalRecharges(const TrialClub& club) {
  const Value paid = paidByDay(club, severalKind);
  // The client counts days of 24 hours. If the last day is longer, its last hours must not count as another day.
  const double lastDayEndsAt =
      latestActivityPeriod(club, severalKind).startsAt + seriesLength * secondsPerDay;
  return {{"param", paid},
          {"currTime", std::min(club.now(), lastDayEndsAt - 1)},
          {"list", rewardsFor(club, severalKind, paid,
                              {{60, 1, {{"m", 40'000}}}, {60, 5, {{"d", 50}}}, {300, 1, {{"d", 80}}}})}};
}

Value serverWidePurchases(const TrialClub& club) {
  constexpr int otherPlayersTotal = 4'200, step = 1'000, rewardCount = 10;
  const double total = otherPlayersTotal + growthThisPeriod(club, "ServerPay", purchaseValueInDiamonds(club));
  const Value rows = Value::list();
  for (int i = 1; i <= rewardCount; ++i) {
    const bool isEntitled =
        i <= activities::serverPayRewardsForEverybody || club.info["vip"]["lvl"].num() > 0;
    rows.push({{"value", total},
               {"condition", step * i},
               {"status", RewardStatus::statusFor(isEntitled && total >= step * i)},
               {"contents", {{"m", 10'000 * i}}}});
  }
  return {{"value", total}, {"list", addRewardStatus(club, "ServerPay", rows)}};
}

Value firstRechargeGift() { return {{"d", 100}, {"m", 100'000}}; }

Value firstRecharge(const TrialClub& club) {
  return {{"list", Value::list({{{"subID", 1},
                                 {"status", purchaseValueInDiamonds(club) > 0 ? RewardStatus::Received
                                                                              : RewardStatus::NotEarned},
                                 {"contents", firstRechargeGift()}}})}};
}

void sendFirstRechargeGift(const TrialClub& club) {
  const Value state = club.modeState("events");
  if (purchaseValueInDiamonds(club) <= 0 || state["thanked"].isTruthy()) return;
  state.set("thanked", true);
  sendMail(club, "Thank You", "This is the gift for your first top-up.", firstRechargeGift());
}

Value thanks(const TrialClub& club) {
  const PaymentTotal total = totalPaid(club);
  return {
      {"value", {{"fee", total.money}, {"d", total.receivedDiamonds}, {"vip", club.info["vip"].clone()}}}};
}

REGISTER(ServerActivity,
         {.kind = dailyKind,
          .name = "Daily Top-up",
          .desc = "Buy some diamonds every day.",
          .record = dailyRecharge,
          .durationDays = seriesLength},
         {.kind = severalKind,
          .name = "Top-up Series",
          .desc = "The more diamonds you buy a day, the more you get.",
          .record = severalRecharges,
          .durationDays = seriesLength,
          .pauseDays = 8},
         {.kind = "ServerPay",
          .name = "For Everybody",
          .desc = "The diamonds that all managers buy earn rewards for everybody, and two more for VIP 1 and "
                  "higher.",
          .record = serverWidePurchases,
          .durationDays = 14,
          .pauseDays = 7},
         {.kind = "FirstPay",
          .name = "First Top-up",
          .desc = "A gift for your first top-up or gift box. It comes by mail.",
          .record = firstRecharge,
          .durationDays = 30,
          .pauseDays = 0},
         {.kind = "FirstPayReset",
          .name = "Double Top-ups",
          .desc = "Every offer gives double diamonds once more.",
          .durationDays = 5,
          .pauseDays = 25},
         {.kind = "NewFirstPayReset",
          .name = "Top-up Days",
          .desc = "Every offer gives double diamonds once more.",
          .durationDays = 6,
          .pauseDays = 20},
         {.kind = "CBTDiamond",
          .name = "Thank You",
          .desc = "Your payments so far, and the diamonds they brought.",
          .record = thanks,
          .durationDays = 15,
          .pauseDays = endlessPause});

SERVE([](const TrialClub& club, GameServer& server) {
  server.beforeEachReply([=] {
    recordRecharges(club);
    sendFirstRechargeGift(club);
  });
});

}  // namespace
}  // namespace club
