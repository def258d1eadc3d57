// The tactics of a team, as stored in line-ups and matches
#pragma once

#include "libs/Value.h"

namespace club::team {

inline constexpr const char* gradedTactics[] = {"attackEmphasis", "attackRhythm", "passTactic",
                                                "attackMentality", "defenseMentality"};
inline constexpr int minTacticSetting = 1, middleTacticSetting = 3, maxTacticSetting = 5;

namespace WingTactic {  // values of `attackEmphasisDetail`
inline constexpr int None = 0, Left = 1, Both = 2, Right = 3;
}

inline constexpr const char* sideTactics[] = {
    "sideTactic",          // forwards: 1 run to the corner, 2 cut inside
    "sideGuardTactic",     // backs: 1 run forward, 2 keep the formation
    "sideMidFieldTactic",  // midfielders: 1 run forward, 2 keep the formation
};
inline constexpr const char* sides[] = {"left", "right"};

// Returns the default tactics if `tactics` is empty.
Value normalizedTactics(const Value& tactics);

}  // namespace club::team
