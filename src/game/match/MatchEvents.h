#pragma once

#include "core/EventSystem.h"

namespace club::match {

// Sent with the result of `playMatch` when the player is back on the screen that started the match.
inline constexpr Event<Value> ReturnedFromMatch{"MatchLeft"};

inline constexpr Event<> SkipSuggested{"Match_TipToSkip"};

inline constexpr Event<> DecisionLeftToComputer{"Match_LeftToComputer"};

}  // namespace club::match
