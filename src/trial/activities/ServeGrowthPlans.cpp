// Two plans that the player can buy. They give him rewards as his manager level rises.
#include <string>

#include "libs/Durations.h"
#include "rules/AccountConstants.h"
#include "trial/Serve.h"
#include "trial/activities/Activities.h"

namespace club {
namespace {

struct PlanOffer {
  const char *kind, *currency;
  double price;
  const char* rewardCurrency;
  double rewardAmount;
};
constexpr PlanOffer plans[] = {{"GrowthPlanLevel", "d", 500, "d", 150},
                               {"GrowthPlan", "m", 200'000, "m", 60'000}};

// A plan is on sale for ten days. Players who have bought it can collect its rewards until the activity ends.
Value planOf(const TrialClub& club, const PlanOffer& plan) {
  constexpr int levels[] = {10, 20, 30, 40, 50};
  constexpr double saleSeconds = 10 * secondsPerDay;
  const auto [beginsAt, endsAt] = latestActivityPeriod(club, plan.kind);
  const double saleSecondsLeft = beginsAt + saleSeconds - club.now();
  const bool isBought = club.modeState(plan.kind)["bought"].isTruthy();
  if (!isBought && saleSecondsLeft <= 0) return {};
  const Value rows = Value::list(), level = club.info["lvl"];
  for (const int requiredLevel : levels)
    rows.push({{"value", level},
               {"condition", requiredLevel},
               {"status", RewardStatus::statusFor(isBought && level.num() >= requiredLevel)},
               {"conditionDesc", "Squad level " + std::to_string(requiredLevel) + " (now {1})"},
               {"diamond", plan.price},
               {"currencyType", plan.currency},
               {"contents", Value::record({{plan.rewardCurrency, plan.rewardAmount}})}});
  return {{"type", plan.kind},
          {"id", 1},
          {"title", "Invest in your club"},
          {"isBuy", isBought},
          {"remainTime", saleSecondsLeft},
          {"showRemainTime", endsAt - club.now()},
          {"list", addRewardStatus(club, plan.kind, rows)}};
}

Value buyPlan(const TrialClub& club, const Value& kind) {
  for (const PlanOffer& plan : plans) {
    if (kind != plan.kind || planOf(club, plan).isAbsent()) continue;
    const Value state = club.modeState(plan.kind);
    if (state["bought"].isTruthy()) throw Refused{"You have already bought this plan."};
    club.pay(plan.currency, plan.price);
    state.set("bought", true);
    return Value::record({{"1", findActivity(club, plan.kind)}});
  }
  throw Refused{"This plan isn't on sale."};
}

constexpr const char* description =
    "Buy the plan to collect a reward at every tenth squad level. It pays back more than it costs.";
REGISTER(ServerActivity,
         {.kind = "GrowthPlanLevel",
          .name = "Growth Plan",
          .desc = description,
          .record = [](const TrialClub& club) { return planOf(club, plans[0]); },
          .durationDays = 60,
          .pauseDays = 10,
          .isExtendedByMissedDays = true},
         {.kind = "GrowthPlan",
          .name = "Savings Plan",
          .desc = description,
          .record = [](const TrialClub& club) { return planOf(club, plans[1]); },
          .durationDays = 60,
          .pauseDays = 20,
          .isExtendedByMissedDays = true});

SERVE([](const TrialClub& club, GameServer& server) {
  server.on("activity/buyGrowthPlan", [=](const Value& body) { return buyPlan(club, body["type"]); });
});

}  // namespace
}  // namespace club
