// The effects of tactics on dribbles, passes, counter-attacks and positions
#pragma once

#include <array>

namespace emulator {

inline constexpr int tacticLevelCount = 5;

struct ValuePerLevel {
  std::array<double, tacticLevelCount> values;
  constexpr double operator[](int level) const { return values[static_cast<std::size_t>(level - 1)]; }
};

using PerLine = std::array<ValuePerLevel, 5>;  // the first is for the strikers, the last for the backs

// Values for each tactic level. Level 3 is neutral, so its factors are 1.
namespace tactics {

// clang-format off
// For each level of attackEmphasis: factors for the scores of dribbles and passes
inline constexpr ValuePerLevel sideDribble     {{1.30, 1.15, 1.00, 0.88, 0.78}};
inline constexpr ValuePerLevel centerDribble   {{0.80, 0.90, 1.00, 1.10, 1.20}};
inline constexpr ValuePerLevel sidePass        {{1.30, 1.15, 1.00, 0.88, 0.78}};
inline constexpr ValuePerLevel centerPass      {{0.78, 0.88, 1.00, 1.15, 1.30}};

// For each level of passTactic: factors for the scores of passes
inline constexpr ValuePerLevel HighToF         {{0.75, 0.87, 1.00, 1.15, 1.30}};
inline constexpr ValuePerLevel HighToOthers    {{0.75, 0.87, 1.00, 1.12, 1.25}};
inline constexpr ValuePerLevel GroundToOthers  {{1.25, 1.12, 1.00, 0.88, 0.78}};
inline constexpr ValuePerLevel HighLeadPassDist{{31.0, 28.0, 25.0, 22.0, 19.0}};  // minimum length in metres

// For each level of attackRhythm: factors for ground passes and counter-attacks
inline constexpr ValuePerLevel rolling         {{1.16, 1.08, 1.00, 0.92, 0.84}};
inline constexpr ValuePerLevel counterAttackProb{{0.55, 0.78, 1.00, 1.05, 1.10}};

// For each level of defenseMentality: how close the ball must come before man-marking starts.
// 0 is the halfway line, and negative values are in the opponents' half.
inline constexpr ValuePerLevel defendArea      {{-25.0, -17.0, -10.0, -5.0, 0.0}};

// Factors that move an athlete's area closer to a goal: his own at levels 1 and 2, the opponents' at levels 4
// and 5
inline constexpr PerLine attackMentality  {{{{1.00, 1.00, 1.00, 0.95, 0.90}},
                                            {{0.97, 0.985, 1.00, 0.95, 0.90}},
                                            {{0.97, 0.985, 1.00, 0.95, 0.90}},
                                            {{0.97, 0.985, 1.00, 0.95, 0.90}},
                                            {{0.97, 0.985, 1.00, 0.95, 0.90}}}};
inline constexpr PerLine defenseMentality {{{{0.85, 0.92, 1.00, 0.95, 0.90}},
                                            {{0.85, 0.92, 1.00, 0.95, 0.90}},
                                            {{0.85, 0.92, 1.00, 0.95, 0.90}},
                                            {{0.93, 0.96, 1.00, 0.96, 0.93}},
                                            {{1.00, 1.00, 1.00, 0.98, 0.965}}}};
constexpr bool movesTeamUpfield(int level) { return level > 3; }
// clang-format on

}  // namespace tactics
}  // namespace emulator
