// Chooses the kits for a match, so that both teams and their goalkeepers are easy to distinguish. Also
// chooses the colours of the fans. The result is stored in the match's description: `useShirtType`,
// `currentUseShirt`, `currentUseGKShirt` and `spectators` of each team.
#pragma once

#include "libs/Value.h"

namespace club::match {

void checkShirt(const Value& match);
void setConstShirtColor(const Value& match);  // sets the home kits, for a scripted match

bool areShirtsSimilar(const Value& a, const Value& b);  // true if the shirts are hard to tell apart

// If `club` is one of the publisher's special clubs, gives `team` the kits and crest of this club.
void setSpecificTeamShirt(const Value& team, const Value& club);

}  // namespace club::match
