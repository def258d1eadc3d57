// The match in the terminal: the pitch from above with the shirt numbers and the ball.
#pragma once

#include <string>
#include <vector>

#include "match/coregame/MatchScene.h"
#include "match/overlay/OptionButton.h"
#include "terminal/Layout.h"

namespace club::terminal {

std::vector<std::string> pitchFromAbove(const match::MatchScene& match, int rows);
void addPitch(const match::MatchScene& match, Window window, Lines& lines);  // of the page, in their place
std::string whereTo(const match::OptionButton& option);                      // as it's seen there
std::string scoreLine(const match::MatchScene& match);                       // with teams and clock
bool isWatching();                                                           // a match, with nothing over it
bool isManaging();            // he has opened something over a match that goes on
std::string lostByLeaving();  // the match, series or quiz that he plays, and what it took; or ""
void addMatch(const match::MatchScene& match,
              Page& page);  // to the page over it; a shirt's number is its man's
void addPriceOfSkipping(const match::MatchScene& match, Page& page);

}  // namespace club::terminal
