#include "emulator/animations/MoveTables.h"

#include <vector>

#include "emulator/animations/ClipTable.h"
#include "emulator/libs/Vec2.h"

// The speed ranges limit how fast athletes run in each direction. Narrower ranges for sideways and backward
// runs make defenders easier to beat.

namespace emulator {
namespace {

constexpr double pi = num::pi;
using enum MoveType;

struct Turn {
  std::string_view clip;
  MoveType type;
  double angle;
  double towardMin, towardMax, moveMin, moveMax;
};
constexpr Turn turns[] = {
    {"B_R002", TurnRight90, -pi / 2, -3 * pi / 4, -2 * pi / 5, -pi / 4, 0},
    {"B_R002_1", TurnRight90, -pi / 2, -3 * pi / 4, -2 * pi / 5, -pi, -pi / 4},
    {"B_R003", TurnLeft90, pi / 2, pi / 3, 3 * pi / 4, 0, pi / 4},
    {"B_R003_1", TurnLeft90, pi / 2, pi / 3, 3 * pi / 4, pi / 4, pi},
    {"B_R004", TurnRight180, -pi, -pi, -3 * pi / 4, -pi, pi},
    {"B_R005", TurnLeft180, pi, 3 * pi / 4, pi, -pi, pi},
    // The row above is always selected first. This one tells `findMove` that the goalkeepers' clip is a turn.
    {"B_R005_1", TurnLeft180, pi, 3 * pi / 4, pi, -pi, pi},
};

constexpr double ahead = pi / 4, aside = 5 * pi / 8, behind = 7 * pi / 8;
struct Move {
  std::string_view clip;
  MoveType type;
  double speedMin, speedMax;
  double angleMin, angleMax;
};
constexpr Move nonTurns[] = {
    {"B_R001_9", NonTurnForward, 0, 2, -ahead, ahead},
    {"B_R001", NonTurnForward, 1, 4, -ahead, ahead},
    {"B_R001_7", NonTurnForward, 2.5, 5.5, -ahead, ahead},
    {"B_R001_6", NonTurnForward, 4, 7, -ahead, ahead},
    {"B_R001_5", NonTurnForward, 5.5, 10, -ahead, ahead},
    {"B_R006_2", NonTurnLeft, 0, 3, ahead, aside},
    {"B_R006_1", NonTurnLeft, 1.5, 5.5, ahead, aside},
    {"B_R007_2", NonTurnRight, 0, 3, -aside, -ahead},
    {"B_R007_1", NonTurnRight, 1.5, 5.5, -aside, -ahead},
    {"B_R008_3", NonTurnBackwardLeft135, 0, 4, aside, behind},
    {"B_R009_3", NonTurnBackwardRight135, 0, 4, -behind, -aside},
    {"B_R010", NonTurnBackward180, 0, 4, behind, pi},
    {"B_R011", NonTurnBackward180, 0, 4, -pi, -behind},
};

constexpr double jockeyAngle = pi / 6;
constexpr Move defence[] = {
    {"B_R006_2", NonTurnLeft, 0, 3, jockeyAngle, aside},
    {"B_R007_2", NonTurnRight, 0, 3, -aside, -jockeyAngle},
};

struct BreakThrough {
  std::string_view clip;
  double angleMin, angleMax;
  double distanceMin, distanceMax;
  int delay;  // frames until the defender staggers
  std::string_view stagger;
};
constexpr BreakThrough breakThroughs[] = {
    {"B_F001", 0, 1.57, 2, 5, 3, "D_L004"},        {"B_F002", -1.05, 0.524, 2, 5, 3, "D_L002"},
    {"B_F003", -0.524, 1.05, 2.5, 5, 4, "D_L001"}, {"B_F004", -1.05, 0.524, 2, 5, 3, "D_L005"},
    {"B_F005", -0.524, 1.05, 2, 5, 3, "D_L003"},   {"B_F007", 0.524, 1.57, 2, 4.5, 2, "D_L001"},
    {"B_F008", 0.524, 1.57, 2, 4.5, 0, "D_L006"},  {"B_F009", -1.05, 0.524, 2.5, 5, 5, "D_L001"},
    {"B_F010", -0.785, 0.785, 2, 4, 2, "D_L004"},
};

// Positions are in metres from the centre spot: x to the right, y towards the opponents' goal.
constexpr BreakThroughDirectionRow directions[] = {
    {-18, 18, -20, 45, -pi / 3, pi / 3},
    {-37, -18, -20, 45, -pi / 2, pi / 8},
    {18, 37, -20, 45, -pi / 8, pi / 2},
};

ClipId id(std::string_view name) { return clipNamed(name).id; }

template <class Row>
std::vector<Row> resolved(const auto& table, auto toRow) {
  std::vector<Row> rows;
  for (const auto& entry : table) rows.push_back(toRow(entry));
  return rows;
}

MoveRow moveRow(const Move& m) {
  return {id(m.clip), m.type, m.speedMin, m.speedMax, PseudoAngleRange::between(m.angleMin, m.angleMax)};
}

}  // namespace

PseudoAngleRange PseudoAngleRange::between(double minAngle, double maxAngle) {
  return {pseudoAngle(minAngle - num::eps), pseudoAngle(maxAngle + num::eps)};
}

std::span<const TurnRow> turnAnimationConfig() {
  static const auto rows = resolved<TurnRow>(turns, [](const Turn& t) {
    return TurnRow{id(t.clip), t.type, t.angle, PseudoAngleRange::between(t.towardMin, t.towardMax),
                   PseudoAngleRange::between(t.moveMin, t.moveMax)};
  });
  return rows;
}

std::span<const MoveRow> nonTurnAnimationConfig() {
  static const auto rows = resolved<MoveRow>(nonTurns, moveRow);
  return rows;
}

std::span<const MoveRow> defenseAnimationConfig() {
  static const auto rows = resolved<MoveRow>(defence, moveRow);
  return rows;
}

std::span<const BreakThroughRow> breakThroughAnimationConfig() {
  static const auto rows = resolved<BreakThroughRow>(breakThroughs, [](const BreakThrough& b) {
    return BreakThroughRow{
        id(b.clip), b.angleMin,   b.angleMax, b.distanceMin * b.distanceMin, b.distanceMax * b.distanceMax,
        b.delay,    id(b.stagger)};
  });
  return rows;
}

std::span<const BreakThroughDirectionRow> breakThroughDirectionConfig() { return directions; }

}  // namespace emulator
