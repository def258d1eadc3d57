// A gift for new players, and a gift for every day
#include <cmath>

#include "core/Tables.h"
#include "rules/AccountConstants.h"
#include "trial/Timers.h"
#include "trial/activities/Activities.h"

namespace club {
namespace {

Value welcome(const TrialClub& club) {
  return {
      {"list", addRewardStatus(club, "CumulativeLoginSelf",
                               Value::list({{{"value", 1}, {"condition", 1}, {"contents", {{"d", 50}}}}}))}};
}

Value dailyGift(const TrialClub& club) {
  const auto packets = tables()["RedPacket"].entriesView();
  const Value packet = packets[static_cast<size_t>(std::abs(dayNumber(club))) % packets.size()].key,
              gift = {{"subID", dayNumber(club)},
                      {"status", RewardStatus::statusFor(isActive(club, "DailyLogin"))},
                      {"contents", {{"m", 15'000}, {"redPacket", makeItemList(packet)}}}};
  return {{"list", addRewardStatus(club, "DailyLogin", Value::list({gift}))}};
}

REGISTER(ServerActivity,
         {.kind = "CumulativeLoginSelf",
          .name = "Welcome Gifts",
          .desc = "It is good to have you here.",
          .record = welcome,
          .durationDays = 10,
          .pauseDays = endlessPause},
         {.kind = "DailyLogin",
          .name = "Daily Gift",
          .desc = "A gift for every day.",
          .record = dailyGift,
          .durationDays = 21,
          .pauseDays = 0});

}  // namespace
}  // namespace club
