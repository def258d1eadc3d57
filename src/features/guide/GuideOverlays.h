// What the tutorial shows over a screen: who speaks, and where to tap.
#pragma once

#include <functional>
#include <memory>
#include <string>

#include "host/View.h"

namespace club::playerGuide {

// A hand beside what the player shall touch.
struct GuidePointer : View {
  std::string control;                     // its name
  std::shared_ptr<Node> pointedAt() const;  // null while it doesn't show
  void lateUpdate() override;              // it may still move, as in a list
};

// By the name that a step's row gives it. `goesOn` is called by what ends the step itself, such as a button.
std::shared_ptr<View> makeOverlay(const Value& name, const Value& step, std::function<void()> goesOn);

}  // namespace club::playerGuide
