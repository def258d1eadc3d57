#pragma once

#include <string>

#include "match/coregame/MatchScene.h"
#include "terminal/Page.h"

namespace club::terminal {

bool isWatchingMatch();
bool isMatchMenuOpen();

std::string scoreLine(const match::MatchScene& match);
void addMatchInfo(const match::MatchScene& match, Page& page);
// A match hides its menu while the player has to decide. This function then adds the last visible menu to the
// page. `menu` stores it between calls.
void keepMenu(const match::MatchScene& match, Page& page, Part& menu);

}  // namespace club::terminal
