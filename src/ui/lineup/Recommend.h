// Proposes line-ups and the order of cards. Nothing here changes a team.
#pragma once

#include <string>
#include <vector>

#include "ui/card/CardModel.h"

namespace club {

enum class SortType { POWER, QUALITY, GET_TIME, NAME };

// What modes do their own way: which cards may play, and what comes before all else in an order.
struct CardPool {
  std::vector<CardModel> cards;
  double (*first)(const CardModel&) = nullptr;  // the higher comes first
};
CardPool ownCards(const Value& team = {});

void sortCards(std::vector<CardModel>& cards, SortType by, const CardPool& pool);

// Cards outside a team: the best copy of each card that has none there, and all others.
struct WaitPlayers {
  std::vector<CardModel> noRepeat, repeat;
};
WaitPlayers getWaitPlayersData(const Value& team, const CardPool& pool, SortType by = SortType::POWER);

Value getRecommendTeam(int formationId, const CardPool& pool);  // {formationID, init, rep}
Value changeFormation(int formationId, const Value& init);      // the same starters in another formation

}  // namespace club
