// Searches and sorts cards.
//
// A search is {positions, qualities, nation, name, skills}, where each field is optional. Positions are codes
// such as "GK". Qualities are tags such as "5_Plus".
#pragma once

#include <vector>

#include "game/card/CardModel.h"
#include "tessel/control/SortBar.h"

namespace club::cardList {

bool hasSearchCriteria(const Value& search);
bool matchesSearch(const CardModel& card, const Value& search);

// Sorts by "default", "power", "quality", "name" or "obtained".
std::vector<Value> sortedCardIds(const std::vector<CardModel>& cards, const SortOrder& sorting);

}  // namespace club::cardList
