#pragma once

#include <string>

#include "match/coregame/MatchScene.h"
#include "terminal/Page.h"

namespace club::terminal {

bool isWatchingMatch();
bool isMatchMenuOpen();

std::string scoreLine(const match::MatchScene& match);
void addMatchInfo(const match::MatchScene& match, Page& page);
// `menu` stores the menu while the match hides it.
void keepMenu(const match::MatchScene& match, Page& page, Part& menu);

}  // namespace club::terminal
