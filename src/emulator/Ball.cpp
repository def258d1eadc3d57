#include "emulator/Ball.h"

#include "emulator/Match.h"

namespace emulator {

void setOwner(Ball&, Athlete&, bool) {}                                         // TODO(P2)
void setLastTouch(Ball&, Athlete&) {}                                           // TODO(P2)
void flyTo(Ball&, Time, Vec2, double, Vec2, double, PassType, Objective) {}     // TODO(P2)
void freeFly(Ball&, Time, Vec2, double, double, Vec2, PassType) {}              // TODO(P2)
Flight predictFlyTo(Time, Vec2, double, Vec2, double, PassType) { return {}; }  // TODO(P2)
Time predictFlyDuration(double, double, double) { return {}; }                  // TODO(P2)
double predictPassSpeed(double, double, double) { return {}; }                  // TODO(P2)
double calculateFlyStartSpeed(double, double, Vec2, Vec2) { return {}; }        // TODO(P2)
Vec2 predictPosition(const Flight&, Time) { return {}; }                        // TODO(P2)
Vec2 predictPosition(const Ball&, Time) { return {}; }                          // TODO(P2)
double predictHeight(const Flight&, Time) { return {}; }                        // TODO(P2)
double getPassSpeed(const Athlete&, Vec2, PassType, bool) { return {}; }        // TODO(P2)
double getCrossLowSpeed(Vec2, Vec2, bool) { return {}; }                        // TODO(P2)
void update(Ball&, Time) {}                                                     // TODO(P2)
void clearOutput(Ball&) {}                                                      // TODO(P2)

}  // namespace emulator
