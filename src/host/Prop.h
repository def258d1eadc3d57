// Anything that stands in space: a pitch, a light, a building, a shown player. There is nothing to see; what
// decides how it would look is plain state.
//
//   Ui<Prop> pitch{this, "pitch"};
//   pitch->material = grass.clone();  // one of its own; without `clone` all who have it change together
//   pitch->material.set("_Color", color);
#pragma once

#include "host/Node.h"
#include "host/Vec3.h"

namespace club {

struct Prop : Node {
  Vec3 place;
  double yaw = 0;                    // degrees; 0 looks along z, positive turns go toward x
  Vec3 extent{1, 1, 1};              // times the size of its model
  bool enabled = true;               // whether it's drawn, or shines
  Value material = Value::record();  // colours, numbers, textures as asset paths, keywords as flags
};

}  // namespace club
