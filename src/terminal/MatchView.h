// Adds the score, the commentary and the numbers of shirts to the page of a match.
#pragma once

#include <string>

#include "match/coregame/MatchScene.h"
#include "terminal/Page.h"

namespace club::terminal {

bool isWatchingMatch();  // a match without a dialog over it
bool isManagingMatch();  // a dialog or the skills are open during a match

std::string scoreLine(const match::MatchScene& match);      // with the names of the clubs and the clock
void addMatch(const match::MatchScene& match, Page& page);  // to the page of the match or of a dialog over it

}  // namespace club::terminal
