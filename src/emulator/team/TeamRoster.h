// The athletes of a team by slot and role, the takers of set pieces, and changes of the line-up
#pragma once

#include <optional>
#include <span>
#include <vector>

#include "emulator/libs/Vec2.h"
#include "emulator/pitch/Role.h"
#include "emulator/state/MatchRecord.h"

namespace emulator {

struct Athlete;
struct Team;

// Creates the athletes of the record. `nextId` is the first id for athletes whose record has no id. The
// on-field ids start at `firstOnfieldId`. Returns the next free id.
int initTeamAthletes(Team& team, const TeamRecord& record, int nextId, int firstOnfieldId);
// Copies all other settings of the record, and selects the takers of set pieces.
void initTeamStates(Team& team, const TeamRecord& record);
void calculatePower(Team& team);

// Changes the line-up. `roles` has one role for each athlete of the squad, in the squad's order, and
// Role::None for the bench. Returns false and changes nothing if the roles don't match the team's formation.
bool substitute(Team& team, std::span<const Role> roles);

// Returns the athlete on the pitch who has the role, or null.
Athlete* athleteOfRole(const Team& team, Role role);

// Returns a random athlete who has one of the roles and stands at least 5 m from the point, or null. Draws
// one random number.
Athlete* randomSelectAthlete(const Team& team, std::span<const Role> roles, Vec2 point);

// Return a random teammate on the pitch. The number of draws varies.
Athlete& randomTeammate(const Athlete& athlete);
Athlete& randomOutfieldTeammate(const Athlete& athlete);

// Roles that can receive the second pass of a kick-off
struct KickOffPass2Roles {
  std::span<const Role> first, fallback;
};
KickOffPass2Roles getKickOffPass2TargetRoles(const Team& team);

Vec2 getPenaltyKickPosition(const Team& team);       // in front of the opponents' goal
Vec2 getCuttingReferencePosition(const Team& team);  // athletes who cut inside run towards this point

void calcRankedPenaltyShootOutAthletes(Team& team);  // sets the order of the shoot-out takers

}  // namespace emulator
