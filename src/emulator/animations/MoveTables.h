// Tables that select the clip for a movement: turns, runs, and dribbles past a defender
#pragma once

#include <cstdint>
#include <span>

#include "emulator/animations/Clip.h"

namespace emulator {

enum class MoveType : std::uint8_t {
  None = 0,
  TurnLeft90 = 1,
  TurnRight90 = 2,
  TurnLeft180 = 3,
  TurnRight180 = 4,
  NonTurnForward = 11,
  NonTurnLeft = 12,
  NonTurnRight = 13,
  NonTurnBackwardLeft135 = 14,
  NonTurnBackwardRight135 = 15,
  NonTurnBackward180 = 16,
  NonTurnAccelerate = 17,
  NonTurnDecelerate = 18,
  Stay = 19,
};

constexpr bool isTurn(MoveType type) {
  return type >= MoveType::TurnLeft90 && type <= MoveType::TurnRight180;
}
constexpr bool isNonTurn(MoveType type) { return type != MoveType::Stay && !isTurn(type); }
constexpr bool isBackward(MoveType type) {
  return type >= MoveType::NonTurnBackwardLeft135 && type <= MoveType::NonTurnBackward180;
}

// `min` and `max` are results of `pseudoAngle`.
struct PseudoAngleRange {
  double min, max;
  static PseudoAngleRange between(double minAngle, double maxAngle);
  bool contains(double pseudoAngle) const { return min <= pseudoAngle && pseudoAngle <= max; }
};

struct TurnRow {
  ClipId clip;
  MoveType moveType;
  double angle;
  PseudoAngleRange toward;  // how far the athlete wants to turn
  PseudoAngleRange move;    // running direction after the turn
};

struct MoveRow {
  ClipId clip;
  MoveType moveType;
  double speedMin, speedMax;
  PseudoAngleRange move;
};

struct BreakThroughRow {
  ClipId clip;
  double angleMin, angleMax;  // direction to the defender; 0 is straight ahead
  double sqrdistMin, sqrdistMax;
  int delay;
  ClipId defendAnimation;
};

struct BreakThroughDirectionRow {
  double xMin, xMax, yMin, yMax;
  double angleMin, angleMax;
};

std::span<const TurnRow> turnAnimationConfig();
std::span<const MoveRow> nonTurnAnimationConfig();
std::span<const MoveRow> defenseAnimationConfig();
std::span<const BreakThroughRow> breakThroughAnimationConfig();
std::span<const BreakThroughDirectionRow> breakThroughDirectionConfig();

}  // namespace emulator
