// The hand that shows the player what to touch next in the tutorial
#pragma once

#include <memory>

#include "host/View.h"

namespace club::guide {

struct PointingHand : View {
  virtual std::shared_ptr<Node> target() const = 0;
};

}  // namespace club::guide
