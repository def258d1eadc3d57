#include "sides/Attributes.h"

#include <algorithm>
#include <numeric>

namespace club::sides {
namespace {

// Splits `sum` into whole numbers in proportion to `shares`. Each number is at least 1.
std::array<int, attributeCount> spread(int sum, const Shares& shares) {
  const double total = std::accumulate(shares.begin(), shares.end(), 0.0);
  std::array<int, attributeCount> parts;
  Shares fractions;
  for (int i = 0; i < attributeCount; ++i) {
    const double exact = 1 + (sum - attributeCount) * shares[i] / total;
    parts[i] = static_cast<int>(exact);
    fractions[i] = exact - parts[i];
  }
  for (int left = sum - std::accumulate(parts.begin(), parts.end(), 0); left > 0; --left) {
    const auto most = std::ranges::max_element(fractions);
    ++parts[static_cast<size_t>(most - fractions.begin())];
    *most = 0;
  }
  return parts;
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
