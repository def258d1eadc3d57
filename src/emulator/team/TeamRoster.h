// Who plays for a side: its athletes by slot and role, its takers, and changes of the line-up.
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

// Makes the athletes from the record. Their default ids go on from `nextId`, their on-field ids from
// `firstOnfieldId`; answers the next default id.
int initTeamAthletes(Team& team, const TeamRecord& record, int nextId, int firstOnfieldId);
// Takes over everything else of the record, and finds the takers.
void initTeamStates(Team& team, const TeamRecord& record);
void calculatePower(Team& team);

// One role for each athlete of the squad, in its order; Role::None on the bench. Refuses, and answers false,
// when they aren't the roles of the side's formation.
bool substitute(Team& team, std::span<const Role> roles);

// The athlete on the pitch who holds the role, or null.
Athlete* athleteOfRole(const Team& team, Role role);

// One of the roles' athletes who stands at least 5 m from the point, or null. Always one draw.
Athlete* randomSelectAthlete(const Team& team, std::span<const Role> roles, Vec2 point);

// Any other athlete of his side on the pitch, all alike. Draws until one comes up.
Athlete& drawTeammate(const Athlete& athlete);
Athlete& drawOutfieldTeammate(const Athlete& athlete);

// Whom the second pass of a kick-off may go to.
struct KickOffPass2Roles {
  std::span<const Role> first, fallback;
};
KickOffPass2Roles getKickOffPass2TargetRoles(const Team& team);

Vec2 getPenaltyKickPosition(const Team& team);       // in front of the goal that the side attacks
Vec2 getCuttingReferencePosition(const Team& team);  // where those who cut inside head for

void calcRankedPenaltyShootOutAthletes(Team& team);  // the order of shoot-out takers

}  // namespace emulator
