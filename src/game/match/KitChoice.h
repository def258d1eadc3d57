// Chooses two kits that are easy to tell apart, and the colours of the fans. Stores the choice in the teams'
// records: `useShirtType`, `currentUseShirt`, `currentUseGKShirt` and `spectators`.
#pragma once

#include "libs/Value.h"

namespace club::match {

void checkShirt(const Value& match);
void setConstShirtColor(const Value& match);  // for a scripted match, which has fixed kits

bool areShirtsSimilar(const Value& a, const Value& b);

// Gives the team the crest, kits and fans of a club in the table `SpecificTeamData`.
void setSpecificTeamShirt(const Value& team, const Value& club);

}  // namespace club::match
