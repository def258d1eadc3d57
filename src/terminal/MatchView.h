// The match in the terminal: the pitch from above with the shirt numbers and the ball.
#pragma once

#include <string>
#include <vector>

#include "match/coregame/MatchScene.h"
#include "match/overlay/OptionButton.h"
#include "terminal/Page.h"

namespace club::terminal {

std::vector<std::string> pitchFromAbove(const match::MatchScene& match, int rows);
std::string whereTo(const match::OptionButton& option);  // as it's seen there
std::string scoreLine(const match::MatchScene& match);   // with teams and clock
bool isManaging();                                       // he has opened something over a match that goes on
std::string lostByLeaving();  // the match, series or quiz that he plays, and what it took; or ""
void addShirts(const match::MatchScene& match, Page& page);  // a footballer's number is that on his back
void addCommentary(Page& page);
void addPriceOfSkipping(const match::MatchScene& match, Page& page);

}  // namespace club::terminal
