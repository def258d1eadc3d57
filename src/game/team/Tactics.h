// The record `tactics` of a line-up, and of a team in a match.
//
// Five settings from 1 to 5 apply to the whole team. `attackEmphasisDetail` selects the wing for attacks
// while `attackEmphasis` is below 3. Three groups have instructions for the left and the right side; 0 means
// no instruction.
#pragma once

#include "libs/Value.h"

namespace club::team {

inline constexpr const char* gradedTactics[] = {"attackEmphasis", "attackRhythm", "passTactic",
                                                "attackMentality", "defenseMentality"};
inline constexpr int minGrade = 1, middleGrade = 3, maxGrade = 5;

namespace WingTactic {  // values of `attackEmphasisDetail`
inline constexpr int None = 0, Left = 1, Both = 2, Right = 3;
}

inline constexpr const char* sideTactics[] = {
    "sideTactic",          // forwards: 1 run to the corner, 2 cut inside
    "sideGuardTactic",     // backs: 1 run forward, 2 keep the formation
    "sideMidFieldTactic",  // midfielders: 1 run forward, 2 keep the formation
};
inline constexpr const char* sides[] = {"left", "right"};

// Adds missing groups, and converts strings to numbers. Without any settings, returns the defaults for a new
// line-up.
Value normalizedTactics(const Value& tactics);

}  // namespace club::team
