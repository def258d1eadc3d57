// Calculates where the positions of a formation are drawn, on a flat pitch or in perspective:
//
//   const PitchPoint at = getPos(position, formationID);  // x and y are from -0.5 to 0.5
//   const BoardPoint token = getPosInPerspective(position, formationID, lineUpPerspective);
//
// Positions 1 to 25 form five rows, from the attack to the defence. Each row goes from the left wing to the
// right. Position 26 is the goalkeeper.
#pragma once

#include <vector>

#include "libs/Value.h"

namespace club::team {

enum class PitchOrientation {
  SideOn,  // the attack goes to the right, and the left wing is at the top
  Upright,
  UpsideDown,
};

struct PitchPoint {
  double x = 0, y = 0;
};

bool isInFormation(const Value& position, const Value& formationID);
PitchPoint getPos(const Value& position, const Value& formationID,
                  PitchOrientation view = PitchOrientation::SideOn);
std::vector<PitchPoint> getPosList(const Value& formationID,
                                   PitchOrientation view = PitchOrientation::SideOn);

struct PitchPerspective {
  double width, height;
  double angle;  // in degrees
};
inline constexpr PitchPerspective lineUpPerspective = {800, 400, 15};

struct BoardPoint {
  double x, y;  // measured from the middle of the pitch's near edge
  double scale;
};
BoardPoint getPosInPerspective(const Value& position, const Value& formationID,
                               const PitchPerspective& perspective,
                               PitchOrientation view = PitchOrientation::SideOn);

// Converts a point on a flat pitch to perspective. Both points have coordinates from 0 to 1.
PitchPoint getPerspectiveRatio(double across, double depth, double angle);

}  // namespace club::team
