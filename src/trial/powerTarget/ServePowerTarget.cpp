// The Power Target challenge: seven clubs, and a reward for beating each of them
#include <algorithm>
#include <cmath>

#include "core/Tables.h"
#include "libs/Durations.h"
#include "rules/AccountConstants.h"
#include "rules/TableConstants.h"
#include "trial/Serve.h"
#include "trial/activities/Activities.h"

namespace club {
namespace {

constexpr const char* kind = "PowerTarget";
constexpr double cooldown = 10 * secondsPerMinute;
constexpr double neededPowerRatio = 0.95;

Value teams() { return tables()["PowerTargetSelfTeam"]; }

// All clubs grow by this factor, so that the challenge stays hard for strong players. The strongest club that the
// player can match becomes exactly as strong as he is. The table is sorted by power.
double powerFactorFor(const TrialClub& club) {
  const double power = managerRow(club)["power"].num();
  double powerFactor = 1;
  const auto rows = teams().entriesView();
  // Leaves out the last club, which must be stronger than the player
  for (const auto& [team, row] : rows.first(rows.size() - 1))
    if (row["power"].num() <= power) powerFactor = power / row["power"].num();
  return powerFactor;
}

Value stateOf(const TrialClub& club) {
  const Value state = club.modeState(kind, {{"won", Value::record()}, {"recovers", 0}});
  if (!state.has("growth")) state.set("growth", powerFactorFor(club));
  return state;
}

Value rewardOf(int level) {
  constexpr int lastLevel = 7;
  constexpr const char* sticker = "74";
  const Value reward = {{"d", 20 * level}, {"item", makeItemList(1001, 5 * level)}};
  if (level == lastLevel)
    reward.set("paster", makeItemList(sticker));
  else
    reward.set("pasterPiece",
               makeItemList(level % 2 == 0 ? PasterMainType::Month : PasterMainType::Week, 2 * level));
  return reward;
}

Value challengeOf(const TrialClub& club) {
  const Value state = stateOf(club), rows = Value::list();
  int level = 0;
  for (const auto& [team, row] : teams().entries()) {
    ++level;
    const bool isWon = state["won"].has(std::to_string(level));
    rows.push(
        {{"team", team},
         {"value", std::floor(withScaledPower(row, state["growth"].num())["power"].num() * neededPowerRatio)},
         {"status", RewardStatus::statusFor(isWon)},
         {"contents", rewardOf(level)}});
  }
  return {{"list", addRewardStatus(club, kind, rows)},
          {"cd", secondsLeft(club, state, "recovers")},
          {"remainTime", latestActivityPeriod(club, kind).endsAt - club.now()}};
}

Value fight(const TrialClub& club, GameServer& server, const Value& subID) {
  const Value state = stateOf(club), challenge = challengeOf(club),
              level = challenge["list"][static_cast<size_t>(std::max(0, subID.toint() - 1))];
  if (level["status"] != RewardStatus::NotEarned) throw Refused{"You have already beaten this club."};
  if (challenge["cd"].num() > 0) throw Refused{"Your team needs a break. Please wait."};
  return beginMatch(
      club, server,
      matchAgainst(club, withScaledPower(teams()[level["team"]], state["growth"].num()), "powerTarget"),
      [=, periodStart = latestActivityPeriod(club, kind).startsAt](const PlayedMatch& played) {
        // The activity has restarted, so the result doesn't count
        if (latestActivityPeriod(club, kind).startsAt != periodStart) return Value::record();
        if (played.isWon())
          state["won"].set(subID.text(), true);
        else
          state.set("recovers", club.now() + cooldown);
        return Value::record();
      });
}

REGISTER(ServerActivity, {.kind = kind,
                          .name = "Power Target",
                          .desc = "Beat seven clubs, each stronger than the one before.",
                          .record = challengeOf,
                          .durationDays = 8,
                          .pauseDays = 0});

SERVE([](const TrialClub& club, GameServer& server) {
  server.counter("questLimit", [=]() -> Value {
    const Value list = challengeOf(club)["list"];
    return std::ranges::count_if(list.elements(),
                                 [](const Value& level) { return level["status"] == RewardStatus::Earned; });
  });
  server.on("activity/activityTimeLimitChallengeInfo",
            [=](const Value&) -> Value { return {{"list", challengeOf(club)}}; });
  server.on("activity/activityTimeLimitChallengeFight", ifActive(club, kind, [=, &server](const Value& body) {
              return fight(club, server, body["subId"]);
            }));
});

}  // namespace
}  // namespace club
