// Where the positions of a formation lie when a line-up is drawn: on a flat pitch, or on one that is seen in
// perspective.
//
//   const PitchPoint at = getPos(position, formationID);      // in lengths and widths of the pitch
//   const ScreenPoint token = getTrapezoidFormationCoord(position, formationID, lineUpPerspective);
//
// Positions 1 to 25 are a grid of five by five, from the attack back and in each row from the left wing to
// the right. 26 is the goalkeeper's.
#pragma once

#include <vector>

#include "libs/Value.h"

namespace club::team {

enum class PitchView {
  SideOn,      // attacks to the right, with the left wing at the top
  Upright,     // attacks upwards
  UpsideDown,  // attacks downwards
};

struct PitchPoint {
  double x = 0, y = 0;  // from the centre, to the right and up
};

bool isPosExisted(const Value& position, const Value& formationID);  // the formation has somebody there
PitchPoint getPos(const Value& position, const Value& formationID, PitchView view = PitchView::SideOn);
std::vector<PitchPoint> getPosList(const Value& formationID, PitchView view = PitchView::SideOn);

// A pitch in perspective is wide at its near edge and narrow at the far one.
struct PitchPerspective {
  double width, height;
  double angle;  // degrees
};
inline constexpr PitchPerspective lineUpPerspective = {800, 400, 15};

struct ScreenPoint {
  double x, y;   // from the middle of the near edge
  double scale;  // what stands further away is smaller
};
ScreenPoint getTrapezoidFormationCoord(const Value& position, const Value& formationID,
                                       const PitchPerspective& board, PitchView view = PitchView::SideOn);

// From fractions of a board, across and into the depth, to fractions of its picture.
PitchPoint getPerspectiveRatio(double across, double depth, double angle);

}  // namespace club::team
