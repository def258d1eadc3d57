#include "emulator/athlete/passing/Offside.h"

#include "emulator/athlete/Core.h"
#include "emulator/match/MatchRules.h"
#include "emulator/match/states/MatchStates.h"
#include "emulator/state/Match.h"

namespace emulator {

bool judgeOffside(Athlete& passer, Athlete& receiver, double tolerance) {
  const Team& team = *receiver.team;
  const bool isOffside = num::lt(getDistanceYToOffsideLine(receiver, receiver.position), -tolerance) &&
                         num::gt(team.depth(receiver.position), team.depth(passer.position));
  if (isOffside) receiver.decision.willBeOffside = true;
  return isOffside;
}

void executeOffside(Athlete& offsideAthlete) {
  Match& match = *offsideAthlete.match;
  if (offsideAthlete.team->isAttackRole()) switchRole(match);
  match.foulOnfieldId = offsideAthlete.onfieldId;
  match.indirectFreeKickPosition = offsideAthlete.position;
  match.indirectFreeKickTaker = selectIndirectFreeKickTaker(match);
  match.breakReason = BreakReason::Offside;
  changeState(match, MatchState::IndirectFreeKick);
}

}  // namespace emulator
