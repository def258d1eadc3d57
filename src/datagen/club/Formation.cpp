// The names of all formations, and where the line-up editor shows each position
#include "emulator/formations/Formation.h"

#include <algorithm>
#include <cstdio>

#include "datagen/club/Tables.h"

namespace club::datagen {
namespace {

constexpr const char* names[emulator::formationCount] = {
    "4-1-2-1-2",
    "Parallel MF 3-5-2",
    "Holding MF 4-5-1",
    "Double Holding MF 4-5-1",
    "Solid Centre 4-2-2-2",
    "Double Holding MF 4-2-3-1",
    "Centre Attack 4-2-3-1",
    "Flying Wings 4-2-3-1",
    "4-4-1-1",
    "Parallel MF 4-4-2",
    "Diamond MF 4-4-2",
    "Wing Back 5-3-2",
    "Holding MF 5-3-2",
    "Holding MF Wing Back 5-3-2",
    "Wing Back 5-2-1-2",
    "5-2-3",
    "5-4-1",
    "Paper Plane 5-1-2-1-1",
    "Holding MF 4-3-3",
    "Flying Wings 4-1-3-2",
    "Centre Attack 4-1-3-2",
    "4-1-4-1",
    "Right Wing 4-1-4-1",
    "Left Wing 4-1-4-1",
    "Double Holding MF 4-4-2",
    "Double Holding MF 4-2-4",
    "4-2-4",
    "Strikerless 4-2-4",
    "4-3-1-2",
    "Christmas Tree 4-3-2-1",
    "4-3-3",
    "Winger 4-3-3",
    "Wide 4-3-3",
    "Double Holding MF 4-4-1-1",
    "Parallel MF 4-5-1",
    "Diamond MF 3-5-2",
    "Double Holding MF 3-5-2",
    "3-4-1-2",
    "3-4-2-1",
    "Defensive 3-4-2-1",
    "3-4-3",
    "Winger 3-4-3",
    "Wide 3-4-3",
    "Diamond MF 3-4-3",
    "2-5-3",
    "WM 3-2-2-3",
};

// Coordinates in the line-up editor. Positions 1 to 25 form five lines of five, from the forwards to the
// defenders. Position 26 is the goalkeeper. In a line without a footballer in the middle, the inner two stand
// closer together.
constexpr double along[] = {0.416, 0.246, 0.076, -0.094, -0.264, -0.44};
constexpr double across[] = {0.285, 0.095, -0.095, -0.285, -0.475};
constexpr double acrossWithoutMiddle[] = {0.285, 0.043, -0.095, -0.233, -0.475};
constexpr double keeperAcross = -0.12;

std::string decimal(double number) {
  char text[16];
  std::snprintf(text, sizeof text, "%.3f", number);
  return text;
}

bool hasPosition(const emulator::Formation& formation, int position) {
  return std::ranges::any_of(formation.athletes, [&](const auto& a) { return number(a.role) == position; });
}

Value coordinatesOf(const emulator::Formation& formation, int position) {
  const int line = (position - 1) / 5, index = (position - 1) % 5;
  if (line == 5) return Value::list({decimal(along[line]), decimal(keeperAcross)});
  const bool hasMiddle = hasPosition(formation, 5 * line + 3);
  return Value::list({decimal(along[line]), decimal((hasMiddle ? across : acrossWithoutMiddle)[index])});
}

// The editor lists formations with 3, 4 and 5 defenders in three tabs, and those with 1, 2 and 3 forwards in
// three others.
int tabForDefenders(int count) { return std::clamp(count - 2, 1, 3); }
int tabForForwards(int count) { return std::clamp(count, 1, 3); }

}  // namespace

Value makeFormationTable(World&, Rng&) {
  Value table = Value::record();
  for (int id = 1; id <= emulator::formationCount; ++id) {
    const std::string name = names[id - 1];
    const emulator::Formation& formation = emulator::formation(id);
    Value positions = Value::list(), coordinates = Value::list(), emptyPositions = Value::list(),
          emptyCoordinates = Value::list();
    for (int position = 1; position <= emulator::roleCount; ++position) {
      const bool isTaken = hasPosition(formation, position);
      (isTaken ? positions : emptyPositions).push(std::to_string(position));
      (isTaken ? coordinates : emptyCoordinates).push(coordinatesOf(formation, position));
    }
    table.set(std::to_string(id),
              {{"name", name},
               {"comment", "formation_" + std::to_string(id)},
               {"formationCategory", tabForDefenders(name[name.find_first_of("0123456789")] - '0')},
               {"formationCategory2", tabForForwards(name.back() - '0')},
               {"posArray", positions},
               {"coorArray", coordinates},
               {"emptyPosArray", emptyPositions},
               {"emptyCoorArray", emptyCoordinates}});
  }
  return table;
}

}  // namespace club::datagen
