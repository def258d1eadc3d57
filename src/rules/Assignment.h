// Assigns footballers to positions for the highest total worth.
#pragma once

#include <cstddef>
#include <vector>

namespace club::team {

using Worth = std::vector<std::vector<int>>;  // `worth[position][footballer]`
inline constexpr size_t nobody = static_cast<size_t>(-1);

std::vector<size_t> bestAssignment(const Worth& worth);

}  // namespace club::team
