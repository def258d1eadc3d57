// The activities that the trial server has on. A mode adds its own in its file:
//
//   Value wheel(const TrialClub& club) {
//     const Value rows = Value::list({{{"value", turns}, {"condition", 5}, {"contents", {{"d", 50}}}}, ...});
//     return {{"turns", turns}, {"list", rewardRows(club, "LuckWheel", rows)}};
//   }
//   REGISTER(ServedActivity, {"LuckWheel", "Lucky Wheel", "Turn it once a day.", wheel});
//
// Dates and order are added. Its tab has a mark while a row of `list` can be claimed, and as news until it was
// opened; where something else waits, the record has `isWaiting`.
//
// Each ends, and comes back after a while. Then its rewards can be earned anew, and what is remembered under
// its kind is empty again: `club.remembered("LuckWheel")`. What the player keeps, such as things to exchange,
// stands under another name.
#pragma once

#include <functional>
#include <string>

#include "libs/Registered.h"
#include "trial/TrialClub.h"

namespace club {

struct ServedActivity {
  const char *kind, *name, *desc;
  // Absent if it isn't for him
  std::function<Value(const TrialClub& club)> record;
  int duration = 10, pause = 4;                           // days
  void (*payRemaining)(const TrialClub& club) = nullptr;  // what it owes him once it is over
  bool isPaid = false;                                    // or on sale: only days on which he was here count
};
inline constexpr int neverRepeats = 10'000;  // as a pause: it comes once

// Seconds since 1970
struct ActivityPeriod {
  double startsAt, endsAt;
};
ActivityPeriod periodOf(const TrialClub& club, const std::string& kind);  // the latest one
bool isActive(const TrialClub& club, const std::string& kind);
Value activityOf(const TrialClub& club, const std::string& kind);  // as the list has it, if it is on

// Whatever is played, paid or won there is refused once it is over:
//
//   server.on("luckWheel/dial", ifActive(club, "LuckWheel", [=](const Value&) { return turn(club); }));
void requireActive(const TrialClub& club, const std::string& kind);
template <class F>
auto ifActive(const TrialClub& club, const std::string& kind, F answer) {
  return [=](const Value& body) {
    requireActive(club, kind);
    return answer(body);
  };
}

// Of all time: diamonds that he has paid for, and days on which he was here
inline double recharged(const TrialClub& club) { return club.info["vip"]["d"].num(); }
struct PaymentTotal {
  double money = 0, diamonds = 0;
};
PaymentTotal totalPaid(const TrialClub& club);  // real money, and what came for it
double daysPlayed(const TrialClub& club);
void countSkillLevel(const TrialClub& club);  // by a level, by whatever means

// When he was last told of all that is on, and whether he has looked at one since it began
double lastListedAt(const TrialClub& club);
bool hasBeenOpened(const TrialClub& club, const std::string& kind);

// How much of a total, such as all diamonds that were ever spent, belongs to the latest period. A kind that
// counts several names them.
double sincePeriodStart(const TrialClub& club, const std::string& kind, double total, const char* of = "all");

// What was done in either of two records counts: the first gets what the second has more.
void mergeMaximum(const Value& done, const Value& more);

// Rewards that are claimed as those of activities are, but stand elsewhere
struct ServedRewards {
  const char* kind;
  Value (*rows)(const TrialClub& club);  // from `rewardRows`
};

// Rewards that are earned once `value` reaches `condition`, or as their own `status` says. By its `subID`,
// which it gets if it has none, the common requests claim each of them once. Several activities of a kind
// have an `id` each.
Value rewardRows(const TrialClub& club, const std::string& kind, const Value& rows, int id = 1);

// How much energy the next purchase brings, and a match of the league money, times what is usual
double energyMultiplier(const TrialClub& club);
inline int leagueMoneyMultiplier(const TrialClub& club) { return isActive(club, "CareerDouble") ? 2 : 1; }

// What the exchange's event adds to a match that was won: `exchangeReward` of its settlement
Value eventDrops(const TrialClub& club);

}  // namespace club
