// The tactics of a team, as stored in line-ups and matches
//
// Five settings from 1 to 5 apply to the whole team. If `attackEmphasis` is below 3, the team attacks over
// the wings in `attackEmphasisDetail`. Forwards, midfielders and backs also have an instruction for each side
// of the pitch, or 0 for none.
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

// Adds missing groups, and converts strings to numbers. If `tactics` is empty, returns the defaults for a new
// line-up.
Value normalizedTactics(const Value& tactics);

}  // namespace club::team
