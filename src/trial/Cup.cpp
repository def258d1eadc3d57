#include "trial/Cup.h"

#include <algorithm>
#include <string>
#include <tuple>
#include <vector>

#include "core/Tables.h"

namespace club {
namespace {

constexpr size_t clubsInGroup = cupClubCount / cupGroupCount, matchesInGroup = 2;

// Which clubs of a group meet in each round, by index. The second half of the group stage repeats these
// matches with home and away swapped.
constexpr size_t meetings[][matchesInGroup][2] = {{{0, 1}, {2, 3}}, {{2, 0}, {3, 1}}, {{0, 3}, {1, 2}}};

Value matchBetween(const Value& one, const Value& other, bool isFirstAtHome, size_t order) {
  const Value row = tables()["ArenaScheduleIndex"][order];
  return {{"t1", {{"id", one["id"]}, {"sid", one["sid"]}}},
          {"t2", {{"id", other["id"]}, {"sid", other["sid"]}}},
          {"h", isFirstAtHome ? 1 : 0},
          {"gameStage", row["gameStage"]},
          {"stageOrder", row["stageOrder"]}};
}

const char* sideOf(const Value& match, const Value& id) { return match["t1"]["id"] == id ? "t1" : "t2"; }
const char* against(const Value& match, const Value& id) { return match["t1"]["id"] == id ? "t2" : "t1"; }
bool isAtHome(const Value& match, const Value& id) { return (match["t1"]["id"] == id) == (match["h"] == 1); }

// ---- Groups ----

std::vector<Value> playedIn(const Value& cup, size_t group) {
  std::vector<Value> played;
  for (size_t round = 0; round < groupRoundCount; ++round)
    for (size_t i = 0; i < matchesInGroup; ++i)
      if (const Value match = cup["rounds"][round][group * matchesInGroup + i]; match["t1"].has("goal"))
        played.push_back(match);
  return played;
}

struct Results {
  double won = 0, drawn = 0, lost = 0, goals = 0, conceded = 0, awayGoals = 0;
  double points() const { return 3 * won + drawn; }
  double difference() const { return goals - conceded; }
};

template <class Counts>
Results resultsOf(const Value& id, const std::vector<Value>& played, Counts counts) {
  Results results;
  for (const Value& match : played) {
    const Value own = match[sideOf(match, id)], other = match[against(match, id)];
    if (own["id"] != id || !counts(other["id"])) continue;
    const double goals = own["goal"].num(), conceded = other["goal"].num();
    (goals > conceded ? results.won : goals < conceded ? results.lost : results.drawn) += 1;
    results.goals += goals;
    results.conceded += conceded;
    if (!isAtHome(match, id)) results.awayGoals += goals;
  }
  return results;
}

// ---- The knockout ----

struct Total {
  double goals = 0, awayGoals = 0, kicks = 0;
};

// Away goals count only in two-legged ties.
Total totalOf(const Value& tie, const Value& id) {
  Total total;
  for (const Value& leg : tie.items()) {
    const Value own = leg[sideOf(leg, id)];
    total.goals += own["goal"].num();
    total.kicks += own["goal_penalty"].num();
    if (tie.size() > 1 && !isAtHome(leg, id)) total.awayGoals += own["goal"].num();
  }
  return total;
}

std::vector<Value> lastSixteen(const Value& cup) {
  std::vector<Value> clubs;
  for (const size_t firstGroup : {0, 1})
    for (size_t group = firstGroup; group < cupGroupCount; group += 2) {
      clubs.push_back(groupTableOf(cup, group)[0]);
      clubs.push_back(groupTableOf(cup, group ^ 1)[1]);
    }
  return clubs;
}

std::vector<Value> winnersOf(const Value& round) {
  std::vector<Value> clubs;
  for (const Value& match : round.items()) clubs.push_back(match[match["t1"]["advance"] == 1 ? "t1" : "t2"]);
  return clubs;
}

}  // namespace

Value drawGroups(const Value& clubs, sides::Rng& chance) {
  const Value groups = Value::list(), rounds = Value::list();
  for (size_t group = 0; group < cupGroupCount; ++group) groups.push(Value::list());
  for (size_t pot = 0; pot < clubsInGroup; ++pot) {
    std::vector<Value> shuffled;
    for (size_t i = 0; i < cupGroupCount; ++i) shuffled.push_back(clubs[pot * cupGroupCount + i]);
    for (size_t i = cupGroupCount; --i > 0;)
      std::swap(shuffled[i], shuffled[static_cast<size_t>(chance.integer(0, static_cast<int>(i)))]);
    for (size_t group = 0; group < cupGroupCount; ++group) groups[group].push(shuffled[group]);
  }
  for (size_t round = 0; round < groupRoundCount; ++round) {
    const size_t roundsPerLeg = groupRoundCount / 2;
    rounds.push(Value::list());
    for (const Value& group : groups.items())
      for (const auto& [one, other] : meetings[round % roundsPerLeg])
        rounds[round].push(matchBetween(group[one], group[other], round < roundsPerLeg, round));
  }
  return {{"groups", groups}, {"rounds", rounds}};
}

bool playsIn(const Value& match, const Value& id) {
  return match["t1"]["id"] == id || match["t2"]["id"] == id;
}

// Sorts by points, then by the matches between clubs level on points, then by goals. If clubs are still
// level, the one from the stronger pot comes first.
Value groupTableOf(const Value& cup, size_t group) {
  const std::vector<Value> played = playedIn(cup, group);
  if (played.empty()) return Value::list();
  const auto resultsAgainstAll = [&](const Value& id) {
    return resultsOf(id, played, [](const Value&) { return true; });
  };
  std::vector<Value> order = cup["groups"][group].elements();
  std::ranges::stable_sort(order, std::greater(), [&](const Value& club) {
    const Results own = resultsAgainstAll(club["id"]),
                  amongEquals = resultsOf(club["id"], played, [&](const Value& rival) {
                    return resultsAgainstAll(rival).points() == own.points();
                  });
    return std::tuple(own.points(), amongEquals.points(), amongEquals.difference(), amongEquals.awayGoals,
                      own.goals);
  });
  const Value table = Value::list();
  for (const Value& club : order) {
    const Results own = resultsAgainstAll(club["id"]);
    table.push({{"id", club["id"]},
                {"sid", club["sid"]},
                {"win", own.won},
                {"equal", own.drawn},
                {"fail", own.lost},
                {"goal", own.goals},
                {"lose", own.conceded},
                {"pwin", own.difference()},
                {"score", own.points()}});
  }
  return table;
}

void drawKnockoutRound(const Value& cup) {
  const Value rounds = cup["rounds"];
  const size_t order = rounds.size();
  const std::vector<Value> clubs =
      order == groupRoundCount ? lastSixteen(cup) : winnersOf(rounds[rounds.size() - 1]);
  const bool isFinal = clubs.size() == 2;
  const Value first = Value::list(), second = Value::list();
  for (size_t i = 0; i < clubs.size(); i += 2) {
    first.push(matchBetween(clubs[i], clubs[i + 1], isFinal, order));
    if (!isFinal) second.push(matchBetween(clubs[i + 1], clubs[i], false, order + 1));
  }
  rounds.push(first);
  if (!isFinal) rounds.push(second);
}

Value knockoutTie(const Value& cup, size_t round, size_t index) {
  const Value match = cup["rounds"][round][index];
  return match["stageOrder"] == 0 ? Value::list({match})
                                  : Value::list({cup["rounds"][round - 1][index], match});
}

bool isLevel(const Value& tie) {
  const Total one = totalOf(tie, tie[0]["t1"]["id"]), other = totalOf(tie, tie[0]["t2"]["id"]);
  return one.goals == other.goals && one.awayGoals == other.awayGoals && one.kicks == other.kicks;
}

void advanceWinner(const Value& tie) {
  const Value last = tie[tie.size() - 1], id = last["t1"]["id"];
  const Total one = totalOf(tie, id), other = totalOf(tie, last["t2"]["id"]);
  const bool isFirst =
      std::tuple(one.goals, one.awayGoals, one.kicks) > std::tuple(other.goals, other.awayGoals, other.kicks);
  last[isFirst ? "t1" : "t2"].set("advance", 1);
}

}  // namespace club
