#pragma once

#include <string>

#include "match/coregame/MatchScene.h"
#include "terminal/Page.h"

namespace club::terminal {

bool isWatchingMatch();
bool isMatchMenuOpen();

std::string scoreLine(const match::MatchScene& match);
void addMatchInfo(const match::MatchScene& match, Page& page);
// A match hides its menu while the player has to decide. Then shows `menu`, the menu of an earlier page.
void keepMenu(const match::MatchScene& match, Page& page, Part& menu);

}  // namespace club::terminal
