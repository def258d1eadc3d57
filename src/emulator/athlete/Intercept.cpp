#include "emulator/athlete/Intercept.h"

#include "emulator/Match.h"

namespace emulator {

double getPassAbilityForCalculation(const Athlete&) { return {}; }  // TODO(P4)
void judgeIntercept(Athlete&, SetPiecePass) {}                      // TODO(P4)
void judgeEnemyRationalIntercept(Athlete&) {}                       // TODO(P4)
void judgeFlakTower(Athlete&) {}                                    // TODO(P4)
void judgeAirDominator(Athlete&) {}                                 // TODO(P4)
void judgeAccurateAnticipation(Athlete&) {}                         // TODO(P4)
double calcPassSuccessProbability(const Athlete&, const Athlete&, Vec2, PassType, const Clip&, SkillId) {
  return {};
}  // TODO(P4)

}  // namespace emulator
