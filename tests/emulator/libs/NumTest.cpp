#include <gtest/gtest.h>

#include "emulator/libs/num.h"

namespace emulator {

TEST(Num, ComparesWithATolerance) {
  EXPECT_EQ(num::compare(1.0, 1.0000005), 0);
  EXPECT_EQ(num::compare(1.0, 1.000002), -1);
  EXPECT_EQ(num::compare(1.000002, 1.0), 1);
  EXPECT_EQ(num::compare(std::nan(""), 1.0), 0);
}

TEST(Num, RoundsHalvesUp) {
  EXPECT_EQ(num::round(2.5), 3);
  EXPECT_EQ(num::round(-2.5), -2);
  EXPECT_DOUBLE_EQ(num::roundWithMinStep(0.04, 0.1), 0.1);
  EXPECT_DOUBLE_EQ(num::roundWithMinStep(0.26, 0.1), 0.3);
}

}  // namespace emulator
