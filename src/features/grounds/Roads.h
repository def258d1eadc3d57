// The roads of the grounds: crossings and dead ends with up to four neighbours.
//
// Positions are points in a flat picture of the grounds, with y upward. All roads run parallel to the
// picture's two diagonal axes.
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
  std::array<const Crossing*, 4> next{};  // the neighbour in each direction, or null

  std::vector<Heading> ways() const;
  bool isDeadEnd() const { return ways().size() == 1; }
};

const std::vector<Crossing>& crossings();

// Moves a point ahead and to the right, as seen by a car that drives in the direction of `heading`.
Vec2 beside(Vec2 place, Heading heading, double ahead, double right);

}  // namespace club::grounds
