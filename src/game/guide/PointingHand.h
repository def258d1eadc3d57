// A hand that points at what the player should tap.
#pragma once

#include <memory>

#include "host/View.h"

namespace club::guide {

struct PointingHand : View {
  virtual std::shared_ptr<Node> target() const = 0;  // null while it's hidden
};

}  // namespace club::guide
