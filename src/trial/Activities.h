// The trial server's activities: events with rewards, most of which last a few days. Each mode registers its
// own activities in its file:
//
//   Value wheel(const TrialClub& club) {
//     const Value rows = Value::list({{{"value", turns}, {"condition", 5}, {"contents", {{"d", 50}}}}, ...});
//     return {{"turns", turns}, {"list", addRewardStatus(club, "LuckWheel", rows)}};
//   }
//   REGISTER(ServerActivity, {"LuckWheel", "Lucky Wheel", "Turn it once a day.", wheel});
//
// A new activity's tab has a red dot until the player opens it. Any tab has a red dot while `list`
// contains a reward to collect, or while the function returns a record in which `waits` is true.
//
// Most activities restart after a pause. The restart clears `club.modeState("LuckWheel")`, the state stored
// under the activity's kind. Store anything that must survive the restart under another name.
#pragma once

#include <functional>
#include <string>

#include "libs/Registered.h"
#include "trial/TrialClub.h"

namespace club {

struct ServerActivity {
  const char *kind, *name, *desc;
  // Returns the contents of the activity's tab, or an absent value if the player can't take part
  std::function<Value(const TrialClub& club)> record;
  int duration = 10, pause = 4;  // days
  void (*grantUncollectedRewards)(const TrialClub& club) = nullptr;
  bool countsOnlyLoginDays = false;
};
inline constexpr int neverRepeats = 10'000;

struct ActivityPeriod {
  double startsAt, endsAt;
};
ActivityPeriod latestActivityPeriod(const TrialClub& club, const std::string& kind);
bool isActive(const TrialClub& club, const std::string& kind);
Value activityRecordOf(const TrialClub& club, const std::string& kind);

// Refuses requests after the activity has ended:
//
//   server.on("luckWheel/dial", ifActive(club, "LuckWheel", [=](const Value&) { return turn(club); }));
void requireActive(const TrialClub& club, const std::string& kind);
template <class F>
auto ifActive(const TrialClub& club, const std::string& kind, F handler) {
  return [=](const Value& body) {
    requireActive(club, kind);
    return handler(body);
  };
}

inline double totalPurchasesInDiamonds(const TrialClub& club) { return club.info["vip"]["d"].num(); }
struct PaymentTotal {
  double money = 0, diamonds = 0;
};
PaymentTotal totalPaid(const TrialClub& club);
double loginDayCount(const TrialClub& club);
void recordSkillUpgrade(const TrialClub& club);

double activitiesLastListedAt(const TrialClub& club);
bool hasOpenedActivity(const TrialClub& club, const std::string& kind);

// Returns how much `total`, such as the diamonds spent, has grown since the activity last started. The first
// time that an activity runs, earlier amounts count, too. An activity with several totals needs a different
// `totalName` for each.
double growthThisPeriod(const TrialClub& club, const std::string& kind, double total,
                        const char* totalName = "all");

void mergeKeepingLarger(const Value& target, const Value& source);

// Rewards that the client shows on other screens, but collects with the request for activity rewards
struct RewardsOnOtherScreens {
  const char* kind;
  Value (*rows)(const TrialClub& club);  // returns the result of `addRewardStatus`
};

// Adds a `subID` and a `status` to reward rows that don't have them. A reward is earned when its `value`
// reaches its `condition`. If several activities have the same kind, each needs its own `id`.
Value addRewardStatus(const TrialClub& club, const std::string& kind, const Value& rows, int id = 1);

double energyPurchaseMultiplier(const TrialClub& club);
inline int leagueIncomeMultiplier(const TrialClub& club) { return isActive(club, "CareerDouble") ? 2 : 1; }

// If the exchange event is active, gives the club a random event item, and returns it for the reply.
Value giveRandomEventItem(const TrialClub& club);

}  // namespace club
