// Chooses two kits that are easy to tell apart, and the colours of the fans. Stores the choice in the teams'
// records: `useShirtType`, `currentUseShirt`, `currentUseGKShirt` and `spectators`.
#pragma once

#include "libs/Value.h"

namespace club::match {

void chooseKits(const Value& match);
void setFixedKits(const Value& match);  // for a scripted match

bool areShirtsSimilar(const Value& a, const Value& b);

// Gives the team the crest, kits and fans of a club in the table `SpecificTeamData`.
void setSpecificTeamShirt(const Value& team, const Value& club);

}  // namespace club::match
