#include "emulator/athlete/PassPlay.h"

#include "emulator/Match.h"

namespace emulator {

void setPassAction(Athlete&, PassAction) {}                                           // TODO(P4)
void manualPass(Athlete&, int) {}                                                     // TODO(P4)
Tag getPassAnimationTypeCore(const Athlete&, Vec2, PassType, bool) { return {}; }     // TODO(P4)
Tag getPassAnimationType(const Athlete&) { return {}; }                               // TODO(P4)
void selectPassAnimation(Athlete&) {}                                                 // TODO(P4)
void selectCrossLowAnimation(Athlete&) {}                                             // TODO(P4)
bool hasAppropriatePassAnimationCore(const Athlete&, Vec2, Tag, bool) { return {}; }  // TODO(P4)
bool hasAppropriatePassAnimation(const Athlete&, bool) { return {}; }                 // TODO(P4)
void startPass(Athlete&) {}                                                           // TODO(P4)
void updateOutputPassActionStatus(Athlete&, const PassReport&) {}                     // TODO(P4)
void passBall(Athlete&) {}                                                            // TODO(P4)
void calcCatchAnimation(Athlete&, Vec2, Athlete&, bool) {}                            // TODO(P4)
bool judgeOffside(Athlete&, Athlete&, double) { return {}; }                          // TODO(P4)
void executeOffside(Athlete&) {}                                                      // TODO(P4)

}  // namespace emulator
