// A team's offside and back lines, and the athletes who close down the opponent with the ball
#pragma once

#include <span>

#include "emulator/libs/Vec2.h"

namespace emulator {

struct Athlete;
struct Team;

Athlete* selectNearestAthlete(const Team& team, Vec2 position, std::span<Athlete* const> excluded = {});

void updateArea(Team& team);
void updateOffsideLine(Team& team);  // called while the team attacks

// Call these while the team defends.
void updateBackLine(Team& team);
void updateEnemyAthleteWithBall(Team& team);
void updatePredictedBackLine(Team& team);  // where the line will be when the ball has moved on
void updateNearestAthleteToMarkEnemyAthleteWithBall(Team& team);
void updateNearestAthleteToCoverEnemyAthleteWithBall(Team& team);

}  // namespace emulator
