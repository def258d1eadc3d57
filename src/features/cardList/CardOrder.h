// Searches and sorts cards.
//
// A search is {positions, qualities, nation, name, skills}. A card must match all fields that are set.
// Positions are codes such as "GK", and qualities are tags such as "5_Plus". One matching position and one
// matching quality are enough.
#pragma once

#include <vector>

#include "game/card/CardModel.h"
#include "tessel/control/SortBar.h"

namespace club::cardList {

bool hasSearchCriteria(const Value& search);
// Works for the club's cards and for cards of the catalogue.
bool matchesSearch(const CardModel& card, const Value& search);

// Sorts the club's cards by "default", "power", "quality", "name" or "obtained". Returns their ids.
std::vector<Value> sortedCardIds(const std::vector<CardModel>& cards, const SortOrder& sorting);

}  // namespace club::cardList
