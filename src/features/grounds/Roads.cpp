#include "features/grounds/Roads.h"

#include <algorithm>
#include <cmath>

namespace club::grounds {
namespace {

struct Stretch {
  Heading heading;
  Vec2 to;
};
struct Road {
  Vec2 from;
  std::vector<Stretch> stretches;
};
const Road roads[] = {
    {{-297, -112},
     {{UpRight, {-217, -64}},
      {UpRight, {-32, 47}},
      {UpRight, {88, 119}},
      {UpRight, {403, 308}},
      {UpRight, {758, 521}}}},
    {{713, -238},
     {{UpLeft, {423, -64}},
      {UpRight, {648, 71}},
      {UpLeft, {473, 182}},
      {UpRight, {543, 224}},
      {UpLeft, {403, 308}}}},
    {{598, -565}, {{UpLeft, {123, -280}}, {UpRight, {318, -163}}, {UpLeft, {-32, 47}}}},
    {{-622, -625}, {{UpRight, {-287, -424}}, {UpRight, {48, -223}}, {UpLeft, {-217, -64}}}},
    {{-297, -112},
     {{UpLeft, {-672, 113}}, {UpRight, {-287, 344}}, {UpRight, {88, 569}}, {DownRight, {298, 461}}}},
    {{123, -670}, {{UpLeft, {-287, -424}}}},
    {{758, 521}, {{UpLeft, {578, 629}}}},
    {{88, 119}, {{UpLeft, {-92, 227}}, {UpLeft, {-287, 344}}, {UpLeft, {-707, 596}}}},
    {{-92, 227}, {{UpRight, {223, 416}}, {UpRight, {298, 461}}, {UpRight, {578, 629}}}},
    {{223, 416}, {{DownRight, {403, 308}}}},
};

std::vector<Junction> connectedJunctions() {
  std::vector<Junction> all;
  const auto indexOf = [&](Vec2 position) {
    const auto found = std::ranges::find(all, position, &Junction::position);
    if (found != all.end()) return found - all.begin();
    all.push_back({position});
    return std::ssize(all) - 1;
  };
  for (const Road& road : roads) {
    indexOf(road.from);
    for (const Stretch& stretch : road.stretches) indexOf(stretch.to);
  }
  for (const Road& road : roads) {
    auto from = indexOf(road.from);
    for (const auto& [heading, end] : road.stretches) {
      const auto to = indexOf(end);
      all[from].next[heading] = &all[to];
      all[to].next[turned(heading, 2)] = &all[from];
      from = to;
    }
  }
  return all;
}

}  // namespace

std::vector<Heading> Junction::exits() const {
  std::vector<Heading> headings;
  for (const Heading heading : {UpLeft, UpRight, DownRight, DownLeft})
    if (next[heading]) headings.push_back(heading);
  return headings;
}

const std::vector<Junction>& junctions() {
  static const std::vector<Junction> all = connectedJunctions();
  return all;
}

Vec2 offsetPoint(Vec2 point, Heading heading, double ahead, double right) {
  static constexpr Vec2 directions[] = {{-1, slope}, {1, slope}, {1, -slope}, {-1, -slope}};
  // A distance of 1 moves a point this far sideways, and `slope` times as far up or down. So distances are longer
  // in the picture. The distances in Traffic.cpp allow for that.
  static const double sideStep = std::sqrt(1 + slope * slope);
  const Vec2 forward = directions[heading], sideways = directions[turned(heading, 1)];
  return {point.x + sideStep * (ahead * forward.x + right * sideways.x),
          point.y + sideStep * (ahead * forward.y + right * sideways.y)};
}

}  // namespace club::grounds
