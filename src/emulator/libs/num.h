// Comparisons with a tolerance. Use them for distances, angles and speeds, so that rounding errors don't
// decide a match.
#pragma once

#include <algorithm>
#include <cmath>

namespace emulator::num {

inline constexpr double eps = 0.000001;
inline constexpr double pi = 3.14159265358979323846;
inline constexpr double degree = pi / 180;

constexpr bool lt(double a, double b) { return a < b - eps; }
constexpr bool gt(double a, double b) { return a > b + eps; }
constexpr bool le(double a, double b) { return !gt(a, b); }
constexpr bool ge(double a, double b) { return !lt(a, b); }
constexpr bool eq(double a, double b) { return le(a, b) && ge(a, b); }
inline bool isZero(double x) { return std::abs(x) <= eps; }

constexpr int compare(double a, double b) { return gt(a, b) ? 1 : lt(a, b) ? -1 : 0; }
constexpr int sign(double x) { return compare(x, 0); }

constexpr double sqr(double x) { return x * x; }
constexpr double clamp(double x, double lo, double hi) { return std::max(std::min(x, hi), lo); }
constexpr double lerp(double a, double b, double t) { return a + (b - a) * t; }

inline double round(double x) { return std::floor(x + 0.5 + eps); }

inline double roundWithMinStep(double x, double step) { return std::max(round(x / step) * step, step); }

}  // namespace emulator::num
