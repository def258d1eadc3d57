// The ways of the ball in a drill, as formulas over time: so a try comes out the same on a slow phone.
#pragma once

#include <functional>

#include "host/Vec3.h"

namespace club::training {

using BallWay = std::function<Vec3(double seconds)>;  // since it left

BallWay rolled(Vec3 from, Vec3 to, double duration);  // a pass: half as fast when it arrives, and lies there
BallWay lofted(Vec3 from, Vec3 to, double duration);  // a long one, which comes down there
BallWay kicked(Vec3 from, Vec3 to, double duration);  // flies through there, and on
BallWay swerved(Vec3 from, Vec3 control, Vec3 to, double duration);  // the same on a curve over the ground
BallWay deflected(Vec3 from, Vec3 to, double duration);              // straight there, where it stays

}  // namespace club::training
