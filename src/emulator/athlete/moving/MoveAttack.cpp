#include "emulator/athlete/moving/MoveAttack.h"

#include "emulator/athlete/Core.h"
#include "emulator/athlete/moving/BasicMove.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/athlete/moving/Stands.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

constexpr double metresPerForce = 10;
constexpr double maxBallDistance = 40;  // m
constexpr double maxAdvance = 10;       // m ahead of the formation position
constexpr double counterRunAhead = 12;
constexpr double laneWidth = 3;
constexpr double insideMargin = 1, onsideMargin = 1;
constexpr Time runCoolDown = 5_s;

// ---- Forces: away from defenders, towards the goal or a nearby point ----

Vec2 getDefenseForce(const Athlete& athlete) {
  Vec2 force;
  for (const Athlete* enemy : athlete.enemyTeam->athletes) {
    const Vec2 fromEnemy = athlete.position - enemy->position;
    force += norm(fromEnemy) / std::max(1.0, sqrmagnitude(fromEnemy));
  }
  return force;
}

Vec2 pull(const Athlete& athlete, Vec2 target, double fullForceSqrDistance) {
  const Vec2 toTarget = target - athlete.position;
  return norm(toTarget) * std::min(1.0, sqrmagnitude(toTarget) / fullForceSqrDistance);
}

Vec2 pointOf(const Athlete& athlete, Vec2 force) { return athlete.position + force * metresPerForce; }

Vec2 runningForwardPoint(const Athlete& athlete) {
  Vec2 goal = enemyGoal(athlete);
  if (athlete.isSideAthlete) goal.x = athlete.area.center.x;
  return pointOf(athlete, getDefenseForce(athlete) + pull(athlete, goal, 100));
}

Vec2 offTheBallPoint(const Athlete& athlete, Vec2 target) {
  return pointOf(athlete, getDefenseForce(athlete) + pull(athlete, target, 10));
}

// ---- Runners ----

const OffTheBallTarget* offTheBallTarget(const Athlete& athlete) {
  const Team& team = *athlete.team;
  for (const OffTheBallTarget* target : {&team.leftTarget, &team.centerTarget, &team.rightTarget}) {
    if (target->bestAthlete == &athlete) return target;
  }
  return nullptr;
}

bool isRunningForwardAthlete(const Athlete& athlete) {
  const Team& team = *athlete.team;
  return &athlete == team.leftRunnerNearBall || &athlete == team.centerRunnerNearBall ||
         &athlete == team.rightRunnerNearBall;
}

bool isNearBall(const Athlete& athlete) {
  return isWithin(athlete.position, ball(athlete).position, maxBallDistance);
}

bool isNotFarBeyondSpot(const Athlete& athlete) {
  return num::gt(sign(athlete) * athlete.position.y, sign(athlete) * athlete.area.center.y - maxAdvance);
}

bool isContinueRunningForwardAfterPass(const Athlete& athlete) {
  const double maxDistance = athlete.isBack() ? 10 : 15;
  return athlete.moveStatus == MoveStatus::RunningForwardAfterPass && !isInOffSideArea(athlete) &&
         isNearBall(athlete) && isWithin(athlete.position, athlete.area.center, maxDistance);
}

bool isContinueCounterAttackRunningForward(const Athlete& athlete) {
  return athlete.moveStatus == MoveStatus::CounterRunningForward && !isInOffSideArea(athlete) &&
         num::lt(athlete.team->depth(athlete.position), field::penaltyAreaLine) &&
         isNotFarBeyondSpot(athlete);
}

bool continueRun(bool isRunning, bool canContinue, Time& coolDown) {
  if (isRunning && !canContinue) coolDown = runCoolDown;
  return isRunning && canContinue;
}

// ---- The decision ----

struct Destination {
  MoveStatus status = MoveStatus::AttackKeepFormation;
  Vec2 point{};
};

Destination chooseDestination(Athlete& athlete) {
  Team& team = *athlete.team;
  const Vec2 spot = athlete.area.center;
  if (isContinueCounterAttackRunningForward(athlete)) {
    return {MoveStatus::CounterRunningForward,
            {athlete.position.x, spot.y - counterRunAhead * sign(athlete)}};
  }
  const bool hasJustPassed = team.latestPassAthlete == &athlete;
  if (isContinueRunningForwardAfterPass(athlete) || (hasJustPassed && !athlete.isGoalkeeper())) {
    if (hasJustPassed) team.latestPassAthlete = nullptr;  // from now on, his `moveStatus` continues the run
    return {MoveStatus::RunningForwardAfterPass, runningForwardPoint(athlete)};
  }
  if (const auto* target = offTheBallTarget(athlete))
    return {MoveStatus::OffTheBall, offTheBallPoint(athlete, target->position)};
  if (isRunningForwardAthlete(athlete)) return {MoveStatus::RunningForward, runningForwardPoint(athlete)};
  return {MoveStatus::AttackKeepFormation, spot};
}

