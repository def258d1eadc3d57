#include "emulator/athlete/BallWinning.h"

#include "emulator/Match.h"

namespace emulator {

void catchMoveTo(Athlete&, Vec2, Vec2, double, MovePriority) {}  // TODO(P5)
void selectCatchAnimation(Athlete&) {}                           // TODO(P5)
void catchBall(Athlete&) {}                                      // TODO(P5)
void updateOutputCatchActionStatus(Athlete&) {}                  // TODO(P5)
void intercept(Athlete&) {}                                      // TODO(P5)
void startSteal(Athlete&) {}                                     // TODO(P5)
void steal(Athlete&) {}                                          // TODO(P5)
void startFoul(Athlete&) {}                                      // TODO(P5)
void foul(Athlete&) {}                                           // TODO(P5)

}  // namespace emulator
