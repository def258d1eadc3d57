// Tables that select the clip for a movement: turns, runs, and dribbles past a defender
#pragma once

#include <cstdint>
#include <span>

#include "emulator/animations/Clip.h"

namespace emulator {

enum class MoveType : std::uint8_t {
  None = 0,
  TURN_LEFT_90 = 1,
  TURN_RIGHT_90 = 2,
  TURN_LEFT_180 = 3,
  TURN_RIGHT_180 = 4,
  NON_TURN_FORWARD = 11,
  NON_TURN_LEFT = 12,
  NON_TURN_RIGHT = 13,
  NON_TURN_BACKWARD_LEFT_135 = 14,
  NON_TURN_BACKWARD_RIGHT_135 = 15,
  NON_TURN_BACKWARD_180 = 16,
  NON_TURN_ACCELERATE = 17,
  NON_TURN_DECELERATE = 18,
  STAY = 19,
};

constexpr bool isTurn(MoveType type) {
  return type >= MoveType::TURN_LEFT_90 && type <= MoveType::TURN_RIGHT_180;
}
constexpr bool isNonTurn(MoveType type) { return type != MoveType::STAY && !isTurn(type); }
constexpr bool isBackward(MoveType type) {
  return type >= MoveType::NON_TURN_BACKWARD_LEFT_135 && type <= MoveType::NON_TURN_BACKWARD_180;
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
