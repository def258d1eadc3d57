// Chooses kits that are easy to tell apart, and the colours of the fans. Stores them in the match's
// description: `useShirtType`, `currentUseShirt`, `currentUseGKShirt` and `spectators` of each team.
#pragma once

#include "libs/Value.h"

namespace club::match {

void checkShirt(const Value& match);
void setConstShirtColor(const Value& match);  // sets the home kits, for a scripted match

bool areShirtsSimilar(const Value& a, const Value& b);

void setSpecificTeamShirt(const Value& team, const Value& club);

}  // namespace club::match
