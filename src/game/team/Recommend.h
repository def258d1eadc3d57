// Suggests line-ups and sorts cards. These functions don't change a team.
#pragma once

#include <functional>
#include <vector>

#include "game/card/CardModel.h"

namespace club {

struct CardSelectionRules {
  std::function<bool(const CardModel&)> mayPlay = nullptr;
  // Cards with a higher result come first.
  std::function<double(const CardModel&)> priority = nullptr;
  int otherUnfilledTeamCount = 0;  // teams to fill after this one

  std::vector<CardModel> cards(const Value& team = {}) const;
};

enum class SortType { POWER, QUALITY, OBTAIN_TIME, NAME };

// Cards outside the team. `duplicateCards` contains further copies of cards in the team or in `uniqueCards`.
struct Candidates {
  std::vector<CardModel> uniqueCards, duplicateCards;
};
Candidates getCandidates(const Value& team, SortType sortType = SortType::POWER,
                         const CardSelectionRules& pool = {});

Value getRecommendedTeam(const Value& formationID,
                         const CardSelectionRules& pool = {});  // {formationID, init, rep}
// Uses only the cards in `team`. Those in `keptOnBench` stay on the bench.
Value getRecommendedMatchTeam(const Value& formationID, const Value& team, const Value& keptOnBench);
// Returns the starters `init` in the positions of another formation.
Value changeFormation(const Value& formationID, const Value& init);

}  // namespace club
