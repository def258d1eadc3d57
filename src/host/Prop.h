// An object in 3D space, such as a pitch, a light or a footballer's model.
#pragma once

#include "host/Node.h"
#include "host/Vec3.h"

namespace club {

struct Prop : Node {
  Vec3 worldPosition;
  double yaw = 0;  // in degrees: 0 faces along the z axis, 90 along the x axis
  Vec3 extent{1, 1, 1};
  bool enabled = true;
  Value material = Value::record();  // shader settings: colours, numbers, texture paths and flags
};

}  // namespace club
