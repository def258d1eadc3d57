#include "emulator/TeamRoster.h"

#include "emulator/Match.h"

namespace emulator {

int initTeamAthletes(Team&, const TeamRecord&, int, int) { return {}; }                // TODO(P7)
void initTeamStates(Team&, const TeamRecord&) {}                                       // TODO(P7)
void calculatePower(Team&) {}                                                          // TODO(P7)
bool substitute(Team&, std::span<const Role>) { return {}; }                           // TODO(P7)
Athlete* athleteOfRole(const Team&, Role) { return {}; }                               // TODO(P7)
Athlete* randomSelectAthlete(const Team&, std::span<const Role>, Vec2) { return {}; }  // TODO(P7)
KickOffPass2Roles getKickOffPass2TargetRoles(const Team&) { return {}; }               // TODO(P7)
Vec2 getPenaltyKickPosition(const Team&) { return {}; }                                // TODO(P7)
Vec2 getCuttingReferencePosition(const Team&) { return {}; }                           // TODO(P7)
void calcRankedPenaltyShootOutAthletes(Team&) {}                                       // TODO(P7)

}  // namespace emulator
