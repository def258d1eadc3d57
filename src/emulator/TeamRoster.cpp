#include "emulator/TeamRoster.h"

#include <algorithm>

#include "emulator/Match.h"
#include "emulator/skills/Buffs.h"

namespace emulator {
namespace {

void initAbilities(SkillState& skill, const AthleteRecord& record) {
  skill.init = record.abilities;
  skill.bonus = record.bonus;
  for (const auto ability : allAbilities) {
    skill.initSum += skill.init.*ability;
    skill.initMax = std::max(skill.initMax, skill.init.*ability);
  }
}

void updateAthleteOnField(Team& team) {
  for (int i = 0; i < team.squadSize; ++i) {
    Athlete& athlete = team.squad[static_cast<std::size_t>(i)];
    if (!athlete.isOnField()) continue;
    athlete.mainRole = mainRole(athlete.role);
    athlete.isSideAthlete = isSideAthlete(athlete.role);
    const int slot = athlete.onfieldId - (team.isPlayerTeam ? 1 : 1 + slotCount);
    team.athletes[static_cast<std::size_t>(slot)] = &athlete;
  }
}

// TODO(P7): a missing taker becomes the best suited athlete on the pitch
void assignTeamRole(Team& team) {
  const auto holder = [&](Role role) {
    Athlete* athlete = athleteOfRole(team, role);
    return athlete ? athlete : team.athletes[slotCount - 1];
  };
  const Formation& formation = *team.formation;
  team.captainPlayer = holder(team.takers.captain);
  team.cornerKickPlayer = holder(team.takers.cornerKicker);
  team.penaltyKickPlayer = holder(team.takers.penaltyKicker);
  team.freeKickShootPlayer = holder(team.takers.freeKickShooter);
  team.freeKickPassPlayer = holder(team.takers.freeKickPasser);
  team.kickOffPlayer = holder(formation.kickOffPlayerRole);
  team.kickOffPassTargetPlayer = holder(formation.kickOffPassTargetPlayerRole);
  team.leftSideThrowInPlayer = holder(formation.leftSideThrowInPlayerRole);
  team.rightSideThrowInPlayer = holder(formation.rightSideThrowInPlayerRole);
}

}  // namespace

int initTeamAthletes(Team& team, const TeamRecord& record, int nextId, int firstOnfieldId) {
  if (record.athletes.size() > maxSquad) throw InvalidInput("athletes: too many");
  int lastOutfieldId = firstOnfieldId;
  for (const AthleteRecord& source : record.athletes) {
    Athlete& athlete = team.squad[static_cast<std::size_t>(team.squadSize++)];
    athlete.match = team.match;
    athlete.team = &team;
    athlete.enemyTeam = team.enemyTeam;
    athlete.name = source.name;
    athlete.id = source.id.value_or(nextId++);
    athlete.number = team.squadSize;
    athlete.role = source.role;
    athlete.adeptRoles = source.adeptRoles;
    athlete.foot = source.foot == 'L'   ? PreferredFoot::Left
                   : source.foot == 'R' ? PreferredFoot::Right
                                        : PreferredFoot::Either;
    if (source.role != Role::None) {
      athlete.onfieldId = source.role == Role::Goalkeeper ? firstOnfieldId : ++lastOutfieldId;
    }
    initAbilities(athlete.skill, source);  // TODO(P7): skills
  }
  updateAthleteOnField(team);
  return nextId;
}

void initTeamStates(Team& team, const TeamRecord& record) {
  team.name = record.name;
  team.role = record.role;
  team.sign = record.sign;
  team.formation = &formation(record.formation);
  team.takers = record.takers;
  team.tactics = record.tactics;
  team.staff = record.staff;
  team.power = record.power.value_or(0);
  assignTeamRole(team);  // TODO(P7): coach talents, central defenders
}

void calculatePower(Team& team) {
  team.power = 0;
  for (const Athlete* athlete : team.athletes) team.power += getAbilitiesSum(*athlete);
}

bool substitute(Team&, std::span<const Role>) { return false; }  // TODO(P7)

Athlete* athleteOfRole(const Team& team, Role role) {
  for (Athlete* athlete : team.athletes) {
    if (athlete->role == role) return athlete;
  }
  return nullptr;
}

Athlete* randomSelectAthlete(const Team&, std::span<const Role>, Vec2) { return nullptr; }  // TODO(P7)

KickOffPass2Roles getKickOffPass2TargetRoles(const Team&) { return {}; }  // TODO(P7)

Vec2 getPenaltyKickPosition(const Team& team) { return team.attackedGoal().penaltySpot; }
Vec2 getCuttingReferencePosition(const Team& team) { return {0, -38.5 * team.sign}; }

void calcRankedPenaltyShootOutAthletes(Team&) {}  // TODO(P7)

}  // namespace emulator
