#include "trial/arena/Cup.h"

#include <algorithm>
#include <tuple>
#include <vector>

#include "core/Tables.h"
#include "trial/Standings.h"

namespace club {
namespace {

constexpr size_t clubsInGroup = cupClubCount / cupGroupCount, groupMatchesPerRound = clubsInGroup / 2;

// Each round's matches between the clubs of a group, by index. The second half of the group stage repeats
// them with home and away swapped.
constexpr size_t pairings[][groupMatchesPerRound][2] = {{{0, 1}, {2, 3}}, {{2, 0}, {3, 1}}, {{0, 3}, {1, 2}}};

Value matchBetween(const Value& first, const Value& second, bool isFirstAtHome, size_t round) {
  const Value row = tables()["ArenaScheduleIndex"][round];
  return {{"t1", {{"id", first["id"]}, {"sid", first["sid"]}}},
          {"t2", {{"id", second["id"]}, {"sid", second["sid"]}}},
          {"h", isFirstAtHome ? 1 : 0},
          {"gameStage", row["gameStage"]},
          {"stageOrder", row["stageOrder"]}};
}

// ---- Groups ----

std::vector<Value> playedMatchesIn(const Value& cup, size_t group) {
  std::vector<Value> matches;
  for (size_t round = 0; round < groupRoundCount; ++round)
    for (size_t i = 0; i < groupMatchesPerRound; ++i)
      if (const Value match = cup["rounds"][round][group * groupMatchesPerRound + i]; match["t1"].has("goal"))
        matches.push_back(match);
  return matches;
}

// ---- The knockout ----

// Totals are compared in this order.
struct Total {
  double goals = 0, awayGoals = 0, penalties = 0;
  auto operator<=>(const Total&) const = default;
};

Total totalOf(const Value& tie, const Value& id) {
  Total total;
  for (const Value& leg : tie.items()) {
    const Value side = leg[leg["t1"]["id"] == id ? "t1" : "t2"];
    total.goals += side["goal"].num();
    total.penalties += side["goal_penalty"].num();
    if (tie.size() > 1 && !isAtHome(leg, id)) total.awayGoals += side["goal"].num();
  }
  return total;
}

// Each group's winner meets the runner-up of the neighbouring group. The winners of neighbouring groups are
// in different halves of the draw, so two clubs of the same group can meet again only in the final.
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

Value newCup(const Value& clubs, sides::Rng& rng) {
  const Value groups = Value::list(), rounds = Value::list();
  for (size_t group = 0; group < cupGroupCount; ++group) groups.push(Value::list());
  for (size_t pot = 0; pot < clubsInGroup; ++pot) {
    std::vector<Value> shuffled;
    for (size_t i = 0; i < cupGroupCount; ++i) shuffled.push_back(clubs[pot * cupGroupCount + i]);
    for (size_t i = cupGroupCount - 1; i > 0; --i)
      std::swap(shuffled[i], shuffled[static_cast<size_t>(rng.integer(0, static_cast<int>(i)))]);
    for (size_t group = 0; group < cupGroupCount; ++group) groups[group].push(shuffled[group]);
  }
  for (size_t round = 0; round < groupRoundCount; ++round) {
    const size_t roundsPerLeg = groupRoundCount / 2;
    rounds.push(Value::list());
    for (const Value& group : groups.items())
      for (const auto& [first, second] : pairings[round % roundsPerLeg])
        rounds[round].push(matchBetween(group[first], group[second], round < roundsPerLeg, round));
  }
  return {{"groups", groups}, {"rounds", rounds}};
}

// Sorts by points, then by the matches between clubs level on points, then by goals. If clubs are still
// level, the one from the stronger pot comes first.
Value groupTableOf(const Value& cup, size_t group) {
  const std::vector<Value> matches = playedMatchesIn(cup, group);
  if (matches.empty()) return Value::list();
  std::vector<Value> clubs = cup["groups"][group].elements();
  std::ranges::stable_sort(clubs, std::greater(), [&](const Value& club) {
    const Results results = resultsOf(club["id"], matches);
    std::vector<Value> matchesAmongEquals = matches;
    std::erase_if(matchesAmongEquals, [&](const Value& match) {
      return resultsOf(match["t1"]["id"], matches).points() != results.points() ||
             resultsOf(match["t2"]["id"], matches).points() != results.points();
    });
    const Results amongEquals = resultsOf(club["id"], matchesAmongEquals);
    return std::tuple(results.points(), amongEquals.points(), amongEquals.difference(), amongEquals.awayGoals,
                      results.goals);
  });
  const Value table = Value::list();
  for (const Value& club : clubs)
    table.push(Value::joinDisjointRecords({{"id", club["id"]}, {"sid", club["sid"]}},
                                          resultsOf(club["id"], matches).record()));
  return table;
}

void drawKnockoutRound(const Value& cup) {
  const Value rounds = cup["rounds"];
  const size_t round = rounds.size();
  const std::vector<Value> clubs =
      round == groupRoundCount ? lastSixteen(cup) : winnersOf(rounds[rounds.size() - 1]);
  const bool isFinal = clubs.size() == 2;
  const Value firstLegs = Value::list(), secondLegs = Value::list();
  // The first club of each pair plays the second leg at home. In the final, it counts as the home side.
  for (size_t i = 0; i < clubs.size(); i += 2) {
    firstLegs.push(matchBetween(clubs[i], clubs[i + 1], isFinal, round));
    if (!isFinal) secondLegs.push(matchBetween(clubs[i + 1], clubs[i], false, round + 1));
  }
  rounds.push(firstLegs);
  if (!isFinal) rounds.push(secondLegs);
}

Value knockoutTie(const Value& cup, size_t round, size_t index) {
  const Value match = cup["rounds"][round][index];
  return match["stageOrder"] == 0 ? Value::list({match})
                                  : Value::list({cup["rounds"][round - 1][index], match});
}

bool isLevel(const Value& tie) {
  return totalOf(tie, tie[0]["t1"]["id"]) == totalOf(tie, tie[0]["t2"]["id"]);
}

void markWinner(const Value& tie) {
  const Value lastMatch = tie[tie.size() - 1];
  const bool isFirst = totalOf(tie, lastMatch["t1"]["id"]) > totalOf(tie, lastMatch["t2"]["id"]);
  lastMatch[isFirst ? "t1" : "t2"].set("advance", 1);
}

}  // namespace club
