// The results of a club in a cup or league. A match has two sides, `t1` and `t2`, with the club's `id` and its
// `goal`s. `t1` plays at home if `h` is 1.
#pragma once

#include <vector>

#include "libs/Value.h"

namespace club {

struct Results {
  double wins = 0, draws = 0, losses = 0, goals = 0, conceded = 0, awayGoals = 0;
  double points() const { return 3 * wins + draws; }
  double difference() const { return goals - conceded; }
  Value record() const;  // {win, equal, fail, goal, lose, pwin, score}
};
Results resultsOf(const Value& id, const std::vector<Value>& matches);

bool playsIn(const Value& match, const Value& id);
bool isAtHome(const Value& match, const Value& id);

}  // namespace club
