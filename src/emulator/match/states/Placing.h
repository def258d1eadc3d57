// Common steps of set pieces, which place the athletes, the taker and the ball
#pragma once

#include "emulator/animations/ClipLists.h"
#include "emulator/formations/Formation.h"
#include "emulator/libs/Vec2.h"
#include "emulator/state/Athlete.h"
#include "emulator/state/Enumerations.h"

namespace emulator {

struct Clip;
struct Match;

// Returns the athlete's positions at set pieces. The positions depend on whether his team attacks or defends.
const RolePositions& rolePositionsOf(const Athlete& athlete);

void place(Athlete& athlete, Vec2 position, Vec2 facedPoint);

// Gives the taker the ball. His behaviour tree then takes the set piece in the same frame.
void giveBallToTaker(Athlete& taker, UpComingAction setPiece);

// Selects a kick with the taker's stronger foot. Draws one random number.
const Clip& randomKickClip(Athlete& taker, Tag tag);

// Puts the ball on the spot, and the taker at the start of his run-up, so that he kicks the ball towards the
// target.
void setUpKick(Athlete& taker, const Clip& kick, Vec2 spot, Vec2 target, UpComingAction setPiece);

}  // namespace emulator
