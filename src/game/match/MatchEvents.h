#pragma once

#include <string>

#include "core/EventSystem.h"

namespace club::match {

// Sent when the player is back on the screen that started the match. The arguments are the result (1 won, 0
// drawn, -1 lost) and the match type.
inline constexpr Event<int, std::string> ReturnedFromMatch{"MatchLeft"};

inline constexpr Event<> SkipSuggested{"Match_TipToSkip"};

inline constexpr Event<> DecisionLeftToComputer{"Match_LeftToComputer"};

}  // namespace club::match
