// What a reply changes by itself, whoever asked for it.
#pragma once

#include "core/EventSystem.h"
#include "libs/Value.h"

namespace club {

// Sent before the store takes the new story progress in, so a listener that reads it still sees the old one.
inline constexpr Event<Value> Quest_OnSpanDay{"Quest_OnSpanDay"};

}  // namespace club
