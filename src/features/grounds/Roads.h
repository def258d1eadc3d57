// The roads of the grounds: crossings and dead ends, each with its neighbours in up to four directions.
//
// Places are those of the picture that lies over the landscape, y upward. The roads run along its two slanted
// axes.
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

// So far ahead and to the right of a place, for somebody who looks that way
Vec2 beside(Vec2 place, Heading heading, double ahead, double right);

}  // namespace club::grounds
