// Proposes line-ups, and puts cards in order. Nothing here changes a team.
#pragma once

#include <functional>
#include <vector>

#include "game/card/CardModel.h"

namespace club {

// What places with line-ups of their own do differently. Left out, all of the manager's cards may play.
struct CardPool {
  std::function<bool(const CardModel&)> mayPlay = nullptr;
  std::function<double(const CardModel&)> first = nullptr;  // the higher comes before all else in an order

  std::vector<CardModel> cards(const Value& team = {}) const;  // to play in this team
};

enum class SortType { POWER, QUALITY, GET_TIME, NAME };
void sortCards(std::vector<CardModel>& cards, SortType by, const CardPool& pool = {});

// The cards outside a team: of each that has no copy there the strongest copy, and all others.
struct WaitPlayers {
  std::vector<CardModel> noRepeat, repeat;
};
WaitPlayers getWaitPlayersData(const Value& team, SortType by = SortType::POWER, const CardPool& pool = {});

Value getRecommendTeam(const Value& formationID, const CardPool& pool = {});  // {formationID, init, rep}
// The same of those who are in a team. Some may have to stay on its bench.
Value getMatchRecommendTeam(const Value& formationID, const Value& team, const Value& keptOnBench);
// The same starters, in another formation
Value changeFormation(const Value& formationID, const Value& init);

}  // namespace club
