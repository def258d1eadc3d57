// A refund of a part of all spending, which the player can collect in the last days of the event
#include <cmath>

#include "libs/Durations.h"
#include "rules/AccountConstants.h"
#include "trial/activities/Activities.h"

namespace club {
namespace {

Value belatedGift(const TrialClub& club) {
  constexpr int refundDivisor = 10;
  constexpr double collectionPeriod = 2 * secondsPerDay;
  const auto [beginsAt, endsAt] = latestActivityPeriod(club, "BelatedGift");
  const double collectableAt = endsAt - collectionPeriod;
  const Value rows = Value::list();
  for (const char* currency : {"d", "m"}) {
    const double spent =
        growthThisPeriod(club, "BelatedGift", club.modeState("spent")[currency].num(), currency);
    rows.push({{"titleWord", "Spent"},
               {"status", RewardStatus::statusFor(spent > 0 && club.now() >= collectableAt)},
               {"rebateType", currency},
               {"rebateConsumeNum", spent},
               {"rebateProportion", refundDivisor},
               {"rebateBeginTime", collectableAt},
               {"rebateEndTime", endsAt},
               {"contents", Value::record({{currency, std::ceil(spent / refundDivisor)}})}});
  }
  return {{"sort", 40},
          {"descTip", "Once the spending period is over, you have two days to collect each refund."},
          {"activityEndTime", collectableAt},
          {"list", addRewardStatus(club, "BelatedGift", rows)}};
}
REGISTER(ServerActivity, {.kind = "BelatedGift",
                          .name = "Spending Refund",
                          .desc = "Part of what you spend comes back. Bets and transfers don't count.",
                          .record = belatedGift,
                          .durationDays = 8,
                          .pauseDays = 6});

}  // namespace
}  // namespace club
