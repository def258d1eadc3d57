#include <gtest/gtest.h>

#include <algorithm>
#include <numeric>
#include <random>

#include "rules/Assignment.h"

namespace club::team {
namespace {

long sumOf(const Worth& worth, const std::vector<size_t>& manAt) {
  long sum = 0;
  for (size_t index = 0; index < worth.size(); ++index)
    if (manAt[index] < worth[index].size()) sum += worth[index][manAt[index]];
  return sum;
}

// Tries all orders. If there are too few footballers, some positions stay empty.
long greatest(const Worth& worth, size_t men) {
  std::vector<size_t> order(std::max(men, worth.size()));
  std::iota(order.begin(), order.end(), 0);
  long most = 0;
  do most = std::max(most, sumOf(worth, order));
  while (std::ranges::next_permutation(order).found);
  return most;
}

TEST(Assignment, FindsTheLineUpWithTheHighestTotalValue) {
  std::mt19937 random(1);
  for (int i = 0; i < 300; ++i) {
    const size_t places = random() % 6, men = random() % 7;
    Worth worth(places, std::vector<int>(men));
    for (auto& ofPlace : worth)
      for (int& each : ofPlace) each = static_cast<int>(random() % 10);
    const std::vector<size_t> manAt = bestAssignment(worth);
    ASSERT_EQ(manAt.size(), places);
    EXPECT_EQ(sumOf(worth, manAt), greatest(worth, men)) << places << " places, " << men << " men";
    for (size_t man = 0; man < men; ++man) EXPECT_LE(std::ranges::count(manAt, man), 1);
    EXPECT_EQ(std::ranges::count(manAt, nobody),
              std::max<long>(0, static_cast<long>(places) - static_cast<long>(men)));
  }
}

}  // namespace
}  // namespace club::team
