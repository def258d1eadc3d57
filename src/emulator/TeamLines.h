// The choices that a side makes once a frame for all its athletes, so that they don't all chase the same
// target: who closes down the ball, who makes the runs, and where the back line and the offside line are.
// None of them draws.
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

// While the side attacks
void updateOffTheBallTargetsStatus(Team& team);
void updateRunningForwardAthletes(Team& team);
void updateOffsideLine(Team& team);

// While it defends
void updateBackLine(Team& team);
void updateEnemyAthleteWithBall(Team& team);
void updatePredictedBackLine(Team& team);
void updateNearestAthleteToMarkEnemyAthleteWithBall(Team& team);  // and the one who fills in behind him
void updateNearestAthleteToCoverEnemyAthleteWithBall(Team& team);

}  // namespace emulator
