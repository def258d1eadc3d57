#include "emulator/athlete/Shoot.h"

#include "emulator/Match.h"

namespace emulator {

bool isInNormalShootArea(const Athlete&) { return {}; }             // TODO(P6)
void calculateShoot(Athlete&) {}                                    // TODO(P6)
ShootAction getNewShootAction(const Athlete&, Vec2) { return {}; }  // TODO(P6)
ShootAction getRandomShootAction(Athlete&) { return {}; }           // TODO(P6)
void calculateNoAreaConstraintShootAction(Athlete&) {}              // TODO(P6)
void manualShoot(Athlete&) {}                                       // TODO(P6)
void selectShootAnimation(Athlete&, Tag) {}                         // TODO(P6)
void judgeTigerShoot(Athlete&) {}                                   // TODO(P6)
void judgeImpactWave(Athlete&) {}                                   // TODO(P6)
void preShoot(Athlete&) {}                                          // TODO(P6)
void assessShoot(Athlete&) {}                                       // TODO(P6)
bool isPreShootEndFrame(const Athlete&, Time, Time) { return {}; }  // TODO(P6)
void shootPause(Athlete&) {}                                        // TODO(P6)
void touchShoot(Athlete&, const TouchShot&) {}                      // TODO(P6)
void shoot(Athlete&) {}                                             // TODO(P6)

}  // namespace emulator
