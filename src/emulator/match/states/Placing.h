// Steps that the set pieces share: athletes go to their places, the taker and the ball to the spot.
#pragma once

#include "emulator/animations/ClipLists.h"
#include "emulator/formations/Formation.h"
#include "emulator/libs/Vec2.h"
#include "emulator/state/Athlete.h"
#include "emulator/state/Enumerations.h"

namespace emulator {

struct Clip;
struct Match;

// His places in the formation while his side attacks, or defends.
const Station& stationOf(const Athlete& athlete);

void place(Athlete& athlete, Vec2 position, Vec2 facedPoint);

// He owns the ball, and his tree plays the set piece in this very frame.
void handOver(Athlete& taker, UpComingAction setPiece);

// One of the kicks with the taker's stronger foot. One draw.
const Clip& drawKick(Athlete& taker, Tag tag);

// The ball lies on the spot, and the taker stands so that his run-up meets it there and sends it toward the
// target.
void placeKick(Athlete& taker, const Clip& kick, Vec2 spot, Vec2 target, UpComingAction setPiece);

}  // namespace emulator
