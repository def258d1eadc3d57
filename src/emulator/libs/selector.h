// Selects items from lists, at random or by score. Don't change how many random numbers a function draws,
// because the results of matches depend on it.
#pragma once

#include <cstdint>
#include <iterator>
#include <limits>
#include <optional>
#include <span>
#include <type_traits>
#include <utility>

#include "emulator/libs/FixedVec.h"
#include "emulator/libs/num.h"
#include "emulator/libs/rng.h"

namespace emulator {

// Keeps the candidate with the highest score, or the first of equal candidates.
template <class T>
struct Best {
  std::optional<T> chosen;
  double score = -std::numeric_limits<double>::infinity();

  constexpr void offer(const T& candidate, double newScore) {
    if (num::gt(newScore, score)) chosen = candidate, score = newScore;
  }
};

namespace selector {

template <class Key>
struct Chance {
  Key key;
  // If the probabilities in a list add up to less than 1, `random` may select nothing.
  double probability;
};

template <class Key>
struct WeightedItem {
  Key key;
  double weight;
};

template <class List>
using ItemOf = std::remove_cvref_t<decltype(*std::begin(std::declval<const List&>()))>;

template <class List>  // of Chance
std::optional<ItemOf<List>> random(const List& list, Rng& rng) {
  const double draw = rng.real();
  double sum = 0;
  for (const auto& entry : list) {
    sum += entry.probability;
    if (num::le(draw, sum)) return entry;
  }
  return {};
}

template <class List>  // of Chance
void capProbabilitySum(List& list) {
  double total = 0;
  for (const auto& entry : list) total += entry.probability;
  if (!num::gt(total, 1)) return;
  for (auto& entry : list) entry.probability /= total;
}

template <class List>  // of WeightedItem
std::optional<ItemOf<List>> weightedRandom(const List& list, Rng& rng) {
  double total = 0;
  for (const auto& entry : list) total += entry.weight;
  const double draw = rng.real();
  double sum = 0;
  for (const auto& entry : list) {
    sum += entry.weight / total;
    if (num::le(draw, sum)) return entry;
  }
  return {};
}

template <class List>
std::optional<ItemOf<List>> randomSelect(const List& list, Rng& rng) {
  const double draw = rng.real();
  const double step = 1.0 / static_cast<double>(std::size(list));
  double sum = 0;
  for (const auto& item : list) {
    sum += step;
    if (num::le(draw, sum)) return item;
  }
  return {};
}

inline bool tossCoin(double probability, Rng& rng) { return rng.coin(probability); }

// Don't replace this with `std::sort`, because the results of matches depend on the order of equal items.
template <class T, class Before>
void order(std::span<T> a, Before before) {
  if (a.size() < 2) return;
  const std::size_t last = a.size() - 1;
  if (before(a[last], a[0])) std::swap(a[0], a[last]);
  if (last == 1) return;

  const std::size_t middle = last / 2;
  if (before(a[middle], a[0])) {
    std::swap(a[middle], a[0]);
  } else if (before(a[last], a[middle])) {
    std::swap(a[last], a[middle]);
  }
  if (last == 2) return;

  const T pivot = a[middle];
  std::swap(a[middle], a[last - 1]);
  std::size_t i = 0, j = last - 1;
  for (;;) {
    while (before(a[++i], pivot)) {
    }
    while (before(pivot, a[--j]) && j > 0) {
    }
    if (j < i) break;
    std::swap(a[i], a[j]);
  }
  std::swap(a[last - 1], a[i]);
  order(a.first(i), before);
  order(a.subspan(i + 1), before);
}

template <class T, std::size_t N, class Score, class Better>
FixedVec<T, N> takeBest(const FixedVec<T, N>& list, int count, Score score, Better better) {
  struct ScoredItem {
    double score;
    std::uint32_t position;
  };
  FixedVec<ScoredItem, N> ranking;
  for (std::uint32_t i = 0; i < list.size(); ++i) ranking.push_back({score(list[i]), i});
  order(std::span(ranking),
        [&](const ScoredItem& a, const ScoredItem& b) { return better(a.score, b.score); });

  FixedVec<T, N> result;
  for (int i = 0; i < count && i < static_cast<int>(list.size()); ++i)
    result.push_back(list[ranking[i].position]);
  return result;
}

template <class T, std::size_t N, class Score>
FixedVec<T, N> maxn(const FixedVec<T, N>& list, int count, Score score) {
  return takeBest(list, count, score, [](double a, double b) { return a > b; });
}
template <class T, std::size_t N, class Score>
FixedVec<T, N> minn(const FixedVec<T, N>& list, int count, Score score) {
  return takeBest(list, count, score, [](double a, double b) { return a < b; });
}

}  // namespace selector
}  // namespace emulator
