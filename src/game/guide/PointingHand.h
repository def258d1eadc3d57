// A hand that shows the player what to tap
#pragma once

#include <memory>

#include "host/View.h"

namespace club::guide {

struct PointingHand : View {
  virtual std::shared_ptr<Node> target() const = 0;  // null while the hand is hidden
};

}  // namespace club::guide
