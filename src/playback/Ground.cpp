#include "playback/Ground.h"

#include <algorithm>

namespace club::playback {

double signedAngleOnGround(Vec3 from, Vec3 to) {
  const Vec3 a = unit(flat(from)), b = unit(flat(to));
  const double angle = std::acos(std::clamp(dot(a, b), -1.0, 1.0)) * degrees;
  return sign(a.x * b.z - a.z * b.x) >= 0 ? -angle : angle;
}

Vec3 forward(double yaw) { return {std::sin(yaw / degrees), 0, std::cos(yaw / degrees)}; }

}  // namespace club::playback
