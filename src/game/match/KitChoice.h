// Chooses kits that are easy to tell apart, and the colours of the fans. Stores them in each team's part of
// the match record: `useShirtType`, `currentUseShirt`, `currentUseGKShirt` and `spectators`.
#pragma once

#include "libs/Value.h"

namespace club::match {

void checkShirt(const Value& match);
void setConstShirtColor(const Value& match);  // sets the home kits, for a scripted match

bool areShirtsSimilar(const Value& a, const Value& b);

void setSpecificTeamShirt(const Value& team, const Value& club);

}  // namespace club::match
