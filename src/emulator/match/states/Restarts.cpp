// Places both teams for indirect free kicks, goal kicks and throw-ins.
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/athlete/passing/ThrowInTarget.h"
#include "emulator/match/MatchRules.h"
#include "emulator/match/states/MatchStates.h"
#include "emulator/match/states/Placing.h"
#include "emulator/skills/Buffs.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

constexpr double minDefenderDistance = 2;  // m, at a throw-in
constexpr double longThrowDistance = 10;   // m

// ---- Free kicks without a wall, and goal kicks ----

void placeForGoalKick(Match& match, Vec2 facedPoint) {
  const int defendedEnd = match.attackTeam->sign;
  forEachAthlete(match, [&](Athlete& athlete) {
    place(athlete, rolePlacementOf(athlete).goalKick * defendedEnd, facedPoint);
  });
}

// ---- Throw-in ----

void keepDistance(Athlete& defender, Vec2 outPoint) {
  const double sqrDistance = sqrdist(defender.position, outPoint);
  if (num::eq(sqrDistance, 0) || !field::isInside(defender.position)) {
    defender.position = outPoint - Vec2{minDefenderDistance * num::sign(outPoint.x), 0};
  } else if (num::lt(sqrDistance, minDefenderDistance * minDefenderDistance)) {
    defender.position = outPoint - norm(outPoint - defender.position) * minDefenderDistance;
  }
  face(defender, outPoint);
}

Athlete& getThrowInAthlete(Match& match, Vec2 outPoint) {
  Team& team = *match.attackTeam;
  FixedVec<Athlete*, teamSize> popeyes;
  for (Athlete* athlete : team.athletes)
    if (!athlete->isGoalkeeper() && getCooldownSkill(*athlete, SkillId::Popeye)) popeyes.push_back(athlete);
  if (const auto popeye = selector::randomSelect(popeyes, match.rng)) return **popeye;

  Athlete& left = *team.leftSideThrowInPlayer;
  const double leftX = rolePlacementOf(left).kickOff.x * team.sign;
  return num::gt(leftX * outPoint.x, 0) ? left : *team.rightSideThrowInPlayer;
}

void placeThrower(Athlete& thrower, Vec2 outPoint, Vec2 target) {
  const bool isLong = !isCloserThan(outPoint, target, longThrowDistance);
  const Clip& clip = *selectAnimation(thrower, clipsWithTag(isLong ? Tag::ThrowInLong : Tag::ThrowInShort));
  thrower.bodyDirection = norm(target - outPoint);
  thrower.position = outPoint - vyrotate(clip.lastTouchBallPosition, thrower.bodyDirection);
  giveBallToTaker(thrower, UpComingAction::ThrowIn);
  pushAnimation(thrower, clip, true, thrower.bodyDirection);
}

}  // namespace

void startIndirectFreeKick(Match& match) {
  // The taker may have been substituted since the offside.
  if (!match.indirectFreeKickTaker->isOnPitch())
    match.indirectFreeKickTaker = selectIndirectFreeKickTaker(match);

  Athlete& taker = *match.indirectFreeKickTaker;
  placeForGoalKick(match, match.indirectFreeKickPosition);
  taker.position = match.indirectFreeKickPosition;
  taker.bodyDirection = taker.team->forward();
  giveBallToTaker(taker, UpComingAction::IndirectFreeKick);
  updateTeamsAndBall(match);
}

void startGoalKick(Match& match) {
  Athlete& goalkeeper = match.attackTeam->goalkeeper();
  const Vec2 spot = rolePlacementOf(goalkeeper).goalKick;
  placeForGoalKick(match, spot * match.attackTeam->sign);
  goalkeeper.bodyDirection = goalkeeper.team->forward();
  giveBallToTaker(goalkeeper, UpComingAction::GoalKick);
  updateTeamsAndBall(match);
  judgeAfterShootMissSkills(match);
}

void startThrowIn(Match& match) {
  const Vec2 outPoint = match.ball.outOfFieldPoint;
  for (Athlete* athlete : match.attackTeam->athletes) face(*athlete, outPoint);
  for (Athlete* athlete : match.defenseTeam->athletes) keepDistance(*athlete, outPoint);

  Athlete& thrower = getThrowInAthlete(match, outPoint);
  match.throwInTarget = getThrowInTarget(thrower);
  placeThrower(thrower, outPoint, match.throwInTarget->targetPosition);
  updateTeamsAndBall(match);
}

}  // namespace emulator
