// The texts and the pointing hand of the tutorial
#pragma once

#include <functional>
#include <memory>

#include "host/View.h"

namespace club::guide {

// Returns null if `name` is unknown. If the player can close the overlay, closing it calls `onContinue`.
std::shared_ptr<View> makeOverlay(const Value& name, const Value& step, std::function<void()> onContinue);

}  // namespace club::guide
