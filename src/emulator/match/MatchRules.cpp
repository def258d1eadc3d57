#include "emulator/match/MatchRules.h"

#include <utility>

#include "emulator/animations/ClipLists.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/skills/SkillTriggers.h"
#include "emulator/state/Match.h"
#include "emulator/team/TeamSkills.h"
#include "emulator/team/TeamStates.h"

namespace emulator {
namespace {

std::span<Athlete* const> wallOf(const Match& match) {
  if (match.frozenType == FrozenType::WingDirectFreeKick) return match.defenseTeam->wingDirectFreeKickWall;
  if (match.frozenType == FrozenType::CenterDirectFreeKick)
    return match.defenseTeam->centerDirectFreeKickWall;
  return {};
}

}  // namespace

void onGetBall(Match& match, Athlete& athlete) {
  if (athlete.team->isDefendRole()) switchRole(match);
}

void switchRole(Match& match) {
  clearTeamManualOperate(match.playerTeam);
  clearTeamManualOperate(match.opponentTeam);
  std::swap(match.playerTeam.role, match.opponentTeam.role);
  std::swap(match.attackTeam, match.defenseTeam);
  // The defending team's skills must draw their random numbers first.
  changeState(*match.defenseTeam, TeamState::Defend);
  changeState(*match.attackTeam, TeamState::Attack);
}

void unfreeze(Match& match, std::span<Athlete* const> activeAttackers,
              std::span<Athlete* const> activeDefenders) {
  for (Athlete* athlete : match.attackTeam->athletes) {
    if (!contains(activeAttackers, athlete)) stopAnimation(*athlete);
  }
  const auto wall = wallOf(match);
  for (Athlete* athlete : match.defenseTeam->athletes) {
    if (contains(activeDefenders, athlete)) continue;
    stopAnimation(*athlete);
    if (!contains(wall, athlete)) continue;
    if (const Clip* jump = selectAnimation(*athlete, clipsWithTag(Tag::Wall))) {
      pushAnimation(*athlete, *jump, false, athlete->bodyDirection, true);
    }
  }
  match.isFrozen = false;
  match.frozenType = FrozenType::Init;
}

bool canStealAgain(const Match& match) { return match.stealCoolDownTime <= 0; }

void judgeAfterShootMissSkills(Match& match) {
  if (!match.shootAthleteForAfterShootSkills) return;
  judgeSoulFluctuationOnShootMiss(*match.shootAthleteForAfterShootSkills);
  match.shootAthleteForAfterShootSkills = nullptr;
}

Athlete* selectIndirectFreeKickTaker(Match& match) {
  const Team& team = *match.attackTeam;
  Vec2& spot = match.indirectFreeKickPosition;
  // The goalkeeper takes kicks from his own penalty area, near its middle.
  if (field::isInPenaltyArea(spot, -team.sign)) {
    spot.x = num::clamp(spot.x, -5, 5);
    return &team.goalkeeper();
  }
  Best<Athlete*> back, midfielder, anyone;
  for (Athlete* athlete : team.athletes) {
    const double nearness = -sqrdist(athlete->position, spot);
    if (athlete->isBack()) back.offer(athlete, nearness);
    if (athlete->isMidfield()) midfielder.offer(athlete, nearness);
    anyone.offer(athlete, nearness);
  }
  return back.chosen ? *back.chosen : midfielder.chosen ? *midfielder.chosen : *anyone.chosen;
}

}  // namespace emulator
