// Which clip shows an ordered movement, and how fast it can be.
#pragma once

#include "emulator/animations/MoveTables.h"
#include "emulator/libs/Vec2.h"
#include "emulator/state/Enumerations.h"

namespace emulator {

struct Athlete;

struct Movement {
  const Clip* clip = nullptr;
  MoveType type = MoveType::None;
  double speed = 0;               // m/s
  double turn = 0, restTurn = 0;  // of a turn: what the clip performs, and what is left to do
  bool uninterruptible = false;
};

// The row that shows a way of running; the angle leads from where he looks to where he goes. One draw when
// any fits.
const MoveRow& chooseRow(Athlete& athlete, double angle, double speed, MovePriority priority);

// The way leads to the target. Draws, unless he turns.
Movement chooseMovement(Athlete& athlete, Vec2 way, Vec2 toward, double speed, MovePriority priority);

}  // namespace emulator
