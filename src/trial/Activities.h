// The activities of the trial server. Each mode registers its own activities in its file:
//
//     Value wheel(const TrialClub& club) {
//       const Value rows = Value::list({{{"value", turns}, {"condition", 5}, {"contents", {{"d", 50}}}}, ...});
//       return {{"turns", turns}, {"list", rewardRows(club, "LuckWheel", rows)}};
//     }
//     REGISTER(ServedActivity, {"LuckWheel", "Lucky Wheel", "Turn it once a day.", wheel});
//
// `ServeActivities.cpp` adds the dates and the order. An activity's tab has a red dot while a row of `list`
// has a reward that can be collected. The tab of a new activity also has a red dot until the player has
// opened the tab. A record can set `waits` to show the red dot for other reasons.
//
// Most activities start again after a pause. Their rewards can then be earned again, and the state under
// their kind is empty: `club.modeState("LuckWheel")`. State that must survive, such as items for an exchange,
// needs another name.
#pragma once

#include <functional>
#include <string>

#include "libs/Registered.h"
#include "trial/TrialClub.h"

namespace club {

struct ServedActivity {
  const char *kind, *name, *desc;
  // Returns an absent value if the activity isn't available to this player
  std::function<Value(const TrialClub& club)> record;
  int duration = 10, pause = 4;  // days
  void (*payUncollectedRewards)(const TrialClub& club) = nullptr;
  bool pausesWithoutLogin = false;  // if true, days without a login don't shorten the activity
};
inline constexpr int endlessPause = 10'000;  // an activity with this `pause` never starts again

// The start and the end of an activity, in seconds since 1970
struct ActivityPeriod {
  double startsAt, endsAt;
};
ActivityPeriod latestActivityPeriod(const TrialClub& club, const std::string& kind);
bool isActive(const TrialClub& club, const std::string& kind);
// Returns the activity's row in the client's list, or an absent value if the activity is inactive
Value activityRecordOf(const TrialClub& club, const std::string& kind);

// Refuses requests after the activity has ended:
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

// Value of the player's purchases so far, in diamonds
inline double totalPurchaseValue(const TrialClub& club) { return club.info["vip"]["d"].num(); }
struct PaymentTotal {
  double money = 0, diamonds = 0;
};
PaymentTotal totalPaid(const TrialClub& club);  // real money, and the diamonds received for it
double daysPlayed(const TrialClub& club);
void countSkillUpgrade(const TrialClub& club);

// Time of the client's last request for the list of activities
double activitiesLastListedAt(const TrialClub& club);
bool hasOpenedActivity(const TrialClub& club, const std::string& kind);

// Returns how much `total`, such as the number of diamonds spent, has grown since the activity last started.
// In the activity's first period, returns the whole total. An activity with several totals needs a
// `totalName` for each.
double growthInPeriod(const TrialClub& club, const std::string& kind, double total,
                      const char* totalName = "all");

// Merges `more` into `done`. If both contain a number under the same key, keeps the larger number.
void mergeMaximum(const Value& done, const Value& more);

// Rewards on other screens that the client collects with the activities' requests
struct ServedRewards {
  const char* kind;
  Value (*rows)(const TrialClub& club);  // from `rewardRows`
};

// Adds `status` and `subID` to reward rows. A reward is earned when the row's `value` reaches its
// `condition`, unless the row already has a `status`. The client collects each reward once by its `subID`.
// Several activities of one kind need different `id`s.
Value rewardRows(const TrialClub& club, const std::string& kind, const Value& rows, int id = 1);

// During some activities, the next purchase of energy and the income from league matches are multiplied by
// these factors
double energyMultiplier(const TrialClub& club);
inline int leagueMoneyMultiplier(const TrialClub& club) { return isActive(club, "CareerDouble") ? 2 : 1; }

// Gives the player a random event item for a win in the story, and returns the item in the reply's format
Value giveEventItem(const TrialClub& club);

}  // namespace club
