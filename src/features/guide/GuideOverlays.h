// What the tutorial shows over a screen: who speaks, and where to tap.
#pragma once

#include <functional>
#include <memory>

#include "host/View.h"

namespace club::guide {

// By the name that a step's row gives it. `goesOn` is called by what ends the step itself, such as a button.
std::shared_ptr<View> makeOverlay(const Value& name, const Value& step, std::function<void()> onContinue);

}  // namespace club::guide
