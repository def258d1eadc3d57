#include <gtest/gtest.h>

#include <algorithm>
#include <numeric>
#include <random>

#include "rules/Assignment.h"

namespace club::team {
namespace {

long sumOf(const Worth& worth, const std::vector<size_t>& footballerAt) {
  long sum = 0;
  for (size_t position = 0; position < worth.size(); ++position)
    if (footballerAt[position] < worth[position].size()) sum += worth[position][footballerAt[position]];
  return sum;
}

// Tries all orders. If there are too few footballers, some positions stay empty.
long highestSum(const Worth& worth, size_t footballerCount) {
  std::vector<size_t> order(std::max(footballerCount, worth.size()));
  std::iota(order.begin(), order.end(), 0);
  long most = 0;
  do most = std::max(most, sumOf(worth, order));
  while (std::ranges::next_permutation(order).found);
  return most;
}

TEST(Assignment, FindsTheLineUpWithTheHighestTotalValue) {
  std::mt19937 random(1);
  for (int i = 0; i < 300; ++i) {
    const size_t positionCount = random() % 6, footballerCount = random() % 7;
    Worth worth(positionCount, std::vector<int>(footballerCount));
    for (auto& worthAtPosition : worth)
      for (int& each : worthAtPosition) each = static_cast<int>(random() % 10);
    const std::vector<size_t> footballerAt = bestAssignment(worth);
    ASSERT_EQ(footballerAt.size(), positionCount);
    EXPECT_EQ(sumOf(worth, footballerAt), highestSum(worth, footballerCount))
        << positionCount << " positions, " << footballerCount << " footballers";
    for (size_t footballer = 0; footballer < footballerCount; ++footballer)
      EXPECT_LE(std::ranges::count(footballerAt, footballer), 1);
    EXPECT_EQ(std::ranges::count(footballerAt, nobody),
              std::max<long>(0, static_cast<long>(positionCount) - static_cast<long>(footballerCount)));
  }
}

}  // namespace
}  // namespace club::team
