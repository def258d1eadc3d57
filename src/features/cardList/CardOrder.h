// Which cards a search finds, and in which order they stand.
//
// A search is {positions, qualities, nation, name, skills}: all that it names must hold. Positions are codes
// such as "GK", qualities tags such as "5_Plus"; of both, one is enough.
#pragma once

#include <vector>

#include "game/card/CardModel.h"
#include "tessel/control/SortBar.h"

namespace club::cardList {

bool isSearching(const Value& search);
bool matchesSearch(const CardModel& card, const Value& search);  // an own card, or one of the catalogue

// By "default", "power", "quality", "name" or "obtained": the ids of own cards.
std::vector<Value> sortedCards(const std::vector<CardModel>& cards, const Sorting& sorting);

}  // namespace club::cardList
