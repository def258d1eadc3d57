// Activities are events with rewards. This adds one to the trial server:
//
//   Value wheel(const TrialClub& club) {
//     const Value rows = Value::list({{{"value", turns}, {"condition", 5}, {"contents", {{"d", 50}}}}, ...});
//     return {{"turns", turns}, {"list", addRewardStatus(club, "LuckWheel", rows)}};
//   }
//   REGISTER(ServerActivity, {"LuckWheel", "Lucky Wheel", "Turn it once a day.", wheel});
//
// Before the activity is repeated, the server clears `club.modeState("LuckWheel")`.
#pragma once

#include <functional>
#include <string>

#include "libs/Registered.h"
#include "trial/TrialClub.h"

namespace club {

struct ServerActivity {
  const char *kind, *name, *desc;
  // Returns the contents of the activity's tab, or an absent value if the player can't take part. By default,
  // the tab shows only the description.
  std::function<Value(const TrialClub& club)> record = [](const TrialClub&) { return Value::record(); };
  int durationDays = 10, pauseDays = 4;
  // When the activity has ended, the server mails all earned rewards in the record's `list`. This function
  // grants the others.
  void (*grantOtherRewards)(const TrialClub& club) = nullptr;
  bool isExtendedByMissedDays = false;
};
inline constexpr int endlessPause = 10'000;

struct ActivityPeriod {
  double startsAt, endsAt;
};
ActivityPeriod latestActivityPeriod(const TrialClub& club, const std::string& kind);
bool isActive(const TrialClub& club, const std::string& kind);
Value findActivity(const TrialClub& club, const std::string& kind);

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

double loginDayCount(const TrialClub& club);
void recordSkillUpgrade(const TrialClub& club);

double activitiesLastListedAt(const TrialClub& club);
bool hasOpenedActivity(const TrialClub& club, const std::string& kind);

// Returns the growth of `total` since the first call in this period, which stores the total. In an activity's
// first period, returns the whole total.
// If an activity counts several totals, each needs its own `totalName`.
double growthThisPeriod(const TrialClub& club, const std::string& kind, double total,
                        const char* totalName = "all");

// Rewards that the list of activities doesn't contain, although the client collects them in the same way
struct RewardsOnOtherScreens {
  const char* kind;
  Value (*rows)(const TrialClub& club);  // returns the result of `addRewardStatus`
};

// Fills in the `subID` and `status` of each reward. If several activities have the same kind, each needs its
// own `id`.
Value addRewardStatus(const TrialClub& club, const std::string& kind, const Value& rows, int id = 1);

// Call this when an event has ended. Sends the earned rewards among `rewards`, which must have a `status`.
void mailUncollectedRewards(const TrialClub& club, const std::string& event, const Value& rewards);

// Returns an absent value if the exchange event isn't active.
Value giveRandomEventItem(const TrialClub& club);

}  // namespace club
