#include "sides/Attributes.h"

#include <algorithm>
#include <numeric>

namespace club::sides {
namespace {

// Gives each attribute 1, and divides the rest of `sum` in proportion to `shares`.
std::array<int, attributeSetSize> spread(int sum, const Shares& shares) {
  const double total = std::accumulate(shares.begin(), shares.end(), 0.0);
  std::array<int, attributeSetSize> values;
  Shares fractions;
  for (int i = 0; i < attributeSetSize; ++i) {
    const double exact = 1 + (sum - attributeSetSize) * shares[i] / total;
    values[i] = static_cast<int>(exact);
    fractions[i] = exact - values[i];
  }
  for (int remainder = sum - std::accumulate(values.begin(), values.end(), 0); remainder > 0; --remainder) {
    const auto largest = std::ranges::max_element(fractions);
    ++values[static_cast<size_t>(largest - fractions.begin())];
    *largest = 0;
  }
  return values;
}

}  // namespace

Value toMatchAbilities(const Value& attributes, double factor) {
  Value abilities = Value::record();
  for (const auto& set : {NormalPlayerAttribute, GoalKeeperAttribute})
    for (const std::string_view name : set)
      abilities.set(name, std::max(attributes[name].num() * factor, 1.0));
  return abilities;
}

void distributeAttributes(const Value& row, int sum, const Shares& shares, bool isGoalkeeper) {
  const auto values = spread(sum, shares);
  for (int i = 0; i < attributeSetSize; ++i) row.set(NormalPlayerAttribute[i], isGoalkeeper ? 1 : values[i]);
  for (int i = 0; i < attributeSetSize; ++i) row.set(GoalKeeperAttribute[i], isGoalkeeper ? values[i] : 1);
}

}  // namespace club::sides
