// The ways of the ball in a drill, as formulas over time: so a try comes out the same on a slow phone.
#pragma once

#include <functional>

#include "host/Vec3.h"

namespace club::training {

using BallPath = std::function<Vec3(double seconds)>;  // since it left

BallPath rolled(Vec3 from, Vec3 to, double duration);  // a pass: half as fast when it arrives, and lies there
BallPath lofted(Vec3 from, Vec3 to, double duration);  // a long one, which comes down there
BallPath kicked(Vec3 from, Vec3 to, double duration);  // flies through there, and on
BallPath curvedPath(Vec3 from, Vec3 control, Vec3 to,
                    double duration);                         // the same on a curve over the ground
BallPath deflectedPath(Vec3 from, Vec3 to, double duration);  // straight there, where it stays

}  // namespace club::training
