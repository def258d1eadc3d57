// A hand that points at the object that the player should tap
#pragma once

#include <memory>

#include "host/View.h"

namespace club::guide {

struct PointingHand : View {
  virtual std::shared_ptr<Node> target() const = 0;  // null while the hand is hidden
};

}  // namespace club::guide
