#include "emulator/MatchRules.h"

#include "emulator/Match.h"

namespace emulator {

void onGetBall(Match&, Athlete&) {}                                             // TODO(P2)
void switchRole(Match&) {}                                                      // TODO(P2)
void unfreeze(Match&, std::span<Athlete* const>, std::span<Athlete* const>) {}  // TODO(P2)
void checkCanBeEndedNow(Match&) {}                                              // TODO(P2)
std::uint32_t generateBuffId(Match&) { return {}; }                             // TODO(P2)
bool notIsInStealCD(const Match&) { return {}; }                                // TODO(P2)
void judgeAfterShootMissSkills(Match&) {}                                       // TODO(P2)
Athlete* getIndirectFreeKickOffAthlete(Match&) { return {}; }                   // TODO(P2)
double getDisplayTime(const Match&) { return {}; }                              // TODO(P2)
double getActualDisplayTime(const Match&) { return {}; }                        // TODO(P2)

}  // namespace emulator
