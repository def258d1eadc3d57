#include <gtest/gtest.h>

#include <vector>

#include "emulator/libs/selector.h"

namespace emulator {

using Numbers = FixedVec<double, 8>;
using selector::Chance;
using selector::WeightedItem;

static Rng rng() { return Rng(7); }
static const double draw = rng().real();  // the first random number in each test

static int drawCountOf(Rng used) {
  const double next = used.real();
  Rng unused = rng();
  int count = 0;
  while (unused.real() != next) ++count;
  return count;
}

static std::vector<double> items(const Numbers& list) { return {list.begin(), list.end()}; }

TEST(Selector, SelectsEachItemWithItsOwnProbability) {
  using List = FixedVec<Chance<char>, 4>;
  const auto chosen = [](const List& list) {
    Rng r = rng();
    const auto entry = selector::random(list, r);
    EXPECT_EQ(drawCountOf(r), 1);
    return entry ? entry->key : '-';
  };
  EXPECT_EQ(chosen({}), '-');
  EXPECT_EQ(chosen({{'a', draw / 2}, {'b', draw / 2}}), 'b');
  EXPECT_EQ(chosen({{'a', draw - 0.0000005}}), 'a');  // within the tolerance
  EXPECT_EQ(chosen({{'a', draw / 2}, {'b', draw / 4}}), '-');
}

TEST(Selector, SelectsItemsInProportionToTheirWeights) {
  using List = FixedVec<WeightedItem<char>, 4>;
  const auto chosen = [](const List& list) {
    Rng r = rng();
    const auto entry = selector::weightedRandom(list, r);
    EXPECT_EQ(drawCountOf(r), 1);
    return entry ? entry->key : '-';
  };
  EXPECT_EQ(chosen({}), '-');
  EXPECT_EQ(chosen({{'a', 10 * draw}, {'b', 10 * (1 - draw)}}), 'a');
  EXPECT_EQ(chosen({{'a', 9 * draw}, {'b', 10 - 9 * draw}}), 'b');
  EXPECT_EQ(chosen({{'a', 0}, {'b', 0}}), 'a');  // without weights the first item wins
}

TEST(Selector, UnweightedSelectionPicksAllItemsEquallyOften) {
  Rng r = rng();
  int count[3] = {};
  for (int i = 0; i < 3000; ++i) ++count[*selector::randomSelect(std::vector{0, 1, 2}, r)];
  for (const int c : count) EXPECT_NEAR(c, 1000, 100);
  EXPECT_FALSE(selector::randomSelect(std::vector<int>{}, r));
  EXPECT_EQ(drawCountOf(r), 3001);
}

TEST(Selector, PrefersTheFirstOfEqualItems) {
  Best<char> best;
  best.offer('a', 2), best.offer('b', 2.0000005), best.offer('c', 3), best.offer('d', 3);
  EXPECT_EQ(best.chosen, 'c');
}

// Stored matches depend on the order of equal scores.
TEST(Selector, RanksEqualScoresInAFixedOrder) {
  const struct {
    std::vector<double> scores;
    bool highestFirst;
    std::vector<double> positions;
  } cases[] = {
      {{5, 5, 5, 5}, true, {1, 3, 2, 4}},
      {{5, 5, 5, 5, 5}, true, {1, 4, 3, 2, 5}},
      {{1, 2, 2, 3, 3}, true, {5, 4, 3, 2, 1}},
      {{3, 1, 1, 2}, false, {2, 3, 4, 1}},
  };
  for (const auto& c : cases) {
    Numbers positions;
    for (std::size_t i = 1; i <= c.scores.size(); ++i) positions.push_back(static_cast<double>(i));
    const auto score = [&](double position) { return c.scores[static_cast<std::size_t>(position) - 1]; };
    const auto ranked =
        c.highestFirst ? selector::maxn(positions, 99, score) : selector::minn(positions, 99, score);
    EXPECT_EQ(items(ranked), c.positions);
  }
  EXPECT_TRUE(selector::maxn(Numbers{1, 2}, 0, [](double x) { return x; }).empty());
}

TEST(Selector, RankingKeepsItemsWithNaNScores) {
  FixedVec<double, 100> list;
  Rng r = rng();
  for (int i = 0; i < 100; ++i) list.push_back(r.real());
  const auto ranked = selector::minn(list, 100, [](double x) { return x; });
  EXPECT_TRUE(std::is_sorted(ranked.begin(), ranked.end()));
  EXPECT_EQ(selector::minn(list, 100, [](double x) { return x < 0.5 ? std::nan("") : x; }).size(), 100u);
}

}  // namespace emulator
