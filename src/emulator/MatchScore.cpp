#include "emulator/MatchScore.h"

#include "emulator/Match.h"

namespace emulator {

void onBallOut(Match&) {}                                    // TODO(P2)
void resetPositionAndDirectionOnBallOut(Match&) {}           // TODO(P2)
void onGoal(Match&) {}                                       // TODO(P2)
void ownGoal(Match&) {}                                      // TODO(P2)
void updateScoreState(Match&) {}                             // TODO(P2)
bool isDraw(const Match&) { return {}; }                     // TODO(P2)
void judgeAfterGoalSkills(Match&) {}                         // TODO(P2)
void setTheFirstGoalInformation(Match&) {}                   // TODO(P2)
void enterPenaltyShootOut(Match&) {}                         // TODO(P2)
void judgePenaltyShootOutKick(Match&) {}                     // TODO(P2)
bool canPenaltyShootOutBeEnded(const Match&) { return {}; }  // TODO(P2)
Athlete* getPassAthleteWithoutBall(Match&) { return {}; }    // TODO(P2)

}  // namespace emulator
