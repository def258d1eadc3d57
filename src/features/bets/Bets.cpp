#include "features/bets/Bets.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "core/Lang.h"
#include "core/Tables.h"
#include "game/account/PlayerInfoModel.h"
#include "game/items/Grant.h"
#include "game/pay/Cost.h"
#include "libs/Durations.h"
#include "libs/Text.h"
#include "rules/GameRules.h"
#include "tessel/ReplyListeners.h"

namespace club::bets {
namespace {

constexpr double longestWait = 10 * secondsPerMinute;

std::string durationText(double seconds, const char* hoursKey, const char* daysKey) {
  const bool isLong = seconds >= secondsPerDay;
  return trans(isLong ? daysKey : hoursKey,
               std::floor(std::max(0.0, seconds) / (isLong ? secondsPerDay : secondsPerHour)));
}

double limitFor(const char* rangeField, double level) {
  for (const auto& [id, row] : tables()["QuizLotteryLimit"].entries())
    if (row[rangeField][0].num() <= level && level <= row[rangeField][1].num()) return row["quizPrice"].num();
  return 0;
}

COSTS({lotteryStake.path,
       [](const Reply& reply) -> Value { return {{"type", "m"}, {"num", reply.val["m"]}}; }});

// Grants the prize even if the page has closed.
LISTEN_TO_REPLIES([](ReplyListeners& on) {
  on.reply[lotteryBonus.path].push_back([](const Reply& reply) { grant(reply.val); });
});

}  // namespace

double Match::odds(int result) const {
  return record["globalStakeInfo"]["odds"][std::to_string(result)].num();
}
double Match::stake(int result) const {
  return record["selfStakeInfo"]["stake"][std::to_string(result)]["stakeNumber"].num();
}
double Match::totalStakeInMillions() const {
  double sum = 0;
  for (int result = 1; result <= resultCount; ++result) sum += stake(result);
  return sum;
}

// Adds one to each stake, so that a match without stakes shows equal shares.
std::array<int, resultCount> Match::shares() const {
  std::array<double, resultCount> stakes{};
  double sum = 0;
  for (int result = 1; result <= resultCount; ++result) {
    stakes[result - 1] = 1 + record["globalStakeInfo"]["stake"][std::to_string(result)].num();
    sum += stakes[result - 1];
  }
  const int win = static_cast<int>(100 * stakes[0] / sum), draw = static_cast<int>(100 * stakes[1] / sum);
  return {win, draw, 100 - win - draw};
}

double Match::bettingEndsAt() const {
  return record[record.has("stakeEndTime") ? "stakeEndTime" : "beginTime"].num();
}
double Match::endsAt() const { return record["beginTime"].num() + matchDuration; }

std::string Match::timeText() const {
  const double secondsLeft = bettingEndsAt() - now;
  switch (status()) {
    case Before:
      return secondsLeft >= secondsPerHour
                 ? trans("lottery_hours_to_stake_end", std::floor(secondsLeft / secondsPerHour))
                 : trans("lottery_minutes_to_stake_end",
                         std::max(1.0, std::floor(secondsLeft / secondsPerMinute)));
    case Running: return trans("lottery_in_match");
    case Finished:
      return durationText(std::max<double>(secondsPerHour, now - endsAt()), "lottery_hours_after_match_end",
                          "lottery_days_after_match_end");
  }
  return trans("lottery_canceled");
}

std::string oddsText(double odds) { return format("%.2f", odds); }

std::vector<Match> matchesOf(const activities::Activity& activity) {
  std::vector<Match> all;
  for (const Value& record : activity.rows()) all.push_back({record, activity.record["serverTime"].num()});
  std::ranges::stable_sort(all, {}, [](const Match& match) {
    const int band = match.status() == Match::Before ? 0 : match.status() == Match::Finished ? 2 : 1;
    return std::tuple(band, -match.record["beginTime"].num());
  });
  return all;
}

double secondsFromReplyToUpdate(const activities::Activity& activity) {
  const double now = activity.record["serverTime"].num();
  double wait = std::min(longestWait, activity.record["endTime"].num() - now);
  for (const Match& match : matchesOf(activity))
    for (const double moment : {match.bettingEndsAt(), match.endsAt()})
      if (moment > now) wait = std::min(wait, moment - now);
  return std::max(wait, minSecondsBetweenUpdates);
}

double maxStakePerMatch() {
  const PlayerInfoModel player;
  return std::max(limitFor("teamLevelLimit", player.getLevel()),
                  limitFor("vipLevelLimit", player.getVipLevel()));
}

}  // namespace club::bets