Vec2 keepOnside(const Athlete& athlete, const Destination& destination) {
  Vec2 point = destination.point;
  const bool keepsOnside = destination.status == MoveStatus::AttackKeepFormation ||
                           destination.status == MoveStatus::CounterRunningForward;
  if (keepsOnside && num::lt(getDistanceYToOffsideLine(athlete, point), onsideMargin))
    point.y = athlete.team->offsideLine + sign(athlete) * onsideMargin;
  return point;
}

bool isRun(MoveStatus status) {
  return status != MoveStatus::AttackKeepFormation && status != MoveStatus::None;
}

Vec2 keepLane(const Athlete& athlete, Vec2 point) {
  if (!isRun(athlete.moveStatus)) return point;
  for (const Athlete* teammate : athlete.team->athletes) {
    if (teammate == &athlete || !isRun(teammate->moveStatus) ||
        !isCloserThan(athlete.position, teammate->position, laneWidth))
      continue;
    const double aside = athlete.position.x - teammate->position.x;
    const bool isRight = aside == 0 ? athlete.number > teammate->number : aside > 0;
    point.x += isRight ? laneWidth : -laneWidth;
  }
  return point;
}

void moveGoalkeeper(Athlete& athlete, Vec2 point) {
  athlete.targetPosition = point;
  if (!field::isInNormalGkArea(athlete.position, -sign(athlete))) return startAttackingMove(athlete, point);
  const Ball& matchBall = ball(athlete);
  const Vec2 playPosition = matchBall.owner ? matchBall.position : matchBall.flight.targetPosition;
  startGoalkeeperMove(athlete, point, norm(playPosition - point));
}

void celebrate(Athlete& athlete) {
  if (athlete.match->isInPenaltyShootOut) return stayCelebrateAfterGoal(athlete);
  athlete.moveStatus = MoveStatus::AttackKeepFormation;
  startAttackingMove(athlete, Vec2{-field::halfWidth, -field::halfLength} * sign(athlete));
}

}  // namespace

void decideAttackingMove(Athlete& athlete) {
  const Match& match = *athlete.match;
  if (!canStartMove(athlete)) return;
  athlete.hasBall = false;
  if (match.isFrozen) {
    if (hasAnimationEnded(athlete, now(athlete))) frozenStay(athlete);
    return;
  }
  if (match.ballOutOfField && match.isGoal && field::isInEnemyArea(athlete.position, sign(athlete)))
    return celebrate(athlete);
  if (match.ballOutOfField || match.ball.shotEndsInParry()) return openingStandAfterBallOut(athlete);

  const Destination destination = chooseDestination(athlete);
  athlete.moveStatus = destination.status;
  const Vec2 point =
      field::forceInsideWithMargin(keepLane(athlete, keepOnside(athlete, destination)), insideMargin);
  if (athlete.isGoalkeeper()) return moveGoalkeeper(athlete, point);
  startAttackingMove(athlete, point);
}

// ---- For the team's selection of runners ----

bool continuesOffTheBallRun(Athlete& athlete) {
  return continueRun(athlete.moveStatus == MoveStatus::OffTheBall, !isInOffSideArea(athlete),
                     athlete.offTheBallCoolDown);
}

bool continuesRunningForward(Athlete& athlete) {
  return continueRun(athlete.moveStatus == MoveStatus::RunningForward,
                     !isInOffSideArea(athlete) && isNearBall(athlete) && isNotFarBeyondSpot(athlete),
                     athlete.runningForwardCoolDown);
}

bool isInCoolDownState(const Athlete& athlete, MoveStatus status) {
  if (status == MoveStatus::OffTheBall) return athlete.offTheBallCoolDown > 0;
  return status == MoveStatus::RunningForward && athlete.runningForwardCoolDown > 0;
}

namespace {

enum Order { RunForward = 1, KeepFormation = 2 };

bool hasSideGuardOrder(const Athlete& athlete, Order order) {
  const WingInstructions& instructions = athlete.team->tactics.sideGuardTactic;
  return (athlete.isLeftSideGuard() && instructions.left == order) ||
         (athlete.isRightSideGuard() && instructions.right == order);
}

bool hasSideMidFieldOrder(const Athlete& athlete, Order order) {
  const WingInstructions& instructions = athlete.team->tactics.sideMidFieldTactic;
  return (athlete.isLeftSideMidField() && instructions.left == order) ||
         (athlete.isRightSideMidField() && instructions.right == order);
}

}  // namespace

bool isSideGuardToldToRunForward(const Athlete& athlete) { return hasSideGuardOrder(athlete, RunForward); }
bool isSideGuardToldToKeepFormation(const Athlete& athlete) {
  return hasSideGuardOrder(athlete, KeepFormation);
}
bool isSideMidFieldToldToRunForward(const Athlete& athlete) {
  return hasSideMidFieldOrder(athlete, RunForward);
}
bool isSideMidFieldToldToKeepFormation(const Athlete& athlete) {
  return hasSideMidFieldOrder(athlete, KeepFormation);
}

}  // namespace emulator
