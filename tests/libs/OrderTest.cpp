#include <gtest/gtest.h>

#include <cmath>

#include "libs/Order.h"

namespace club {
namespace {

TEST(Order, ComparesRecordsAndListsByTheirContents) {
  EXPECT_LT(compare({{"x", 1}, {"y", 2}}, {{"x", 1}, {"y", 3}}), 0);
  EXPECT_TRUE(std::isnan(compare({{"x", 1}, {"y", 2}}, {{"x", 2}, {"y", 1}})));
  EXPECT_TRUE(std::isnan(compare(1, "1")));
  EXPECT_GT(compare({{"x", 1}}, Value::record()), 0);
  EXPECT_EQ(compareArray(Value::list({1, 2}), Value::list({1, 2, 3})), -1);
  EXPECT_EQ(compareArray(Value::list({1, 3}), Value::list({1, 2})), 1);
  EXPECT_EQ(compareArray(Value::list({1, 2}), Value::list({1})), 1);
}

}  // namespace
}  // namespace club
