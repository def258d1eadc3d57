// The roads of the grounds, as a network of junctions and dead ends. Positions are 2D, with y pointing up.
#pragma once

#include <array>
#include <vector>

#include "host/Node.h"

namespace club::grounds {

// All roads in the picture have this slope. The picture shows the ground from an angle, so a circle looks like
// an ellipse with the same ratio of height to width.
inline constexpr double slope = 0.6;

enum Heading { UpLeft, UpRight, DownRight, DownLeft };  // clockwise
constexpr Heading turned(Heading heading, int quarters) {
  return static_cast<Heading>((heading + quarters) % 4);
}

struct Junction {
  Vec2 position;
  std::array<const Junction*, 4> next{};

  std::vector<Heading> exits() const;
  bool isDeadEnd() const { return exits().size() == 1; }
};

const std::vector<Junction>& junctions();

// Returns the point that is `ahead` along the road, and to the `right` along the road that crosses it.
Vec2 offsetPoint(Vec2 point, Heading heading, double ahead, double right);

}  // namespace club::grounds
