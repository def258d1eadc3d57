// The 26 roles: a grid of five lines of five places, and the goalkeeper. Line 1 is nearest the attacked goal;
// within a line the numbers run from left to right as the side sees it when it faces that goal.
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
constexpr int lineOf(Role role) { return (number(role) + 4) / 5; }  // 1 to 5, 6 for the goalkeeper
constexpr int placeInLine(Role role) {
  return (number(role) + 4) % 5 + 1;
}  // 1 on the left to 5 on the right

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

// What the game calls the places, several of which can share a name.
inline constexpr std::array<std::string_view, 12> positionLabels{"FL", "FC", "FR",  "AMC", "ML", "MC",
                                                                 "MR", "DL", "DMC", "DR",  "DC", "GK"};

std::size_t positionLabel(Role role);  // an index into positionLabels

// The outer places of a line.
constexpr bool isSideAthlete(Role role) {
  return role != Role::Goalkeeper && (placeInLine(role) == 1 || placeInLine(role) == 5);
}

}  // namespace emulator
