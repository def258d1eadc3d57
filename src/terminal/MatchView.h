// Knows what the player can do during a match, and adds the score, the commentary and the choices' keys to its page.
#pragma once

#include <string>

#include "match/coregame/MatchScene.h"
#include "terminal/Page.h"

namespace club::terminal {

bool isWatchingMatch();
bool canPauseMatch();
bool isDialogOverMatch();
bool isInMatchMenu(const Choice& choice);
// False for the menu, and for shots of a team that decides by itself. The player can aim them, but needn't.
bool isAskedDuringMatch(const Choice& choice);

int goalCountOf(const match::MatchScene& match);  // with the shoot-out
std::string scoreLine(const match::MatchScene& match);
// Also gives each choice its key: a shirt number, initials or Enter.
void addMatchInfo(const match::MatchScene& match, Page& page, bool hasSelection, bool isPaused);

}  // namespace club::terminal
