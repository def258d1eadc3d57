// Events that reward everyday actions, such as spending diamonds
#include <algorithm>
#include <string>
#include <vector>

#include "libs/Text.h"
#include "trial/activities/Activities.h"
#include "trial/charge/Payments.h"

namespace club {
namespace {

double spentDiamonds(const TrialClub& club) { return club.modeState("spent")["d"].num(); }
double skillUpgradeCount(const TrialClub& club) { return club.modeState("raised")["skills"].num(); }

struct RewardStep {
  double condition;
  const char* currency;
  double amount;
};

auto rewardsFor(const char* kind, double (*total)(const TrialClub&), std::vector<RewardStep> steps,
                std::string description = "", int id = 1) {
  return [=](const TrialClub& club) -> Value {
    const Value rows = Value::list();
    for (const auto& [condition, currency, amount] : steps)
      rows.push({{"value", std::min(condition, growthThisPeriod(club, kind, total(club)))},
                 {"condition", condition},
                 {"conditionDesc", join(split(description, "#"), Value(condition).text())},
                 {"contents", Value::record({{currency, amount}})}});
    return {{"id", id}, {"list", addRewardStatus(club, kind, rows, id)}};
  };
}

REGISTER(ServerActivity,
         {.kind = "CumulativeConsumeSelf",
          .name = "Spending Rewards",
          .desc = "Rewards for the diamonds that you spend in your first days.",
          .record = rewardsFor("CumulativeConsumeSelf", spentDiamonds,
                               {{100, "m", 50'000}, {500, "sp", 60}, {2'000, "d", 200}}),
          .durationDays = 10,
          .pauseDays = endlessPause},
         {.kind = "CumulativeConsume",
          .name = "Big Spenders",
          .desc = "Every diamond that you spend counts.",
          .record = rewardsFor("CumulativeConsume", spentDiamonds,
                               {{200, "m", 80'000}, {1'000, "d", 100}, {5'000, "d", 600}}),
          .durationDays = 12,
          .pauseDays = 6},
         {.kind = "CumulativeConsume",
          .name = "Harbour Spenders",
          .desc = "Every diamond that you spend counts here, too.",
          .record = rewardsFor("CumulativeConsume", spentDiamonds,
                               {{150, "m", 60'000}, {800, "sp", 60}, {3'000, "d", 300}}, "", 2),
          .durationDays = 12,
          .pauseDays = 6},
         {.kind = "SerialConsume",
          .name = "Spending Week",
          .desc = "Rewards for the diamonds that you spend this week.",
          .record = rewardsFor("SerialConsume", spentDiamonds,
                               {{50, "m", 30'000}, {300, "m", 200'000}, {900, "d", 90}}, "Diamonds spent:"),
          .durationDays = 7,
          .pauseDays = 14},
         {.kind = "CumulativePay",
          .name = "Top-up Rewards",
          .desc = "Rewards for all the diamonds that you buy.",
          .record = rewardsFor("CumulativePay", purchaseValueInDiamonds,
                               {{60, "m", 100'000}, {300, "d", 60}, {980, "d", 200}}),
          .durationDays = 9,
          .pauseDays = 5},
         {.kind = "CumulativeLogin",
          .name = "Loyal Managers",
          .desc = "Come back every day.",
          .record = rewardsFor("CumulativeLogin", loginDayCount,
                               {{1, "m", 20'000}, {3, "d", 50}, {7, "d", 150}}, "Day #")},
         {.kind = "SkillReward",
          .name = "Skill Week",
          .desc = "Upgrade the skills of your players.",
          .record = rewardsFor("SkillReward", skillUpgradeCount,
                               {{1, "m", 50'000}, {5, "d", 30}, {20, "d", 100}}),
          .durationDays = 7,
          .pauseDays = 7});

}  // namespace

void recordSkillUpgrade(const TrialClub& club) { club.modeState("raised").add("skills", 1); }

}  // namespace club
