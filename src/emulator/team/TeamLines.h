// What a side decides once a frame for all its athletes, so that they don't all chase the same target: where
// their areas, the back line and the offside line are, and who closes down the ball. Nothing here draws.
#pragma once

#include <span>

#include "emulator/libs/Vec2.h"

namespace emulator {

struct Athlete;
struct Team;

// Of the side's athletes on the pitch; the lower slot of equals. Null when all are excluded.
Athlete* selectNearestAthlete(const Team& team, Vec2 position, std::span<Athlete* const> excluded = {});
Athlete* selectNearestAthleteForClosing(const Team& team, Vec2 target);
Athlete* selectNearestAthleteForFillingIn(const Team& team, Vec2 target, std::span<Athlete* const> excluded);
Athlete* findAthleteWithBall(const Team& team);

void updateArea(Team& team);
void updateOffsideLine(Team& team);  // while the side attacks

// While it defends
void updateBackLine(Team& team);
void updateEnemyAthleteWithBall(Team& team);
void updatePredictedBackLine(Team& team);
void updateNearestAthleteToMarkEnemyAthleteWithBall(Team& team);  // and the one who fills in behind him
void updateNearestAthleteToCoverEnemyAthleteWithBall(Team& team);

}  // namespace emulator
