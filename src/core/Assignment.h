// Who takes which place, so that all together are worth the most.
#pragma once

#include <cstddef>
#include <vector>

namespace club::team {

using Worth = std::vector<std::vector<int>>;  // by place and man
inline constexpr size_t nobody = static_cast<size_t>(-1);

std::vector<size_t> assign(const Worth& worth);  // the man of each place; `nobody` where there are too few

}  // namespace club::team
