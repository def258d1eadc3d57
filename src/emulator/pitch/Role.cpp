#include "emulator/pitch/Role.h"

#include <algorithm>

namespace emulator {

std::size_t positionCodeIndex(Role role) {
  constexpr auto indexes = [] {
    constexpr std::string_view codes[roleCount] = {
        "FL", "FC",  "FC",  "FC",  "FR",  //
        "FL", "AMC", "AMC", "AMC", "FR",  //
        "ML", "MC",  "MC",  "MC",  "MR",  //
        "DL", "DMC", "DMC", "DMC", "DR",  //
        "DL", "DC",  "DC",  "DC",  "DR", "GK",
    };
    std::array<std::size_t, roleCount> result{};
    for (std::size_t i = 0; i < result.size(); ++i) {
      const auto found = std::find(positionCodes.begin(), positionCodes.end(), codes[i]);
      result[i] = static_cast<std::size_t>(found - positionCodes.begin());
    }
    return result;
  }();
  return indexes[static_cast<std::size_t>(number(role) - 1)];
}

}  // namespace emulator
