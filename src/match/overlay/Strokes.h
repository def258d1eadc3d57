// Named strokes for players in the terminal and for bots, who can't swipe with a finger.
#pragma once

#include <string>
#include <vector>

#include "host/Node.h"

namespace club::match {

struct Stroke {
  std::string name;
  Vec2 from, to;        // positions on the screen
  std::string ahead{};  // describes the target, for instance "free"; may be empty
};

struct StrokeSurface {
  virtual ~StrokeSurface() = default;
  virtual std::vector<Stroke> strokes() const = 0;
};

}  // namespace club::match
