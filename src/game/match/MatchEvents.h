// What other features hear of a match, and tell it.
#pragma once

#include <string>

#include "core/EventSystem.h"

namespace club::match {

// The player is back on the screen from which he started it: 1 won, 0 drawn, -1 lost; and the kind of match.
inline constexpr Event<int, std::string> MatchLeft{"MatchLeft"};

// The match menu points at its button to skip.
inline constexpr Event<> SkipSuggested{"Match_TipToSkip"};

// He would rather not decide what he is asked now: the computer does, without waiting for him.
inline constexpr Event<> ComputerDecides{"Match_LeftToComputer"};

}  // namespace club::match
