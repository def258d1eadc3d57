// The roads of the grounds: crossings and dead ends with up to four neighbours.
//
// Positions refer to the picture above the landscape, with y upward. All roads run parallel to the picture's
// two diagonal axes.
#pragma once

#include <array>
#include <vector>

#include "host/Node.h"

namespace club::grounds {

enum Heading { UpLeft, UpRight, DownRight, DownLeft };  // clockwise
constexpr Heading turned(Heading heading, int quarters) {
  return static_cast<Heading>((heading + quarters) % 4);
}

struct Crossing {
  Vec2 at;
  std::array<const Crossing*, 4> next{};  // by heading

  std::vector<Heading> ways() const;
  bool isDeadEnd() const { return ways().size() == 1; }
};

const std::vector<Crossing>& crossings();

// Moves a point by `ahead` in the direction of `heading`, and by `right` to the right of this direction.
Vec2 beside(Vec2 place, Heading heading, double ahead, double right);

}  // namespace club::grounds
