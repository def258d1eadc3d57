#include "trial/lineup/BestLineUp.h"

#include <algorithm>
#include <string>
#include <vector>

#include "core/Tables.h"
#include "rules/AccountConstants.h"
#include "rules/Assignment.h"
#include "sides/LineUps.h"
#include "trial/Matches.h"
#include "trial/lineup/LineUps.h"

namespace club {
namespace {

using match::SpecificPosNum::GOALKEEPER_POS;

constexpr int formationId = 10;  // 4-4-2

struct Candidate {
  Value card, person, athlete;
  double power;

  bool isGoalkeeper() const {
    return std::ranges::count(athlete["adeptRole"].elements(), GOALKEEPER_POS) > 0;
  }
  // Moves the athlete to the position, because `athletePower` reads his `role`.
  double powerAt(const Value& position, const AthletePower& athletePower) const {
    athlete.set("role", position.num());
    return athletePower(athlete);
  }
  bool helps(const Candidate& teammate) const {
    return std::ranges::any_of(teammate.card["skills"].elements(), [this](const Value& skill) {
      return skill["isOpen"].isTruthy() && tables()["Skills"][skill["sid"]]["cardID2"] == card["cid"];
    });
  }
};

std::vector<Candidate> candidatesOf(const TrialClub& club, int maxQuality) {
  // `makeAccountSide` copies a line-up's keys to the athletes' `role`. So with the cards' indexes as keys,
  // `role` tells which card an athlete comes from.
  const Value cards = club.player["cards"], pcidsByIndex = Value::record();
  for (size_t i = 0; i < cards.size(); ++i)
    if (tables()["Card"][cards[i]["cid"]]["quality"].num() <= maxQuality)
      pcidsByIndex.set(std::to_string(i), cards[i]["pcid"]);
  std::vector<Candidate> candidates;
  for (const Value& athlete :
       sides::makeAccountSide(tables(), {{"init", pcidsByIndex}}, cards)["athletes"].items()) {
    const Value card = cards[athlete["role"].toint()];
    athlete.set("role", GOALKEEPER_POS);  // any position on the pitch, because substitutes have no power
    candidates.push_back({card, tables()["Card"][card["cid"]]["baseID"], athlete,
                          totalPowerOf({{"athletes", Value::list({athlete})}})});
  }
  return candidates;
}

std::vector<Candidate> strongestFirst(std::vector<Candidate> unsorted) {
  std::ranges::stable_sort(unsorted, std::greater(), &Candidate::power);
  std::vector<Candidate> candidates;
  for (const Candidate& candidate : unsorted)
    if (std::ranges::find(candidates, candidate.person, &Candidate::person) == candidates.end())
      candidates.push_back(candidate);
  return candidates;
}

std::vector<size_t> candidateIndexesFor(const Value& positions, const std::vector<Candidate>& candidates,
                                        const AthletePower& athletePower) {
  team::Worth worth;
  for (const Value& position : positions.items()) {
    worth.emplace_back();
    for (const Candidate& candidate : candidates)
      worth.back().push_back(candidate.isGoalkeeper() == (position == GOALKEEPER_POS)
                                 ? static_cast<int>(candidate.powerAt(position, athletePower))
                                 : 0);
  }
  return team::bestAssignment(worth);
}

void sortBench(std::vector<Candidate>& bench, const std::vector<Candidate>& starters) {
  std::ranges::stable_partition(bench, [&](const Candidate& candidate) {
    return std::ranges::any_of(starters, [&](const Candidate& starter) { return candidate.helps(starter); });
  });
  if (const auto keeper = std::ranges::find_if(bench, &Candidate::isGoalkeeper); keeper != bench.end())
    std::rotate(bench.begin(), keeper, keeper + 1);
}

}  // namespace

double powerInPosition(const Value& athlete) {
  return displayedPowerOf({{"athletes", Value::list({athlete})}});
}

Value bestLineUp(const TrialClub& club, const AthletePower& athletePower, int maxQuality) {
  const std::vector<Candidate> candidates = strongestFirst(candidatesOf(club, maxQuality));
  const Value positions = tables().row("Formation", formationId)["posArray"], init = Value::record(),
              rep = Value::record();
  const std::vector<size_t> chosenIndexes = candidateIndexesFor(positions, candidates, athletePower);
  for (size_t i = 0; i < chosenIndexes.size(); ++i)
    init.set(positions[i],
             chosenIndexes[i] == team::nobody ? Value(0) : candidates[chosenIndexes[i]].card["pcid"]);
  std::vector<Candidate> starters, bench;
  for (size_t candidate = 0; candidate < candidates.size(); ++candidate)
    (std::ranges::count(chosenIndexes, candidate) > 0 ? starters : bench).push_back(candidates[candidate]);
  sortBench(bench, starters);
  for (size_t i = 0; i < benchSlots.size(); ++i)
    rep.set(std::to_string(benchSlots[i]), i < bench.size() ? bench[i].card["pcid"] : Value(0));
  const Value team = {{"tid", 0}, {"formationID", formationId}, {"init", init}, {"rep", rep}};
  chooseCaptainAndTakers(club, team);
  return team;
}

}  // namespace club
