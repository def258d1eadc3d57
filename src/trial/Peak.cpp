#include "trial/Peak.h"

#include <string>

#include "core/GameRules.h"
#include "core/Tables.h"
#include "trial/Timers.h"
#include "trial/Today.h"

namespace club {

constexpr int firstRank = 30;

Value peakTeamsOf(const Value& reply) {
  return {{"teamOrder", {{"peak1", 1}, {"peak2", 2}, {"peak3", 3}}},
          {"teamShow", {{"peak1", 1}, {"peak2", 0}, {"peak3", 1}}},
          {"teamFlag", Value::record({{"1", true}, {"2", true}, {"3", false}})},
          {"teamInfo", Value::record({{"1", reply}, {"2", reply}})}};
}

Value PeakState::loadState(const TrialClub& club) {
  return club.modeState("peak", {{"teams", Value::record()},
                                 {"order", {{"peak1", 1}, {"peak2", 2}, {"peak3", 3}}},
                                 {"shown", {{"peak1", 1}, {"peak2", 1}, {"peak3", 1}}},
                                 {"rank", firstRank},
                                 {"score", 0},
                                 {"series", Value::record()},
                                 {"past", Value::list()},
                                 {"videos", Value::record()},
                                 {"draws", 0}});
}

int PeakState::nextId() const { return state.add("draws", 1).toint(); }

void PeakState::count(const char* what, double times) const { today(club).add(what, times); }

double PeakState::scoreToday() const { return today(club)["peakScore"].num(); }

Value PeakState::rewardRowToday() const {
  const double score = scoreToday();
  for (const Value& step : tables()["PeakRewardNum"].items())
    if (score >= step["peakCountReward"].num()) return step;
  return {};
}

double PeakState::challengesLeft() const {
  const Value done = today(club);
  return challengesPerDay + done["peakBought"].num() - done["peakChallenges"].num();
}

double PeakState::secondsUntilRested() const { return secondsLeft(club, state, "playsAgain"); }

Value PeakState::teamAt(int index) const {
  for (int team = 1; team <= peak::teams; ++team)
    if (state["order"]["peak" + std::to_string(team)].toint() == index)
      return state["teams"][std::to_string(team - 1)];
  return {};
}

}  // namespace club
