// Adds the score, the commentary and the shirt numbers to the page of a match.
#pragma once

#include <string>

#include "match/coregame/MatchScene.h"
#include "terminal/Page.h"

namespace club::terminal {

bool isWatchingMatch();
bool isMatchMenuOpen();  // true if a dialog or the list of skills is open during a match

std::string scoreLine(const match::MatchScene& match);
void addMatch(const match::MatchScene& match, Page& page);
// A match hides its menu while the player has to decide. Then shows `menu`, the menu of an earlier page.
void keepMenu(const match::MatchScene& match, Page& page, Part& menu);

}  // namespace club::terminal
