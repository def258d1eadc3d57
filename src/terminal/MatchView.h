// A match on the page: who can be chosen goes by his shirt, and the score stands above it.
#pragma once

#include <string>

#include "match/coregame/MatchScene.h"
#include "terminal/Page.h"

namespace club::terminal {

bool isWatching();  // a match, with nothing over it
bool isManaging();  // he has opened something over a match that goes on

std::string scoreLine(const match::MatchScene& match);  // with teams and clock
void addPriceOfSkipping(const match::MatchScene& match, Page& page);
void addMatch(const match::MatchScene& match, Page& page);  // to the page over it

}  // namespace club::terminal
