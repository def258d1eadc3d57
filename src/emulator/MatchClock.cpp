#include "emulator/MatchClock.h"

#include "emulator/Match.h"

namespace emulator {

void nextKeyFrame(Match&) {}                              // TODO(P2)
Time getStageEndTime(const Match&, Stage) { return {}; }  // TODO(P2)
bool isOverStageTime(const Match&, Stage) { return {}; }  // TODO(P2)
bool isStageEnded(const Match&, Stage) { return {}; }     // TODO(P2)
bool cannotBeEndedNow(const Match&) { return {}; }        // TODO(P2)
bool canStageEnded(const Match&, Stage) { return {}; }    // TODO(P2)
bool judgeMatchTimeStage(Match&) { return {}; }           // TODO(P2)
void halfTimeSwitch(Match&) {}                            // TODO(P2)
void switchField(Match&) {}                               // TODO(P2)
void resetField(Match&) {}                                // TODO(P2)

}  // namespace emulator
