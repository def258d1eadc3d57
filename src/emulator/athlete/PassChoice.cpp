#include "emulator/athlete/PassChoice.h"

#include "emulator/Match.h"

namespace emulator {

void calculatePass(Athlete&) {}                                                              // TODO(P4)
SmallVec<PassTarget, 3> getCandidatePassTargets(Athlete&) { return {}; }                     // TODO(P4)
PassTarget selectBestPassTargetForOneAthlete(Athlete&, Athlete&, bool, bool) { return {}; }  // TODO(P4)
CandidatePoints getCandidateTargetPositionsForOneAthlete(const Athlete&, const Athlete&, Aim) {
  return {};
}  // TODO(P4)
bool isNormalCrossLow(const Athlete&, Vec2) { return {}; }                              // TODO(P4)
bool judgeThroughBallTeammate(Athlete&, const Athlete*) { return {}; }                  // TODO(P4)
bool judgeOverHeadBallTeammate(Athlete&, const Athlete*) { return {}; }                 // TODO(P4)
bool judgeCrossLowTeammate(Athlete&, const Athlete*) { return {}; }                     // TODO(P4)
bool judgePuntKickTeammate(Athlete&) { return {}; }                                     // TODO(P4)
SmallVec<PassAction, 2> getManualOperationThroughBallActions(Athlete&) { return {}; }   // TODO(P4)
SmallVec<PassAction, 2> getManualOperationOverHeadBallActions(Athlete&) { return {}; }  // TODO(P4)
SmallVec<PassAction, 2> getManualOperationCrossLowActions(Athlete&) { return {}; }      // TODO(P4)
PassAction getThrowInTarget(Athlete&) { return {}; }                                    // TODO(P4)

}  // namespace emulator
