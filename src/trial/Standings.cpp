#include "trial/Standings.h"

namespace club {

Value Results::record() const {
  return {{"win", wins},      {"equal", draws},       {"fail", losses},   {"goal", goals},
          {"lose", conceded}, {"pwin", difference()}, {"score", points()}};
}

Results resultsOf(const Value& id, const std::vector<Value>& matches) {
  Results results;
  for (const Value& match : matches) {
    if (!playsIn(match, id)) continue;
    const bool isFirst = match["t1"]["id"] == id;
    const double goals = match[isFirst ? "t1" : "t2"]["goal"].num(),
                 conceded = match[isFirst ? "t2" : "t1"]["goal"].num();
    (goals > conceded ? results.wins : goals < conceded ? results.losses : results.draws) += 1;
    results.goals += goals;
    results.conceded += conceded;
    if (!isAtHome(match, id)) results.awayGoals += goals;
  }
  return results;
}

bool playsIn(const Value& match, const Value& id) {
  return match["t1"]["id"] == id || match["t2"]["id"] == id;
}

bool isAtHome(const Value& match, const Value& id) { return (match["t1"]["id"] == id) == (match["h"] == 1); }

}  // namespace club
