// The ball's paths in a drill, as functions of time, so that results don't depend on the frame rate.
#pragma once

#include <functional>

#include "host/Vec3.h"

namespace club::training {

using BallPath = std::function<Vec3(double seconds)>;  // `seconds` since the kick

BallPath rollingBallPath(Vec3 from, Vec3 to, double duration);
BallPath loftedBallPath(Vec3 from, Vec3 to, double duration);
BallPath ballisticBallPath(Vec3 from, Vec3 to, double duration);             // doesn't stop at `to`
BallPath curvedBallPath(Vec3 from, Vec3 control, Vec3 to, double duration);  // doesn't stop at `to`
BallPath deflectedBallPath(Vec3 from, Vec3 to, double duration);

}  // namespace club::training
