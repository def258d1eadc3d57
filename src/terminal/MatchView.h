#pragma once

#include <string>

#include "match/coregame/MatchScene.h"
#include "terminal/Page.h"

namespace club::terminal {

bool isWatchingMatch();
bool canPauseMatch();
bool isDialogOverMatch();
bool isInMatchMenu(const Choice& choice);

std::string scoreLine(const match::MatchScene& match);
void addMatchInfo(const match::MatchScene& match, Page& page, bool hasSelection);
// `lastMenu` stores the menu while the match hides it.
void keepMenuVisible(const match::MatchScene& match, Page& page, Section& lastMenu);

}  // namespace club::terminal
