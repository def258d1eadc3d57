// Events between matches and other features.
#pragma once

#include <string>

#include "core/EventSystem.h"

namespace club::match {

// The player is back on the screen that started the match. The arguments are the result (1 won, 0 drawn, -1
// lost) and the match type.
inline constexpr Event<int, std::string> ReturnedFromMatch{"MatchLeft"};

// Asks the match menu to point at its skip button.
inline constexpr Event<> SkipSuggested{"Match_TipToSkip"};

// The player wants to end the match during a decision, so the computer makes it.
inline constexpr Event<> DecisionLeftToComputer{"Match_LeftToComputer"};

}  // namespace club::match
