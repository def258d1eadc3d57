#include "emulator/athlete/Dribble.h"

#include "emulator/Match.h"

namespace emulator {

void calculateDribble(Athlete&) {}  // TODO(P5)
DribbleScore calculateDribbleScore(const Athlete&, const Clip&, ClipLabel, Vec2, double, bool, bool) {
  return {};
}  // TODO(P5)
bool getIsPreferCutting(const Athlete&) { return {}; }                                  // TODO(P5)
bool getIsPreferToCorner(const Athlete&) { return {}; }                                 // TODO(P5)
void setCandidateBreakThroughAnimations(Athlete&) {}                                    // TODO(P5)
bool calculateBreakThrough(Athlete&) { return {}; }                                     // TODO(P5)
void calculateBreakThroughDefendInfo(Athlete&) {}                                       // TODO(P5)
std::span<const ClipId> getCandidateMetronomeAnimations(const Athlete&) { return {}; }  // TODO(P5)
void calculateMetronome(Athlete&) {}                                                    // TODO(P5)
void choosePassAdjustAction(Athlete&) {}                                                // TODO(P5)
void chooseTurnAdjustAction(Athlete&) {}                                                // TODO(P5)
void chooseShootAdjustAction(Athlete&) {}                                               // TODO(P5)
bool chooseCrossLowAdjustAction(Athlete&) { return {}; }                                // TODO(P5)
void startDribble(Athlete&) {}                                                          // TODO(P5)
void updateOutputDribbleActionStatus(Athlete&) {}                                       // TODO(P5)
bool isMeetStealAndFoulConditions(const Athlete&) { return {}; }                        // TODO(P5)
void judgeEnemyRationalSteal(Athlete&) {}                                               // TODO(P5)
void judgeEnemySlidingTackle(Athlete&, bool) {}                                         // TODO(P5)
void judgeEnemyStealAndFoul(Athlete&, bool) {}                                          // TODO(P5)
void addStealTask(Athlete&, const StealCandidate&, bool) {}                             // TODO(P5)
void addFoulTask(Athlete&, const FoulCandidate&, bool) {}                               // TODO(P5)
double calcDribbleSuccessProbability(Athlete&, const Clip&, SkillId) { return {}; }     // TODO(P5)

}  // namespace emulator
