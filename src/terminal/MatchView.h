#pragma once

#include <string>

#include "match/coregame/MatchScene.h"
#include "terminal/Page.h"

namespace club::terminal {

bool isWatchingMatch();
bool isMatchMenuOpen();

std::string scoreLine(const match::MatchScene& match);
void addMatch(const match::MatchScene& match, Page& page);

}  // namespace club::terminal
