/*
 * Fills a team from its record, changes its line-up during the match, and decides who takes each
 * duty. An athlete keeps his place in `squad`, while his on-field id gives his slot in `athletes`;
 * a substitution therefore exchanges ids and then rebuilds that array. initTeamAthletes has to run
 * before initTeamStates, which ranks the athletes on the pitch by ability. The duties are assigned
 * again after each substitution.
 */
#include "emulator/team/TeamRoster.h"

#include <algorithm>
#include <array>

#include "emulator/athlete/Marking.h"
#include "emulator/skills/Buffs.h"
#include "emulator/skills/CoachTalents.h"
#include "emulator/skills/SkillTable.h"
#include "emulator/state/Match.h"
#include "emulator/team/TeamSkills.h"

namespace emulator {
namespace {

constexpr double shortestKickOffPass = 5;  // m

// Pointers to members let a single loop in assignTeamRole fill all these duties.
struct Duty {
  Athlete* Team::* taker;
  Role CaptainAndTakers::* role;
  double Abilities::* ability;  // null for `getAbilitiesSum`
};

constexpr Duty duties[] = {
    {&Team::captainPlayer, &CaptainAndTakers::captain, nullptr},
    {&Team::cornerKickPlayer, &CaptainAndTakers::cornerKicker, &Abilities::pass},
    {&Team::penaltyKickPlayer, &CaptainAndTakers::penaltyKicker, &Abilities::shoot},
    {&Team::freeKickShootPlayer, &CaptainAndTakers::freeKickShooter, &Abilities::shoot},
    {&Team::freeKickPassPlayer, &CaptainAndTakers::freeKickPasser, &Abilities::pass},
};

// The defenders, and then the defensive midfielders, each from left to right
constexpr std::array<Role, 10> backRoles{Role(21), Role(22), Role(23), Role(24), Role(25),
                                         Role(16), Role(17), Role(18), Role(19), Role(20)};

// ---- Athletes ----

void initAbilities(SkillState& skill, const AthleteRecord& record) {
  skill.init = record.abilities;
  skill.bonus = record.bonus;
  for (const auto ability : allAbilities) {
    skill.initialAbilitySum += skill.init.*ability;
    skill.highestInitialAbility = std::max(skill.highestInitialAbility, skill.init.*ability);
  }
}

void initSkills(Athlete& athlete, const AthleteRecord& record) {
  for (const SkillRecord& source : record.skills) {
    // The weather can remove a skill altogether: level 2 less a decrease of 1.5 is below 1, so the
    // skill isn't added. `athlete.match` must be set before this.
    const bool isWeakened = has(athlete.match->skillsWeakenedByWeather, source.id);
    const double level = source.level - (isWeakened ? athlete.match->weatherEffectSkillDecrease : 0);
    if (level >= 1) addSkill(athlete, source.id, level);
  }
}

PreferredFoot footOf(char letter) {
  return letter == 'L' ? PreferredFoot::Left : letter == 'R' ? PreferredFoot::Right : PreferredFoot::Either;
}

std::span<Athlete> squad(Team& team) { return std::span(team.squad).first(std::size_t(team.squadSize)); }

void updateAthleteOnField(Team& team) {
  for (Athlete& athlete : squad(team)) {
    if (!athlete.isOnPitch()) continue;
    athlete.mainRole = mainRole(athlete.role);
    athlete.isSideAthlete = isSideAthlete(athlete.role);
    // The player's team has the ids 1 to 11 and the other team 12 to 22, so id 15 in the other
    // team gives slot 3. A newcomer has taken over the id of the athlete he replaces, and so
    // overwrites his slot.
    const int slot = athlete.onfieldId - (team.isPlayerTeam ? 1 : 1 + teamSize);
    team.athletes[static_cast<std::size_t>(slot)] = &athlete;
  }
  team.catenaccioCount = getTeamSkillFactor(team, SkillId::Catenaccio);
}

// ---- Duties ----

Athlete* bestOnField(const Team& team, double Abilities::* ability) {
  Best<Athlete*> best;
  for (Athlete* athlete : team.athletes) {
    best.offer(athlete, ability ? getAbilities(*athlete).*ability : getAbilitiesSum(*athlete));
  }
  return *best.chosen;
}

void assignTeamRole(Team& team) {
  for (const auto& [taker, role, ability] : duties) {
    Athlete*& current = team.*taker;
    // The role named in the record comes first, then the present holder if he is still on the
    // pitch, and only then the best athlete by ability.
    if (Athlete* assigned = athleteOfRole(team, team.takers.*role)) {
      current = assigned;
    } else if (!current || !current->isOnPitch()) {
      current = bestOnField(team, ability);
    }
  }
  const Formation& formation = *team.formation;
  // These follow the formation alone, so they are looked up afresh each time and are null if
  // nobody plays the role.
  team.kickOffPlayer = athleteOfRole(team, formation.kickOffPlayerRole);
  team.kickOffPassTargetPlayer = athleteOfRole(team, formation.kickOffPassTargetPlayerRole);
  team.leftSideThrowInPlayer = athleteOfRole(team, formation.leftSideThrowInPlayerRole);
  team.rightSideThrowInPlayer = athleteOfRole(team, formation.rightSideThrowInPlayerRole);
}

// Called only before the match. Substitutions don't change these values.
void updateDcInfo(Team& team) {
  Best<Athlete*> best;
  for (Athlete* athlete : team.athletes) {
    if (!athlete->isCenterBack()) continue;
    ++team.dcCount;
    const Abilities& abilities = getAbilities(*athlete);
    best.offer(athlete, abilities.pass + abilities.dribble + abilities.shoot);
  }
  team.bestAttackDc = best.chosen.value_or(nullptr);
}

// ---- Changes of the line-up ----

// The goalkeeper must have the team's lowest on-field id.
void changeGoalkeeper(Team& team, std::span<const Role> roles) {
  // `roles` is in squad order and must contain a goalkeeper. If the new one comes from the bench,
  // the old one receives the bench id; should he have an outfield role now, bringOn gives him the
  // id of an athlete who leaves.
  const auto index = std::find(roles.begin(), roles.end(), Role::Goalkeeper) - roles.begin();
  std::swap(team.squad[static_cast<std::size_t>(index)].onfieldId, team.goalkeeper().onfieldId);
}

void bringOn(Team& team, Athlete& athlete, std::span<const Role> roles) {
  for (Athlete& leaving : squad(team)) {
    const bool stays = roles[static_cast<std::size_t>(leaving.number - 1)] != Role::None;
    if (stays || !leaving.isOnPitch()) continue;
    // The leaving athlete now has the bench id, so the next newcomer takes someone else's place.
    return std::swap(athlete.onfieldId, leaving.onfieldId);
  }
}

void passOnShootOutKicks(Team& team) {
  auto& takers = team.rankedPenaltyShootOutAthletes;
  const auto isMissing = [&](const Athlete* athlete) { return !contains(takers, athlete); };
  for (Athlete*& taker : takers) {
    // The replacement inherits the place in the kicking order. The search finds someone: if one of
    // at most eleven different takers has left, at least one of the eleven on the pitch isn't in
    // the list.
    if (!taker->isOnPitch()) taker = *std::ranges::find_if(team.athletes, isMissing);
  }
}

// The runners may have left the pitch.
void forgetRunners(Team& team) {
  team.leftTarget = team.centerTarget = team.rightTarget = {};
  team.leftRunnerNearBall = team.centerRunnerNearBall = team.rightRunnerNearBall = nullptr;
}

}  // namespace

// The goalkeeper gets the first id wherever he stands in the record: with `firstOnfieldId` 12 he
// gets 12, and the others get 13 to 22 in record order. Athletes and team point to each other, so
// the team must stay at the same address afterwards.
int initTeamAthletes(Team& team, const TeamRecord& record, int nextId, int firstOnfieldId) {
  int lastOutfieldId = firstOnfieldId;
  for (const AthleteRecord& source : record.athletes) {
    Athlete& athlete = team.squad[static_cast<std::size_t>(team.squadSize)];
    ++team.squadSize;
    athlete.match = team.match;
    athlete.team = &team;
    athlete.enemyTeam = team.enemyTeam;
    athlete.name = source.name;
    athlete.id = source.id.value_or(nextId);
    ++nextId;
    athlete.number = team.squadSize;
    athlete.role = source.role;
    athlete.trainedRoleBits = source.trainedRoleBits;
    athlete.foot = footOf(source.foot);
    if (source.role == Role::Goalkeeper) {
      athlete.onfieldId = firstOnfieldId;
    } else if (source.role != Role::None) {
      ++lastOutfieldId;
      athlete.onfieldId = lastOutfieldId;
    }
    initAbilities(athlete.skill, source);
    initSkills(athlete, source);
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
  // Numbers that match no talent are skipped, and once the list holds nine talents the rest are
  // dropped.
  for (const int number : record.coachSkill) {
    const auto talent = findTalent(number);
    if (talent && team.coachSkills.size() < talentCount) team.coachSkills.push_back(makeTalent(*talent));
  }
  // The abilities depend on the staff's bonuses, which have just been set.
  for (Athlete& athlete : squad(team)) setCachedAbilitiesDirty(athlete);
  // This and assignTeamRole compare abilities, so both must come after the cached values have been
  // marked as outdated.
  updateDcInfo(team);
  assignTeamRole(team);
}

void calculatePower(Team& team) {
  team.power = 0;
  for (const Athlete* athlete : team.athletes) team.power += getAbilitiesSum(*athlete);
}

// Both checks come before the first change, so a refused line-up leaves the team as it was.
bool substitute(Team& team, std::span<const Role> roles) {
  FixedVec<Role, maxSquadSize> fieldRoles;
  if (roles.size() != squad(team).size()) return false;
  for (const Role role : roles) {
    if (role != Role::None) fieldRoles.push_back(role);
  }
  if (!hasSameRoles(*team.formation, fieldRoles)) return false;

  const Athlete* const captain = team.captainPlayer;
  changeGoalkeeper(team, roles);
  for (Athlete& athlete : squad(team)) {
    const Role role = roles[static_cast<std::size_t>(athlete.number - 1)];
    if (role != Role::None && !athlete.isOnPitch()) bringOn(team, athlete, roles);
    athlete.role = role;
    setCachedAbilitiesDirty(athlete);
  }
  // This needs its own loop, because ids can change hands until the previous one ends: a
  // goalkeeper who moves to an outfield role may be without a place for a while.
  for (Athlete& athlete : squad(team)) {
    if (!athlete.isOnPitch()) removeFromMarking(athlete);
  }
  // The shoot-out takers and the duties are looked up in `athletes`, so it has to be rebuilt
  // before them.
  updateAthleteOnField(team);
  forgetRunners(team);
  passOnShootOutKicks(team);
  // The captaincy can follow a role, so it may change even if the old captain stays on. Exactly
  // one of the two flags is set below, also when athletes have only exchanged roles.
  assignTeamRole(team);
  (team.captainPlayer == captain ? team.hasSubstituted : team.isCaptainChanged) = true;
  return true;
}

Athlete* athleteOfRole(const Team& team, Role role) {
  for (Athlete* athlete : team.athletes) {
    if (athlete->role == role) return athlete;
  }
  return nullptr;
}

Athlete* randomSelectAthlete(const Team& team, std::span<const Role> roles, Vec2 point) {
  FixedVec<Athlete*, teamSize> candidates;
  for (Athlete* athlete : team.athletes) {
    if (contains(roles, athlete->role) && !isCloserThan(athlete->position, point, shortestKickOffPass)) {
      candidates.push_back(athlete);
    }
  }
  return selector::randomSelect(candidates, team.match->rng).value_or(nullptr);
}

// Draws again until someone else comes up, so the number of draws from the generator varies.
Athlete& randomTeammate(const Athlete& athlete) {
  for (;;) {
    Athlete& drawn = **selector::randomSelect(athlete.team->athletes, rng(athlete));
    if (&drawn != &athlete) return drawn;
  }
}

Athlete& randomOutfieldTeammate(const Athlete& athlete) {
  for (;;) {
    Athlete& drawn = randomTeammate(athlete);
    if (!drawn.isGoalkeeper()) return drawn;
  }
}

// The middle role belongs to both wings: the left takes roles 21 to 23 and the right 23 to 25,
// with 16 to 18 and 18 to 20 as fallbacks. The spans stay valid because `backRoles` is static; its
// order must match these offsets.
KickOffPass2TargetRoles getKickOffPass2TargetRoles(const Team& team) {
  const std::span all(backRoles);
  switch (team.tactics.attackEmphasisDetail) {
    case 1: return {.first = all.subspan(0, 3), .fallback = all.subspan(5, 3)};  // attacks on the left wing
    case 3: return {.first = all.subspan(2, 3), .fallback = all.subspan(7, 3)};  // on the right wing
    default: return {.first = all.subspan(0, 5), .fallback = all.subspan(5, 5)};
  }
}

Vec2 getPenaltyKickPosition(const Team& team) { return team.targetGoal().penaltySpot; }
Vec2 getCuttingReferencePosition(const Team& team) { return {0, -field::penaltyAreaLine * team.sign}; }

void calcRankedPenaltyShootOutAthletes(Team& team) {
  FixedVec<Athlete*, teamSize> athletes;
  for (Athlete* athlete : team.athletes) athletes.push_back(athlete);
  team.rankedPenaltyShootOutAthletes = selector::maxn(athletes, teamSize, [](const Athlete* athlete) {
    const SkillState& skills = athlete->skill;
    const Skill* master = getSkill(*athlete, SkillId::PenaltyKickMaster);
    // Replaces the initial shooting value with the highest initial ability times the skill's
    // factor, and keeps what else has changed since. With a highest ability of 90, a factor of
    // 1.1, an initial shot of 60 and a present one of 66, the score is 66 + 99 - 60 = 105.
    const double bonus = master ? skills.highestInitialAbility * factor(*master) - skills.init.shoot : 0;
    return getAbilities(*athlete).shoot + bonus;
  });
}

}  // namespace emulator
