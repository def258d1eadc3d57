#include "trial/Peak.h"

#include <string>

#include "core/GameRules.h"
#include "core/Tables.h"
#include "trial/Moments.h"
#include "trial/Today.h"

namespace club {

constexpr int firstRank = 30;

Value peakTeamsOf(const Value& told) {
  return {{"teamOrder", {{"peak1", 1}, {"peak2", 2}, {"peak3", 3}}},
          {"teamShow", {{"peak1", 1}, {"peak2", 0}, {"peak3", 1}}},
          {"teamFlag", Value::record({{"1", true}, {"2", true}, {"3", false}})},
          {"teamInfo", Value::record({{"1", told}, {"2", told}})}};
}

Value Summit::rememberedOf(const SampleAccount& club) {
  return club.remembered("peak", {{"teams", Value::record()},
                                  {"order", {{"peak1", 1}, {"peak2", 2}, {"peak3", 3}}},
                                  {"shown", {{"peak1", 1}, {"peak2", 1}, {"peak3", 1}}},
                                  {"rank", firstRank},
                                  {"score", 0},
                                  {"series", Value::record()},
                                  {"past", Value::list()},
                                  {"videos", Value::record()},
                                  {"draws", 0}});
}

int Summit::next() const { return state.add("draws", 1).toint(); }

void Summit::count(const char* what, double times) const { today(club).add(what, times); }

double Summit::scoreOfToday() const { return today(club)["peakScore"].num(); }

Value Summit::stepOfToday() const {
  const double score = scoreOfToday();
  for (const Value& step : tables()["PeakRewardNum"].items())
    if (score >= step["peakCountReward"].num()) return step;
  return {};
}

double Summit::challengesLeft() const {
  const Value done = today(club);
  return challengesADay + done["peakBought"].num() - done["peakChallenges"].num();
}

double Summit::untilRested() const { return timeLeft(club, state, "playsAgain"); }

Value Summit::teamAt(int place) const {
  for (int team = 1; team <= peak::teams; ++team)
    if (state["order"]["peak" + std::to_string(team)].toint() == place)
      return state["teams"][std::to_string(team - 1)];
  return {};
}

}  // namespace club
