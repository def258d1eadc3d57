#include "emulator/TeamLines.h"

#include "emulator/Match.h"

namespace emulator {

Athlete* selectNearestAthlete(const Team&, Vec2, std::span<Athlete* const>) { return {}; }  // TODO(P3)
Athlete* selectNearestAthleteToBall(const Team&) { return {}; }                             // TODO(P3)
Athlete* selectNearestAthleteForClosing(const Team&, Vec2) { return {}; }                   // TODO(P3)
Athlete* selectNearestAthleteForFillingIn(const Team&, Vec2, std::span<Athlete* const>) {
  return {};
}  // TODO(P3)
Athlete* findAthleteWithBall(const Team&) { return {}; }        // TODO(P3)
void updateArea(Team&) {}                                       // TODO(P3)
void updateOffTheBallTargetsStatus(Team&) {}                    // TODO(P3)
void updateRunningForwardAthletes(Team&) {}                     // TODO(P3)
void updateOffsideLine(Team&) {}                                // TODO(P3)
void updateBackLine(Team&) {}                                   // TODO(P3)
void updateEnemyAthleteWithBall(Team&) {}                       // TODO(P3)
void updatePredictedBackLine(Team&) {}                          // TODO(P3)
void updateNearestAthleteToMarkEnemyAthleteWithBall(Team&) {}   // TODO(P3)
void updateNearestAthleteToCoverEnemyAthleteWithBall(Team&) {}  // TODO(P3)

}  // namespace emulator
