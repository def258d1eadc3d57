#include "trial/Peak.h"

#include <string>

#include "trial/Moments.h"
#include "trial/Shop.h"

namespace club {

constexpr int firstRank = 30;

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

int Summit::next() const {
  state.set("draws", state["draws"].num() + 1);
  return state["draws"].toint();
}

Value Summit::done() const { return today(club); }

void Summit::count(const char* what, double times) const { done().set(what, done()[what].num() + times); }

double Summit::scoreOfToday() const { return done()["peakScore"].num(); }

double Summit::challengesLeft() const {
  return challengesADay + done()["peakBought"].num() - done()["peakChallenges"].num();
}

double Summit::untilRested() const { return timeLeft(club, state, "playsAgain", rest); }

Value Summit::teamAt(int place) const {
  for (int team = 1; team <= teams; ++team)
    if (state["order"]["peak" + std::to_string(team)].toint() == place)
      return state["teams"][std::to_string(team - 1)];
  return {};
}

}  // namespace club
