#include "match/training/BallPath.h"

#include <algorithm>
#include <cmath>

#include "playback/Ground.h"

namespace club::training {

using namespace playback;

namespace {

constexpr double gravity = 10;  // in m/s²
constexpr double loft = 8.7;    // four times the height to which the ball rises, in metres
constexpr double braking = 1.25;

double heightAt(double time, double from, double to, double duration) {
  const double rising = (to - from) / duration + gravity * duration / 2;
  return std::max(ballRadius, from + rising * time - gravity * time * time / 2);
}

double partOf(double time, double duration) { return std::clamp(time / duration, 0.0, 1.0); }

}  // namespace

BallPath rolled(Vec3 from, Vec3 to, double duration) {
  return [=](double time) {
    const double part = partOf(time, duration);
    Vec3 at = lerp(from, to, (4 * part - part * part) / 3);
    at.y = ballRadius;
    return at;
  };
}

BallPath lofted(Vec3 from, Vec3 to, double duration) {
  return [=](double time) {
    const double part = partOf(time, duration);
    Vec3 at = lerp(from, to, std::expm1(-braking * part) / std::expm1(-braking));
    at.y = from.y + (to.y - from.y) * part + loft * part * (1 - part);
    return at;
  };
}

BallPath kicked(Vec3 from, Vec3 to, double duration) {
  return [=](double time) {
    Vec3 at = lerp(from, to, time / duration);
    at.y = heightAt(time, from.y, to.y, duration);
    return at;
  };
}

BallPath curvedPath(Vec3 from, Vec3 control, Vec3 to, double duration) {
  return [=](double time) {
    const double part = partOf(time, duration), rest = 1 - part;
    Vec3 at = from * (rest * rest) + control * (2 * part * rest) + to * (part * part);
    if (time > duration) at += (to - control) * (2 * (time / duration - 1));
    at.y = heightAt(time, from.y, to.y, duration);
    return at;
  };
}

BallPath deflectedPath(Vec3 from, Vec3 to, double duration) {
  return [=](double time) { return lerp(from, to, partOf(time, duration)); };
}

}  // namespace club::training
