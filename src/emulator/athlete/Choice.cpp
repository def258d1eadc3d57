#include "emulator/athlete/Choice.h"

#include "emulator/Match.h"

namespace emulator {

void DPSChoose(Athlete&) {}  // TODO(P4)
void DPSAdjust(Athlete&) {}  // TODO(P4)
SmallVec<Candidate<ChosenAction>, 7> getNHighestScoreActionAndScore(const Athlete&, int) {
  return {};
}  // TODO(P4)
double calcAttackDistance(const Athlete&, Vec2, std::optional<Vec2>) { return {}; }  // TODO(P4)
double calcAttackAngle(const Athlete&, Vec2) { return {}; }                          // TODO(P4)

}  // namespace emulator
