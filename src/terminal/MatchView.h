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
// Returns false for the match menu. Also returns false if the team decides by itself, because the player then doesn't
// have to aim its shots.
bool needsAnswerInMatch(const Choice& choice);

int goalCountOf(const match::MatchScene& match);  // with the shoot-out
std::string scoreLine(const match::MatchScene& match);
// Also gives choices their keys: shirt numbers, initials and Enter.
void addMatchInfo(const match::MatchScene& match, Page& page, bool hasSelection, bool isPaused);

}  // namespace club::terminal
