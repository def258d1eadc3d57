// How a side is told to play: the record `tactics` of a line-up, and of a team in a match.
//
// Five settings are graded from 1 to 5 and steer the side as a whole. `attackEmphasisDetail` names the wing
// over which it attacks, which counts while `attackEmphasis` is below the middle. Three groups tell the men
// on the left and on the right what to do, with 0 for nothing.
#pragma once

#include "libs/Value.h"

namespace club::team {

inline constexpr const char* gradedTactics[] = {"attackEmphasis", "attackRhythm", "passTactic",
                                                "attackMentality", "defenseMentality"};
inline constexpr int minGrade = 1, middleGrade = 3, maxGrade = 5;

namespace WingTactic {  // `attackEmphasisDetail`
inline constexpr int None = 0, Left = 1, Both = 2, Right = 3;
}

inline constexpr const char* sideTactics[] = {
    "sideTactic",          // forwards: 1 run to the corner, 2 cut inside
    "sideGuardTactic",     // backs: 1 run forward, 2 keep the formation
    "sideMidFieldTactic",  // midfielders: the same
};
inline constexpr const char* sides[] = {"left", "right"};

// A copy with all groups, and its numbers as such. Without any settings it gets those of a new line-up.
Value tacticsInOrder(const Value& tactics);

}  // namespace club::team
