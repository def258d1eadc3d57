// Named swipes for players in the terminal and for bots, who can't swipe with a finger.
#pragma once

#include <string>
#include <vector>

#include "host/Node.h"

namespace club::match {

struct Swipe {
  std::string name;
  Vec2 from, to;        // positions on the screen
  std::string ahead{};  // describes the target, for instance "free"; may be empty
};

struct SwipeArea {
  virtual ~SwipeArea() = default;
  virtual std::vector<Swipe> swipes() const = 0;
};

}  // namespace club::match
