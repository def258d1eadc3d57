// Overlays of the tutorial: a speaker's text, and a hand that points at a button
#pragma once

#include <functional>
#include <memory>

#include "host/View.h"

namespace club::guide {

// Creates the overlay with the name from the step's row. Calls `onContinue` when the player ends the step
// with a button of the overlay.
std::shared_ptr<View> makeOverlay(const Value& name, const Value& step, std::function<void()> onContinue);

}  // namespace club::guide
