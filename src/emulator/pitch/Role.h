// A role is a position in a team's formation. Roles 1 to 25 form five lines of five, numbered from left to
// right and from the forwards to the backs. Role 26 is the goalkeeper.
#pragma once

#include <array>
#include <cstddef>
#include <cstdint>
#include <string_view>

namespace emulator {

enum class Role : std::uint8_t { None = 0, Goalkeeper = 26 };

enum class MainRole : char { Forward = 'f', Midfielder = 'm', Back = 'b', Goalkeeper = 'g' };

inline constexpr int roleCount = 26;

constexpr int number(Role role) { return static_cast<int>(role); }
constexpr int lineOf(Role role) { return (number(role) + 4) / 5; }  // 1 to 5, or 6 for the goalkeeper
constexpr int positionInLine(Role role) { return (number(role) + 4) % 5 + 1; }

constexpr MainRole mainRole(Role role) {
  constexpr std::string_view grid =
      "fffff"
      "fmmmf"
      "mmmmm"
      "bmmmb"
      "bbbbb"
      "g";
  return static_cast<MainRole>(grid[static_cast<std::size_t>(number(role) - 1)]);
}

inline constexpr std::array<std::string_view, 12> positionCodes{"FL", "FC", "FR",  "AMC", "ML", "MC",
                                                                "MR", "DL", "DMC", "DR",  "DC", "GK"};

std::size_t positionCodeIndex(Role role);

constexpr bool isSideAthlete(Role role) {
  return role != Role::Goalkeeper && (positionInLine(role) == 1 || positionInLine(role) == 5);
}

}  // namespace emulator
