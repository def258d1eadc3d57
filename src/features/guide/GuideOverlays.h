#pragma once

#include <functional>
#include <memory>

#include "host/View.h"

namespace club::guide {

// Returns null if `name` is unknown. An overlay that the player can close then calls `onContinue`.
std::shared_ptr<View> makeOverlay(const Value& name, const Value& step, std::function<void()> onContinue);

}  // namespace club::guide
