#include <gtest/gtest.h>

#include <bit>
#include <cmath>
#include <cstdint>
#include <limits>

#include "emulator/libs/num.h"
#include "emulator/libs/trig.h"

namespace emulator {

// The C library is accurate, but not the same on every machine.
TEST(Trig, AgreesWithTheStandardLibraryTo15Digits) {
  const auto near = [](double ours, double exact, double at) {
    EXPECT_NEAR(ours, exact, 1e-15 * std::max(1.0, std::abs(exact))) << "at " << at;
  };
  for (double x = -19.99; x < 20; x += 0.0137) {
    near(trig::sinCos(x).sin, std::sin(x), x);
    near(trig::cos(x), std::cos(x), x);
    near(trig::exp(x), std::exp(x), x);
    near(trig::log(x + 20), std::log(x + 20), x + 20);
    for (const double y : {-30.0, -0.5, 0.0, 1e-9, 7.0}) near(trig::atan2(y, x), std::atan2(y, x), x);
  }
}

TEST(Trig, AgreesWithTheStandardLibraryForExtremeArguments) {
  constexpr double infinity = std::numeric_limits<double>::infinity();
  EXPECT_EQ(trig::atan2(0, -1), num::pi);
  EXPECT_EQ(trig::atan2(-0.0, -1), -num::pi);
  EXPECT_EQ(trig::atan2(0, 0), 0);
  EXPECT_EQ(trig::atan2(infinity, infinity), num::pi / 4);
  EXPECT_EQ(trig::atan2(infinity, 2), num::pi / 2);
  EXPECT_EQ(trig::atan2(-1, infinity), 0);
  EXPECT_EQ(trig::atan2(-1, -infinity), -num::pi);
  EXPECT_EQ(trig::exp(710), infinity);
  EXPECT_EQ(trig::exp(-1000), 0);
  EXPECT_EQ(trig::log(0), -infinity);
  EXPECT_TRUE(std::isnan(trig::log(-1)));
  EXPECT_TRUE(std::isnan(trig::cos(infinity)));
}

// If this test fails, stored matches of other builds no longer replay. First look for a compiler flag that
// allows a different order or rounding of sums. Only then change the number.
TEST(Trig, GivesIdenticalResultsOnEveryMachine) {
  std::uint64_t sum = 0;
  const auto add = [&](double result) { sum = std::rotl(sum, 5) ^ std::bit_cast<std::uint64_t>(result); };
  for (int i = 1; i < 5000; ++i) {
    const double x = i / 1024.0;
    add(trig::sinCos(x).sin);
    add(trig::cos(-x));
    add(trig::atan2(x, 2 - x));
    add(trig::exp(2 - x));
    add(trig::log(x));
  }
  EXPECT_EQ(sum, 17017900268711446639u);
}

}  // namespace emulator
