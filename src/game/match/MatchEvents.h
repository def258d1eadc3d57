// Events between matches and other features.
#pragma once

#include <string>

#include "core/EventSystem.h"

namespace club::match {

// The player is back on the screen where he started the match. Has the result (1 won, 0 drawn, -1 lost) and
// the match type.
inline constexpr Event<int, std::string> MatchLeft{"MatchLeft"};

// The match menu should point at its skip button.
inline constexpr Event<> SkipSuggested{"Match_TipToSkip"};

// The player leaves the current decision to the computer, which doesn't wait for him.
inline constexpr Event<> ComputerDecides{"Match_LeftToComputer"};

}  // namespace club::match
