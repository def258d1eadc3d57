// Builds a team for a match, substitutes athletes, and finds athletes by role.
#pragma once

#include <span>

#include "emulator/libs/Vec2.h"
#include "emulator/pitch/Role.h"
#include "emulator/state/MatchRecord.h"

namespace emulator {

struct Athlete;
struct Team;

// Returns the `nextId` to pass for the second team.
int initTeamAthletes(Team& team, const TeamRecord& record, int nextId, int firstOnfieldId);
void initTeamStates(Team& team, const TeamRecord& record);
void calculatePower(Team& team);

// `roles` has one role for each athlete in the squad. Role::None means the bench.
// Returns false if the roles don't match the team's formation.
bool substitute(Team& team, std::span<const Role> roles);

Athlete* athleteOfRole(const Team& team, Role role);

// Returns a random athlete who has one of the roles and is at least 5 m from the point, or null if there is
// none.
Athlete* randomSelectAthlete(const Team& team, std::span<const Role> roles, Vec2 point);

Athlete& randomTeammate(const Athlete& athlete);
Athlete& randomOutfieldTeammate(const Athlete& athlete);

struct KickOffPass2TargetRoles {
  std::span<const Role> first, fallback;
};
KickOffPass2TargetRoles getKickOffPass2TargetRoles(const Team& team);

Vec2 getPenaltyKickPosition(const Team& team);
Vec2 getCuttingReferencePosition(const Team& team);

void calcRankedPenaltyShootOutAthletes(Team& team);

}  // namespace emulator
