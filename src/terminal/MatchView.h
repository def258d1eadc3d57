// The match in the terminal: the pitch from above with the shirt numbers and the ball, and the player's own
// shot.
#pragma once

#include <string>
#include <vector>

#include "match/coregame/MatchScene.h"
#include "terminal/Page.h"

namespace club::terminal {

std::vector<std::string> pitchFromAbove(const match::MatchScene& match, int rows);
std::string scoreLine(const match::MatchScene& match);  // with teams and clock
// What a page of a match needs besides: what is being said, and where to shoot
void addMatch(const match::MatchScene& match, Page& page);

// Where the player may aim, in m from the middle of the goal
struct Aim {
  const char* name;
  double across, height;
};
inline constexpr Aim aims[] = {
    {"shoot left", -2.8, 1.2}, {"shoot straight", 0, 1.8}, {"shoot right", 2.8, 1.2}};

bool asksForShot(const match::MatchScene& match);
void shoot(const match::MatchScene& match, const Aim& aim);
bool shootAt(const Choice& choice);  // if it is one of the above

}  // namespace club::terminal
