// Swipes that the player selects by name in the terminal
#pragma once

#include <string>
#include <vector>

#include "host/Node.h"
#include "host/Vec3.h"

namespace club {

struct Swipe {
  std::string name;
  Vec2 from, to;  // on the screen
  Vec3 target;    // on the pitch or in the goal
  std::string hint{};
};

struct SwipeArea {
  virtual ~SwipeArea() = default;
  virtual std::vector<Swipe> swipes() const = 0;
};

}  // namespace club
