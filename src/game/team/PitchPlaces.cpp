#include "game/team/PitchPlaces.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/Tables.h"

namespace club::team {
namespace {

constexpr int columns = 5, middle = 3, goalkeeper = 26;
constexpr double rowCount = 5;
constexpr double degree = std::numbers::pi / 180, eyeAngle = 60 * degree;
constexpr double distantTokenScale = 1.1;  // distant tokens are a bit larger than in true perspective

Value formationOf(const Value& id) { return tables().row("Formation", id); }

Value storedPoint(const Value& formation, const Value& position) {
  for (const auto& [positions, points] :
       {std::pair("posArray", "coorArray"), {"emptyPosArray", "emptyCoorArray"}})
    for (size_t i = 0; i < formation[positions].size(); ++i)
      if (formation[positions][i].num() == position.num()) return formation[points][i];
  return {};
}

// For positions without coordinates in the table `Formation`
PitchPoint gridPoint(int position, const Value& formationID) {
  const int row = (position - 1) / columns;
  const double depth = 0.5 - row / rowCount;
  if (position == goalkeeper) return {depth, 0};
  int column = (position - 1) % columns + 1;
  // Without a footballer in the middle, the row has four evenly spaced places instead of five.
  const bool hasMiddle = isInFormation(position + middle - column, formationID);
  if (!hasMiddle && column > middle) --column;
  const double gaps = hasMiddle ? columns - 1 : columns - 2;
  return {depth, 0.5 - (column - 1) / gaps};
}

PitchPoint turned(PitchPoint sideOn, PitchOrientation view) {
  switch (view) {
    case PitchOrientation::SideOn: return sideOn;
    case PitchOrientation::Upright: return {-sideOn.y, sideOn.x};
    case PitchOrientation::UpsideDown: return {sideOn.y, -sideOn.x};
  }
  return sideOn;
}

}  // namespace

bool isInFormation(const Value& position, const Value& formationID) {
  for (const Value& each : formationOf(formationID)["posArray"].items())
    if (each.num() == position.num()) return true;
  return false;
}

PitchPoint getPos(const Value& position, const Value& formationID, PitchOrientation view) {
  const Value storedPlace = storedPoint(formationOf(formationID), position);
  if (storedPlace.isAbsent()) return turned(gridPoint(position.toint(), formationID), view);
  return turned({storedPlace[0].num(), storedPlace[1].num()}, view);
}

std::vector<PitchPoint> getPosList(const Value& formationID, PitchOrientation view) {
  std::vector<PitchPoint> points;
  for (const Value& position : formationOf(formationID)["posArray"].items())
    points.push_back(getPos(position, formationID, view));
  return points;
}

// ---- In perspective ----

// The picture stands on the pitch's near edge, and the pitch leans back from the picture by `angle`. The eye is in
// front of the picture, one pitch length from this edge. `eyeAngle` is the angle between the picture and the line from
// the edge to the eye.
PitchPoint getPerspectiveRatio(double across, double depth, double angle) {
  const double tilt = angle * degree,
               height = depth * std::sin(eyeAngle + tilt) / (depth * std::sin(tilt) + std::sin(eyeAngle));
  // From the point on the pitch to its place in the picture, by the law of cosines. True perspective would use the
  // point's distance from the picture, which is slightly shorter.
  const double pictureToPoint =
      std::sqrt(depth * depth + height * height - 2 * depth * height * std::cos(tilt));
  return {(2 * std::sin(eyeAngle) * across + pictureToPoint) / (2 * (std::sin(eyeAngle) + pictureToPoint)),
          height};
}

BoardPoint getPosInPerspective(const Value& position, const Value& formationID,
                               const PitchPerspective& perspective, PitchOrientation view) {
  const PitchPoint point = getPos(position, formationID, view);
  const double depth = 0.5 + point.y;
  const PitchPoint projected = getPerspectiveRatio(0.5 + point.x, depth, perspective.angle);
  const double scale =
      depth == 0 || projected.y == 0 ? 1 : std::min(1.0, distantTokenScale * projected.y / depth);
  return {(projected.x - 0.5) * perspective.width, projected.y * perspective.height, scale};
}

}  // namespace club::team
