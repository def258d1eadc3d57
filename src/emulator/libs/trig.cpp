#include "emulator/libs/trig.h"

#include <array>
#include <bit>
#include <cmath>
#include <cstdint>
#include <limits>

#include "emulator/libs/num.h"

namespace emulator::trig {

namespace {

constexpr double infinity = std::numeric_limits<double>::infinity();
constexpr double notANumber = std::numeric_limits<double>::quiet_NaN();

// pi / 2 and ln 2 as sums, which are more precise than a single double
constexpr double halfPi1 = 0x1.921fb54400000p+0, halfPi2 = 0x1.0b4611a600000p-34,
                 halfPi3 = 0x1.3198a2e037073p-69;
constexpr double ln2High = 0x1.62e42fef00000p-1, ln2Low = 0x1.473de6af278edp-34;

template <std::size_t N>
using Series = std::array<double, N>;

template <std::size_t N>
constexpr Series<N> series(auto coefficient) {
  Series<N> c{};
  for (std::size_t i = 0; i < N; ++i) c[i] = coefficient(static_cast<int>(i));
  return c;
}

constexpr double factorial(int n) { return n < 2 ? 1 : n * factorial(n - 1); }
constexpr int alternating(int i) { return i % 2 == 0 ? 1 : -1; }

constexpr auto sinSeries = series<8>([](int i) { return -alternating(i) / factorial(2 * i + 3); });  // x^3 on
constexpr auto cosSeries = series<8>([](int i) { return -alternating(i) / factorial(2 * i + 2); });  // x^2 on
constexpr auto expSeries = series<13>([](int i) { return 1 / factorial(i + 2); });                   // x^2 on
constexpr auto atanSeries = series<6>([](int i) { return -alternating(i) / (2 * i + 3.0); });        // x^3 on
constexpr auto atanhSeries = series<11>([](int i) { return 1 / (2 * i + 3.0); });                    // x^3 on

template <std::size_t N>
double sum(const Series<N>& c, double x) {
  double result = c[N - 1];
  for (std::size_t i = N - 1; i-- > 0;) result = result * x + c[i];
  return result;
}

double nearestWhole(double x) { return std::floor(x + 0.5); }

struct Folded {
  double quarters;  // 0 to 3
  double rest;
};

Folded fold(double angle) {
  if (std::abs(angle) < 0.78) return {0, angle};  // less than pi / 4
  const double n = nearestWhole(angle / (num::pi / 2));
  return {n - 4 * std::floor(n / 4), ((angle - n * halfPi1) - n * halfPi2) - n * halfPi3};
}

double sinNearZero(double x) { return x + x * (x * x * sum(sinSeries, x * x)); }
double cosNearZero(double x) { return 1 + x * x * sum(cosSeries, x * x); }

double sinOf(double quarters, double rest) {
  if (quarters == 0) return sinNearZero(rest);
  if (quarters == 1) return cosNearZero(rest);
  if (quarters == 2) return -sinNearZero(rest);
  return -cosNearZero(rest);
}

// Returns atan(y / x). The quotient must be between 0 and 1.
// atan(a) = atan(b) + atan((a - b) / (1 + a * b)), and b is the nearest multiple of 1/8.
double atanUpToOne(double y, double x) {
  static constexpr double ofEighths[] = {0.0,
                                         0.12435499454676144,
                                         0.24497866312686414,
                                         0.35877067027057225,
                                         0.4636476090008061,
                                         0.5585993153435624,
                                         0.6435011087932844,
                                         0.7188299996216245,
                                         0.7853981633974483};
  const int eighths = static_cast<int>(y / x * 8 + 0.5);
  const double near = eighths / 8.0;
  const double rest = (y - near * x) / (x + near * y);
  return ofEighths[eighths] + (rest + rest * (rest * rest * sum(atanSeries, rest * rest)));
}

double powerOfTwo(int n) { return std::bit_cast<double>(static_cast<std::uint64_t>(n + 1023) << 52); }

}  // namespace

SinCos sinCos(double x) {
  const auto [quarters, rest] = fold(x);
  return {sinOf(quarters, rest), sinOf(quarters == 3 ? 0 : quarters + 1, rest)};
}

double cos(double x) {
  const auto [quarters, rest] = fold(x);
  return sinOf(quarters == 3 ? 0 : quarters + 1, rest);
}

double atan2(double y, double x) {
  const double a = std::abs(x), b = std::abs(y);
  if (!(a + b < infinity)) {  // very rare
    if (std::isnan(x) || std::isnan(y)) return notANumber;
    // Only the infinite arguments matter.
    if (a == infinity || b == infinity)
      return atan2(std::copysign(b == infinity, y), std::copysign(a == infinity, x));
  }
  double angle = a == 0 && b == 0 ? 0 : b <= a ? atanUpToOne(b, a) : num::pi / 2 - atanUpToOne(a, b);
  if (std::signbit(x)) angle = num::pi - angle;
  return std::copysign(angle, y);
}

double exp(double x) {
  if (std::isnan(x)) return x;
  if (x > 710) return infinity;
  if (x < -746) return 0;
  const double n = nearestWhole(x / (ln2High + ln2Low));
  const double rest = (x - n * ln2High) - n * ln2Low;
  // 2^n may be too small or too large for a normal double, so it is split into two factors.
  const int half = static_cast<int>(n) / 2;
  return (1 + (rest + rest * rest * sum(expSeries, rest))) * powerOfTwo(half) *
         powerOfTwo(static_cast<int>(n) - half);
}

double log(double x) {
  if (std::isnan(x) || x == infinity) return x;
  if (x <= 0) return x == 0 ? -infinity : notANumber;
  if (x < std::numeric_limits<double>::min()) return log(x * 0x1p54) - 54 * (ln2High + ln2Low);
  // log(x) = log(m) + n * log(2), where x = m * 2^n
  const auto bits = std::bit_cast<std::uint64_t>(x);
  int n = static_cast<int>(bits >> 52) - 1023;
  double m = std::bit_cast<double>((bits & 0x000fffffffffffff) | 0x3ff0000000000000);
  if (m > 1.4142135623730951) m /= 2, ++n;
  const double s = (m - 1) / (m + 1);
  const double logM = 2 * (s + s * (s * s * sum(atanhSeries, s * s)));
  return n * ln2High + (n * ln2Low + logM);
}

}  // namespace emulator::trig
