// Decisions that a team makes once a frame for all its athletes, so that they don't all chase the same
// target: the areas, the back line, the offside line, and who closes down the ball. The functions draw no
// random numbers.
#pragma once

#include <span>

#include "emulator/libs/Vec2.h"

namespace emulator {

struct Athlete;
struct Team;

// Search the team's athletes on the pitch. If several athletes are equally near, the functions return the
// athlete with the lowest slot. They return null if all athletes are excluded.
Athlete* selectNearestAthlete(const Team& team, Vec2 position, std::span<Athlete* const> excluded = {});
Athlete* selectNearestAthleteForClosing(const Team& team, Vec2 target);
Athlete* selectNearestAthleteForFillingIn(const Team& team, Vec2 target, std::span<Athlete* const> excluded);
Athlete* findAthleteWithBall(const Team& team);

void updateArea(Team& team);
void updateOffsideLine(Team& team);  // while the team attacks

// Call these while the team defends.
void updateBackLine(Team& team);
void updateEnemyAthleteWithBall(Team& team);
void updatePredictedBackLine(Team& team);
// Also selects the athlete who fills in behind the marker.
void updateNearestAthleteToMarkEnemyAthleteWithBall(Team& team);
void updateNearestAthleteToCoverEnemyAthleteWithBall(Team& team);

}  // namespace emulator
