// Events that tell screens about a match, and a match about the player
#pragma once

#include "core/EventSystem.h"

namespace club::match {

// Sent with the result of `playMatch` when the player is back on the screen that started the match.
inline constexpr Event<Value> ReturnedFromMatch{"MatchLeft"};

// The tutorial suggests that the player skips the match.
inline constexpr Event<> SkipSuggested{"Match_TipToSkip"};

// The player lets the computer decide what a footballer does.
inline constexpr Event<> DecisionLeftToComputer{"Match_LeftToComputer"};

}  // namespace club::match
