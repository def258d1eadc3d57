// Which kits both sides wear in a match, so that everybody can be told apart, and the colours of their
// crowds. It goes into the match's description: `useShirtType`, `currentUseShirt`, `currentUseGKShirt` and
// `spectators` of each side.
#pragma once

#include "libs/Value.h"

namespace club::match {

void checkShirt(const Value& match);
void setConstShirtColor(const Value& match);  // the home kits, for a scripted match

bool areShirtsSimilar(const Value& a, const Value& b);  // hard to tell apart

// The look of one of the publisher's special clubs, if it is one
void setSpecificTeamShirt(const Value& team, const Value& club);

}  // namespace club::match
