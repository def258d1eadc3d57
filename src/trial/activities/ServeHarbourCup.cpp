// The Harbour Cup: eight matches, each against a stronger club
#include <algorithm>
#include <array>

#include "core/Tables.h"
#include "rules/AccountConstants.h"
#include "trial/Serve.h"
#include "trial/activities/Activities.h"

namespace club {
namespace {

struct Round {
  const char* rival;
  std::array<int, 2> boxes;
};
constexpr Round rounds[] = {{"C101", {4011}}, {"C201", {4012}}, {"C301", {4013}}, {"C401", {4014}},
                            {"C501", {4015}}, {"C601", {122}},  {"C701", {3024}}, {"C801", {3025, 3026}}};

Value prizeOf(const Round& round, double diamonds) {
  const Value prize = {{"d", diamonds}};
  for (const int box : round.boxes)
    if (box > 0) addReward(prize, {{"item", makeItemList(box)}});
  return prize;
}

Value cup(const TrialClub& club) {
  const Value rows = Value::list();
  for (const Round& round : rounds)
    rows.push({{"subID", round.rival},
               {"value", tables()["LeagueTeam"][round.rival]["power"]},
               {"status", RewardStatus::statusFor(club.modeState("TimeLimitChallenge").has(round.rival))},
               {"contents", prizeOf(round, 10 * (rows.size() + 1))}});
  return {{"list", addRewardStatus(club, "TimeLimitChallenge", rows)}};
}

Value playRound(const TrialClub& club, GameServer& server, const Value& rival) {
  if (std::ranges::find(rounds, rival.text(), &Round::rival) == std::end(rounds))
    throw Refused{"This club isn't in the cup."};
  return beginMatch(club, server, matchAgainst(club, tables()["LeagueTeam"][rival], "cup"),
                    [=](const PlayedMatch& played) {
                      if (played.isWon()) club.modeState("TimeLimitChallenge").set(rival, true);
                      return Value::record();
                    });
}

REGISTER(ServerActivity, {.kind = "TimeLimitChallenge",
                          .name = "Harbour Cup",
                          .desc = "Eight rounds, each against a stronger club.",
                          .record = cup,
                          .durationDays = 9,
                          .pauseDays = 9});

SERVE([](const TrialClub& club, GameServer& server) {
  server.on("activity/activityHalverdCupFight",
            ifActive(club, "TimeLimitChallenge",
                     [=, &server](const Value& body) { return playRound(club, server, body["subId"]); }));
});

}  // namespace
}  // namespace club
