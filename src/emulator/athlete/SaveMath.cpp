#include "emulator/athlete/SaveMath.h"

#include "emulator/Match.h"

namespace emulator {

BallPoint predictBallPositionOnCertainTime(double, const ShotPath&) { return {}; }         // TODO(P6)
double predictBallPositionHeight(double, double, double, double) { return {}; }            // TODO(P6)
double recalculateVerticalEndPoint(double, double, double, double, double) { return {}; }  // TODO(P6)
double calculateTimePercentAtSavePosition(Vec2, Vec2, Vec2, Vec2, Vec2) { return {}; }     // TODO(P6)
SaveChoice chooseSaveAction(ShootResult, Vec2, double, Vec2, Vec2) { return {}; }          // TODO(P6)

}  // namespace emulator
