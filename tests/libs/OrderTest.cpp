#include <gtest/gtest.h>

#include <cmath>

#include "libs/Number.h"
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

TEST(Order, TheFirstDifferingCriterionDecides) {
  const auto by = [](const char* key) {
    return [key](const Value& a, const Value& b) { return compare(a[key], b[key]); };
  };
  const Compare order = concatCompareFunc({{by("quality"), true}, {by("name")}});
  EXPECT_GT(order({{"quality", 1}}, {{"quality", 2}}), 0);
  EXPECT_LT(order({{"quality", 1}, {"name", "A"}}, {{"quality", 1}, {"name", "B"}}), 0);
}

TEST(Number, CanBeRoundedUpToAMultipleAndSplitIntoBits) {
  EXPECT_EQ(ceilEx(11, 5), 15);
  EXPECT_EQ(getMaskTable(6), (std::vector<bool>{false, true, true}));
  for (const double none : {-1.0, double(INFINITY), double(NAN)}) EXPECT_TRUE(getMaskTable(none).empty());
}

}  // namespace
}  // namespace club
