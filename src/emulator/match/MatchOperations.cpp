#include "emulator/match/MatchOperations.h"

#include <array>
#include <cmath>

#include "emulator/athlete/ManualPlay.h"
#include "emulator/athlete/passing/PassPlay.h"
#include "emulator/athlete/shooting/Shoot.h"
#include "emulator/match/MatchLog.h"
#include "emulator/state/Match.h"
#include "emulator/team/Tactics.h"
#include "emulator/team/TeamRoster.h"

namespace emulator {
namespace {

constexpr double farthestTarget = 200;
constexpr double maxFlightDuration = 10;

bool isUsable(const AimedShot& shot) {
  const auto isPoint = [](Vec2 p) {
    return std::abs(p.x) <= farthestTarget && std::abs(p.y) <= farthestTarget;
  };
  return isPoint(shot.target) && isPoint(shot.control) && shot.targetHeight >= 0 &&
         shot.targetHeight <= farthestTarget && shot.duration >= 0 && shot.duration <= maxFlightDuration;
}

void replaceTaker(Role& taker, Role role) {
  if (role != Role::None) taker = role;
}

void placeNewcomers(const Team& team, const std::array<Athlete*, teamSize>& previousAthletes) {
  for (std::size_t slot = 0; slot < previousAthletes.size(); ++slot) {
    Athlete& athlete = *team.athletes[slot];
    if (contains(previousAthletes, &athlete)) continue;
    athlete.position = previousAthletes[slot]->position;
    athlete.bodyDirection = previousAthletes[slot]->bodyDirection;
  }
}

}  // namespace

bool applyTactics(Match& match, const Tactics& tactics) {
  for (const int level : {tactics.attackEmphasis, tactics.attackMentality, tactics.defenseMentality,
                          tactics.passTactic, tactics.attackRhythm}) {
    if (level < 1 || level > tacticLevelCount) return false;
  }
  note(match, "Apply tactics!");
  match.playerTeam.tactics = tactics;
  return true;
}

bool applyFormation(Match& match, const LineUpChange& change) {
  if (match.state == MatchState::NormalPlayOn || change.formation < 1 || change.formation > formationCount)
    return false;
  Team& team = match.playerTeam;
  const auto previousAthletes = team.athletes;
  const Formation* const previousFormation = team.formation;
  const CaptainAndTakers previousTakers = team.takers;
  team.formation = &formation(change.formation);
  replaceTaker(team.takers.captain, change.takers.captain);
  replaceTaker(team.takers.cornerKicker, change.takers.cornerKicker);
  replaceTaker(team.takers.freeKickShooter, change.takers.freeKickShooter);
  replaceTaker(team.takers.freeKickPasser, change.takers.freeKickPasser);
  replaceTaker(team.takers.penaltyKicker, change.takers.penaltyKicker);
  if (substitute(team, change.roles)) {
    note(match, "Apply formation!");
    placeNewcomers(team, previousAthletes);
    return true;
  }
  team.formation = previousFormation;
  team.takers = previousTakers;
  return false;
}

bool applyShoot(Match& match, const AimedShot& shot) {
  if (!isUsable(shot)) return false;
  bool hasShot = false;
  for (Athlete* athlete : match.playerTeam.athletes) {
    if (!athlete->outputs.is<output::ShootPause>()) continue;
    note(match, "Apply shoot!");
    touchShoot(*athlete, shot);
    hasShot = true;
  }
  return hasShot;
}

bool applyManual(Match& match, const ManualChoice& choice) {
  for (Athlete* athlete : match.playerTeam.athletes) {
    if (!athlete->outputs.is<output::ManualOperate>()) continue;
    note(match, "Apply manual operate!");
    athlete->manual.type = choice.type;
    switch (choice.type) {
      case ManualOperateType::Auto: return true;
      case ManualOperateType::Pass:
        if (choice.targetOnfieldId) manualPass(*athlete, *choice.targetOnfieldId);
        return choice.targetOnfieldId.has_value();
      case ManualOperateType::Dribble:
        if (choice.directionIndex) manualDribble(*athlete, *choice.directionIndex);
        return choice.directionIndex.has_value();
      case ManualOperateType::Shoot: manualShoot(*athlete); return true;
      default: return false;
    }
  }
  return false;
}

bool applyOperation(Match& match, const Operation& operation) {
  bool hasChanged = operation.tactics && applyTactics(match, *operation.tactics);
  if (operation.lineUp) hasChanged |= applyFormation(match, *operation.lineUp);
  if (operation.shoot) hasChanged |= applyShoot(match, *operation.shoot);
  if (operation.manual) hasChanged |= applyManual(match, *operation.manual);
  return hasChanged;
}

}  // namespace emulator
