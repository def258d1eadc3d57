// Detects changes on the screen quickly, so that the terminal reads the page only if necessary.
#pragma once

#include <cstddef>

#include "host/Node.h"

namespace club::terminal {

class ChangeDetector {
 public:
  bool hasChangedWithin(double seconds, const Node& screen);

 private:
  size_t fingerprint_ = 0;
  double changedAt_ = 0;  // in seconds
};

}  // namespace club::terminal
