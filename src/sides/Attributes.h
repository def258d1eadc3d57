// Calculates footballers' attributes for matches and generated tables.
#pragma once

#include <array>

#include "libs/Value.h"
#include "rules/Attributes.h"

namespace club::sides {

using Shares = std::array<double, attributeSetSize>;

Value toMatchAbilities(const Value& attributes, double factor = 1);

// Stores attributes in `row` whose total is `sum`. The attributes of the other kind of footballer become 1.
void distributeAttributes(const Value& row, int sum, const Shares& shares, bool isGoalkeeper);

}  // namespace club::sides
