// Anything placed in 3D space: a pitch, a light, a building, a footballer's model. Nothing is drawn; all
// visible properties are plain data.
//
//   Ui<Prop> pitch{this, "pitch"};
//   pitch->material = grass.clone();  // without `clone`, all objects with this material change together
//   pitch->material.set("_Color", color);
#pragma once

#include "host/Node.h"
#include "host/Vec3.h"

namespace club {

struct Prop : Node {
  Vec3 place;
  double yaw = 0;                    // in degrees: 0 faces along the z axis, 90 along the x axis
  Vec3 extent{1, 1, 1};              // scale factors of the model
  bool enabled = true;               // false if the object isn't drawn or the light is off
  Value material = Value::record();  // colours, numbers, textures (asset paths) and keywords (flags)
};

}  // namespace club
