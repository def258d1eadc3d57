#include "match/training/BallPath.h"

#include <algorithm>
#include <cmath>

#include "playback/Ground.h"

namespace club::training {

using namespace playback;

namespace {

constexpr double gravity = 10;    // in m/s²
constexpr double loft = 8.7;      // four times the height of a lofted pass, in metres
constexpr double braking = 1.25;  // at the end of a lofted pass, exp(-braking) of its speed is left

double heightAt(double time, double from, double to, double duration) {
  const double rising = (to - from) / duration + gravity * duration / 2;
  return std::max(ballRadius, from + rising * time - gravity * time * time / 2);
}

double fractionOf(double time, double duration) { return std::clamp(time / duration, 0.0, 1.0); }

}  // namespace

// The ball arrives with half its initial speed.
BallPath rollingBallPath(Vec3 from, Vec3 to, double duration) {
  return [=](double time) {
    const double fraction = fractionOf(time, duration);
    Vec3 position = lerp(from, to, (4 * fraction - fraction * fraction) / 3);
    position.y = ballRadius;
    return position;
  };
}

BallPath loftedBallPath(Vec3 from, Vec3 to, double duration) {
  return [=](double time) {
    const double fraction = fractionOf(time, duration);
    Vec3 position = lerp(from, to, std::expm1(-braking * fraction) / std::expm1(-braking));
    position.y = from.y + (to.y - from.y) * fraction + loft * fraction * (1 - fraction);
    return position;
  };
}

BallPath ballisticBallPath(Vec3 from, Vec3 to, double duration) {
  return [=](double time) {
    Vec3 position = lerp(from, to, time / duration);
    position.y = heightAt(time, from.y, to.y, duration);
    return position;
  };
}

BallPath curvedBallPath(Vec3 from, Vec3 control, Vec3 to, double duration) {
  return [=](double time) {
    const double fraction = fractionOf(time, duration), rest = 1 - fraction;
    Vec3 position = from * (rest * rest) + control * (2 * fraction * rest) + to * (fraction * fraction);
    if (time > duration) position += (to - control) * (2 * (time / duration - 1));
    position.y = heightAt(time, from.y, to.y, duration);
    return position;
  };
}

BallPath deflectedBallPath(Vec3 from, Vec3 to, double duration) {
  return [=](double time) { return lerp(from, to, fractionOf(time, duration)); };
}

}  // namespace club::training
