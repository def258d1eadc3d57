#include "trial/BestLineUp.h"

#include <algorithm>
#include <string>
#include <vector>

#include "core/AccountConstants.h"
#include "core/Assignment.h"
#include "core/Tables.h"
#include "sides/Lineups.h"
#include "trial/LineUps.h"
#include "trial/Matches.h"

namespace club {
namespace {

constexpr int formation = 10, goal = 26;  // `goal` is the goalkeeper's position code

// A footballer, with his power if all his partners play
struct Man {
  Value card, person, athlete;
  double power;

  bool isGoalkeeper() const { return std::ranges::count(athlete["adeptRole"].elements(), goal) > 0; }
  double powerAt(const Value& place, const AthletePower& athletePower) const {
    athlete.set("role", place.num());
    return athletePower(athlete);
  }
  bool helps(const Man& other) const {
    return std::ranges::any_of(other.card["skills"].elements(), [this](const Value& skill) {
      return skill["isOpen"].isTrue() && tables()["Skills"][skill["sid"]]["cardID2"] == card["cid"];
    });
  }
};

// Rates each available footballer as if all of them played together.
std::vector<Man> menOf(const TrialClub& club, int bestCard) {
  const Value cards = club.player["cards"], places = Value::record();
  for (size_t i = 0; i < cards.size(); ++i)
    if (tables()["Card"][cards[i]["cid"]]["quality"].num() <= bestCard)
      places.set(std::to_string(i), cards[i]["pcid"]);
  std::vector<Man> men;
  for (const Value& athlete : sides::accountSide(tables(), {{"init", places}}, cards)["athletes"].items()) {
    const Value card = cards[athlete["role"].toint()];
    athlete.set("role", goal);
    men.push_back({card, tables()["Card"][card["cid"]]["baseID"], athlete,
                   totalPowerOf({{"athletes", Value::list({athlete})}})});
  }
  return men;
}

std::vector<Man> strongestFirst(std::vector<Man> all) {
  std::ranges::stable_sort(all, std::greater(), &Man::power);
  std::vector<Man> men;  // contains only the best card of each person
  for (const Man& man : all)
    if (std::ranges::find(men, man.person, &Man::person) == men.end()) men.push_back(man);
  return men;
}

// Assigns a footballer to each position. Only goalkeepers play in goal, and they play nowhere else.
std::vector<size_t> seatsOf(const Value& places, const std::vector<Man>& men,
                            const AthletePower& athletePower) {
  team::Worth worth;
  for (const Value& place : places.items()) {
    worth.emplace_back();
    for (const Man& man : men)
      worth.back().push_back(
          man.isGoalkeeper() == (place == goal) ? static_cast<int>(man.powerAt(place, athletePower)) : 0);
  }
  return team::bestAssignment(worth);
}

// Sorts the bench: a goalkeeper, then partners of the starters, then the strongest others.
void sortBench(std::vector<Man>& bench, const std::vector<Man>& starters) {
  std::ranges::stable_partition(bench, [&](const Man& man) {
    return std::ranges::any_of(starters, [&](const Man& starter) { return man.helps(starter); });
  });
  if (const auto keeper = std::ranges::find_if(bench, &Man::isGoalkeeper); keeper != bench.end())
    std::rotate(bench.begin(), keeper, keeper + 1);
}

}  // namespace

double powerInPosition(const Value& athlete) { return lineUpPowerOf({{"athletes", Value::list({athlete})}}); }

Value bestLineUp(const TrialClub& club, int maxQuality, const AthletePower& athletePower) {
  const std::vector<Man> men = strongestFirst(menOf(club, maxQuality));
  const Value places = tables().row("Formation", formation)["posArray"], init = Value::record(),
              rep = Value::record();
  const std::vector<size_t> seats = seatsOf(places, men, athletePower);
  for (size_t i = 0; i < seats.size(); ++i)
    init.set(places[i], seats[i] == team::nobody ? Value(0) : men[seats[i]].card["pcid"]);
  std::vector<Man> starters, bench;
  for (size_t man = 0; man < men.size(); ++man)
    (std::ranges::count(seats, man) > 0 ? starters : bench).push_back(men[man]);
  sortBench(bench, starters);
  for (size_t i = 0; i < benchSlots.size(); ++i)
    rep.set(std::to_string(benchSlots[i]), i < bench.size() ? bench[i].card["pcid"] : Value(0));
  const Value team = {{"tid", 0}, {"formationID", formation}, {"init", init}, {"rep", rep}};
  chooseKeyRoles(club, team);
  return team;
}

}  // namespace club
