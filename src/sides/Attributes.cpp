#include "sides/Attributes.h"

#include <algorithm>
#include <numeric>

namespace club::sides {
namespace {

// Splits `sum` into whole numbers in proportion to `shares`. Each number is at least 1.
std::array<int, attributeCount> spread(int sum, const Shares& shares) {
  const double total = std::accumulate(shares.begin(), shares.end(), 0.0);
  std::array<int, attributeCount> values;
  Shares fractions;
  for (int i = 0; i < attributeCount; ++i) {
    const double exact = 1 + (sum - attributeCount) * shares[i] / total;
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
  for (const auto& set : {outfieldAttributes, keeperAttributes})
    for (const char* name : set) abilities.set(name, std::max(attributes[name].num() * factor, 1.0));
  return abilities;
}

void distributeAttributes(const Value& row, int sum, const Shares& shares, bool isGoalkeeper) {
  const auto values = spread(sum, shares);
  for (int i = 0; i < attributeCount; ++i) row.set(outfieldAttributes[i], isGoalkeeper ? 1 : values[i]);
  for (int i = 0; i < attributeCount; ++i) row.set(keeperAttributes[i], isGoalkeeper ? values[i] : 1);
}

}  // namespace club::sides
