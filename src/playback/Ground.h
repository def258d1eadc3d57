// Geometry and random choices for showing a match on screen
//
// x goes across the pitch, y upwards, and z from goal to goal. Lengths are in metres, and angles in degrees.
// A yaw of 0 looks along +z, and 90 along +x.
#pragma once

#include <cmath>
#include <numbers>
#include <vector>

#include "emulator/libs/Vec2.h"
#include "host/Host.h"
#include "host/Vec3.h"

namespace club::playback {

using club::Vec3;

// ---- The pitch ----

inline constexpr double touchlineX = 37.3, goalLineZ = 55, penaltySpotZ = 44;
inline constexpr double goalHalfWidth = 3.66, goalHeight = 2.44;
inline constexpr double ballRadius = 0.1;

// ---- Measuring ----

inline constexpr double tolerance = 1e-6;

constexpr int sign(double value) { return value > tolerance ? 1 : value < -tolerance ? -1 : 0; }
constexpr double dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
constexpr Vec3 cross(Vec3 a, Vec3 b) {
  return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x};
}
inline double length(Vec3 v) { return std::sqrt(dot(v, v)); }
inline Vec3 unit(Vec3 v) {
  const double size = length(v);
  return size > 1e-5 ? v * (1 / size) : Vec3{};
}
constexpr Vec3 lerp(Vec3 a, Vec3 b, double fraction) { return a + (b - a) * fraction; }

constexpr Vec3 flat(Vec3 v) { return {v.x, 0, v.z}; }
constexpr double sqrDistanceOnGround(Vec3 a, Vec3 b) { return dot(flat(a - b), flat(a - b)); }
inline double distanceOnGround(Vec3 a, Vec3 b) { return std::sqrt(sqrDistanceOnGround(a, b)); }

// `point` must be in the plane of the goal line.
constexpr bool isInGoal(Vec3 point) { return std::abs(point.x) <= goalHalfWidth && point.y <= goalHeight; }

constexpr Vec3 toVec3(emulator::Vec2 point, double height = 0) { return {point.x, height, point.y}; }
constexpr emulator::Vec2 toVec2(Vec3 point) { return {point.x, point.z}; }

// ---- Turning ----

inline constexpr double degrees = 180 / std::numbers::pi;

// Returns the angle on the ground, positive if `to` is to the right of `from`.
double signedAngleOnGround(Vec3 from, Vec3 to);
inline double yawToward(Vec3 direction) { return signedAngleOnGround({0, 0, 1}, direction); }
Vec3 forward(double yaw);

// ---- Random choices ----

template <class List>
decltype(auto) pick(const List& list) {
  return list[static_cast<std::size_t>(host().random.integer(0, static_cast<int>(std::size(list)) - 1))];
}

// If there are at least two elements, each gets a new index.
template <class Element>
std::vector<Element> copyAndShuffle(std::vector<Element> list) {
  for (size_t last = list.size(); last > 1; --last)
    std::swap(list[last - 1],
              list[static_cast<size_t>(host().random.integer(0, static_cast<int>(last) - 2))]);
  return list;
}

}  // namespace club::playback
