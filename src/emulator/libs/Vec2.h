// A position, offset, direction or velocity, in metres and seconds. x runs across the pitch (east is
// positive), and y along it (north is positive). Angles are in radians, counter-clockwise.
//
// Don't reorder the operations in a formula: rounding affects the result of matches.
#pragma once

#include <cmath>
#include <ostream>

#include "emulator/libs/num.h"
#include "emulator/libs/trig.h"

namespace emulator {

struct Vec2 {
  double x = 0;
  double y = 0;

  constexpr Vec2& operator+=(Vec2 b) { return x += b.x, y += b.y, *this; }
  constexpr Vec2& operator-=(Vec2 b) { return x -= b.x, y -= b.y, *this; }
};

constexpr Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
constexpr Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
constexpr Vec2 operator*(Vec2 v, double s) { return {v.x * s, v.y * s}; }
constexpr Vec2 operator/(Vec2 v, double s) { return {v.x / s, v.y / s}; }
constexpr Vec2 operator-(Vec2 v) { return {-v.x, -v.y}; }

// Has a tolerance, so don't use vectors as map keys.
constexpr bool operator==(Vec2 a, Vec2 b) { return num::eq(a.x, b.x) && num::eq(a.y, b.y); }

std::ostream& operator<<(std::ostream& out, Vec2 v);  // "(1.00, -2.50)"

namespace direction {
inline constexpr Vec2 forward{0, 1}, back{0, -1}, left{-1, 0}, right{1, 0};
}

constexpr double dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }
constexpr double cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }
// `cross3` is positive if b is left of the line from o through a.
constexpr double dot3(Vec2 o, Vec2 a, Vec2 b) {
  return (a.x - o.x) * (b.x - o.x) + (a.y - o.y) * (b.y - o.y);
}
constexpr double cross3(Vec2 o, Vec2 a, Vec2 b) {
  return (a.x - o.x) * (b.y - o.y) - (a.y - o.y) * (b.x - o.x);
}

constexpr double sqrmagnitude(Vec2 v) { return v.x * v.x + v.y * v.y; }
inline double magnitude(Vec2 v) { return std::sqrt(sqrmagnitude(v)); }
constexpr double sqrdist(Vec2 a, Vec2 b) { return sqrmagnitude(a - b); }
inline double dist(Vec2 a, Vec2 b) { return std::sqrt(sqrdist(a, b)); }

// Faster than `dist`, which takes a square root. `isWithin` includes the limit.
constexpr bool isWithin(Vec2 a, Vec2 b, double limit) { return num::le(sqrdist(a, b), num::sqr(limit)); }
constexpr bool isCloserThan(Vec2 a, Vec2 b, double limit) { return num::lt(sqrdist(a, b), num::sqr(limit)); }

inline Vec2 norm(Vec2 v) { return num::isZero(v.x) && num::isZero(v.y) ? Vec2{} : v / magnitude(v); }

inline Vec2 clamp(Vec2 v, double limit) {
  const double length = magnitude(v);
  return limit < length ? v / length * limit : v;
}

constexpr Vec2 lerp(Vec2 a, Vec2 b, double t) { return {num::lerp(a.x, b.x, t), num::lerp(a.y, b.y, t)}; }
constexpr Vec2 project(Vec2 a, Vec2 b) { return b * (dot(a, b) / sqrmagnitude(b)); }

constexpr Vec2 turnLeft(Vec2 v) { return {-v.y, v.x}; }
constexpr Vec2 turnRight(Vec2 v) { return {v.y, -v.x}; }

inline Vec2 rotate(Vec2 v, double angle) {
  if (angle == 0) return v;
  const auto [s, c] = trig::sinCos(angle);
  return {v.x * c - v.y * s, v.x * s + v.y * c};
}
inline Vec2 angleToVector(double angle) {
  const auto [s, c] = trig::sinCos(angle);
  return {c, s};
}

// Rotates v so that +x becomes d.
constexpr Vec2 vrotate(Vec2 v, Vec2 d) { return {v.x * d.x - v.y * d.y, v.x * d.y + v.y * d.x}; }

// Rotates v so that +y becomes d. Use it for offsets from an athlete who faces d.
constexpr Vec2 vyrotate(Vec2 v, Vec2 d) { return {v.x * d.y + v.y * d.x, -v.x * d.x + v.y * d.y}; }

// Without adding 0.0, the angle to a zero vector could be pi.
inline double angle(Vec2 a, Vec2 b) { return trig::atan2(std::abs(cross(a, b)), dot(a, b) + 0.0); }

// Returns the counter-clockwise angle from a to b. Opposite vectors give +pi.
inline double sangle(Vec2 a, Vec2 b) { return num::lt(cross(a, b), 0) ? -angle(a, b) : angle(a, b); }

// Grows with `sangle`, but is faster to compute: 0 is ahead, 1 left, 2 behind and -1 right.
constexpr double pseudoAngle(Vec2 a, Vec2 b) {
  const double left = cross(a, b), ahead = dot(a, b);
  const double sum = std::abs(left) + std::abs(ahead);
  if (sum == 0) return 0;
  const double turns = 1 - ahead / sum;
  return num::lt(left, 0) ? -turns : turns;
}
double pseudoAngle(double angle);

}  // namespace emulator
