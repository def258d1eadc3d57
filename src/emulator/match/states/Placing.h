// Places athletes for a set piece, and gives the ball to the taker.
#pragma once

#include "emulator/animations/ClipLists.h"
#include "emulator/formations/Formation.h"
#include "emulator/libs/Vec2.h"
#include "emulator/state/Athlete.h"
#include "emulator/state/Enumerations.h"

namespace emulator {

struct Clip;
struct Match;

const RolePlacement& rolePlacementOf(const Athlete& athlete);

void place(Athlete& athlete, Vec2 position, Vec2 facedPoint);

void giveBallToTaker(Athlete& taker, UpComingAction setPiece);

const Clip& randomKickClip(Athlete& taker, Tag tag);

// Gives the taker the ball at `spot`, and places him so that the clip kicks it towards `target`.
void setUpKick(Athlete& taker, const Clip& kick, Vec2 spot, Vec2 target, UpComingAction setPiece);

}  // namespace emulator
