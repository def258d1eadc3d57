// Events that link matches with other features.
#pragma once

#include <string>

#include "core/EventSystem.h"

namespace club::match {

// The player is back on the screen that started the match. The arguments are the result (1 won, 0 drawn, -1
// lost) and the match type.
inline constexpr Event<int, std::string> ReturnedFromMatch{"MatchLeft"};

// Asks the match menu to point at its skip button.
inline constexpr Event<> SkipSuggested{"Match_TipToSkip"};

// Leaves the player's current decision in the match to the computer.
inline constexpr Event<> DecisionLeftToComputer{"Match_LeftToComputer"};

}  // namespace club::match
