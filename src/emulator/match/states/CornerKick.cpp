// Places both teams for a corner kick.
#include "emulator/match/MatchRules.h"
#include "emulator/match/states/CrossPlaces.h"
#include "emulator/match/states/MatchStates.h"
#include "emulator/match/states/Placing.h"
#include "emulator/team/TeamRoster.h"

namespace emulator {
namespace {

constexpr Vec2 cornerInset{0.8, 0.5};

Vec2 getCornerKickPosition(Vec2 outPoint) {
  return {(num::lt(outPoint.x, 0) ? -1 : 1) * (field::halfWidth - cornerInset.x),
          num::sign(outPoint.y) * (field::halfLength - cornerInset.y)};
}

}  // namespace

void startCornerKick(Match& match) {
  const Vec2 corner = getCornerKickPosition(match.ball.outOfFieldPoint);
  Team& team = *match.attackTeam;
  Athlete& kicker = *team.cornerKickPlayer;
  match.candidateCornerKickTargets = placeAttackersForCross(match, kicker, SkillId::CornerKickMaster, corner);
  placeDefendersForCross(match, corner);
  setUpKick(kicker, randomKickClip(kicker, Tag::CornerPass), corner, getPenaltyKickPosition(team),
            UpComingAction::CornerKick);
  ++team.stats.cornerTimes;
  updateTeamsAndBall(match);
  judgeAfterShootMissSkills(match);
}

}  // namespace emulator
