#include "emulator/team/TeamRuns.h"

#include "emulator/athlete/Core.h"
#include "emulator/athlete/moving/MoveAttack.h"
#include "emulator/state/Match.h"
#include "emulator/team/TeamLines.h"

namespace emulator {

// ---- Behind the defence ----

namespace {

using Excluded = FixedVec<Athlete*, teamSize>;

void exclude(Excluded& list, Athlete* athlete) {
  if (athlete && !contains(list, athlete)) list.push_back(athlete);
}

constexpr double runBeforeGoal = 10;  // m before the opponent's goal line
constexpr double runAside = 9;        // m beside the middle of the pitch

Excluded unfitForOffTheBall(const Team& team) {
  Excluded excluded;
  exclude(excluded, &team.goalkeeper());
  for (Athlete* athlete : team.athletes) {
    if (athlete == team.match->ball.owner || isInOffSideArea(*athlete) ||
        isInCoolDownState(*athlete, MoveStatus::OffTheBall))
      exclude(excluded, athlete);
  }
  for (const OffTheBallTarget* target : {&team.centerTarget, &team.leftTarget, &team.rightTarget})
    exclude(excluded, target->bestAthlete);
  return excluded;
}

void chooseRunner(const Team& team, OffTheBallTarget& target, Vec2 position, const Excluded& excluded) {
  target = {position, selectNearestAthlete(team, position, excluded)};
}

double sqrRunLength(const OffTheBallTarget& target) {
  return sqrdist(target.bestAthlete->position, target.position);
}

void chooseSideRunner(Team& team, Excluded& excluded) {
  OffTheBallTarget &left = team.leftTarget, &right = team.rightTarget;
  const double y = team.centerTarget.position.y;
  exclude(excluded, team.centerTarget.bestAthlete);
  chooseRunner(team, left, {runAside * team.sign, y}, excluded);
  exclude(excluded, left.bestAthlete);
  chooseRunner(team, right, {-runAside * team.sign, y}, excluded);
  if (left.bestAthlete && right.bestAthlete)
    (num::lt(sqrRunLength(left), sqrRunLength(right)) ? right : left).bestAthlete = nullptr;
}

}  // namespace

void updateOffTheBallTargetsStatus(Team& team) {
  if (!field::isInOffTheBallArea(team.match->ball.position, team.sign)) {
    for (OffTheBallTarget* target : {&team.leftTarget, &team.centerTarget, &team.rightTarget})
      target->bestAthlete = nullptr;
    return;
  }
  Excluded excluded = unfitForOffTheBall(team);
  const auto isStillRunning = [](const OffTheBallTarget& target) {
    return target.bestAthlete && continuesOffTheBallRun(*target.bestAthlete);
  };
  const bool hasCenterRunner = isStillRunning(team.centerTarget),
             hasLeftRunner = isStillRunning(team.leftTarget),
             hasRightRunner = isStillRunning(team.rightTarget);
  if (!hasCenterRunner) {
    chooseRunner(team, team.centerTarget, {0, -team.sign * (field::halfLength - runBeforeGoal)}, excluded);
  }
  if (!hasLeftRunner && !hasRightRunner) chooseSideRunner(team, excluded);
}

// ---- Beside the ball ----

namespace {

constexpr double maxBallDistance = 25;         // m
constexpr double preferredRunnerFactor = 0.4;  // the athlete with the lowest score runs

bool mayRunForward(const Athlete& athlete) {
  return isWithin(athlete.position, ball(athlete).position, maxBallDistance) && !isInOffSideArea(athlete) &&
         !isInCoolDownState(athlete, MoveStatus::RunningForward) &&
         !isSideGuardToldToKeepFormation(athlete) && !isSideMidFieldToldToKeepFormation(athlete);
}

double runningForwardScore(const Athlete& athlete) {
  const bool isPreferred = isSideGuardToldToRunForward(athlete) || isSideMidFieldToldToRunForward(athlete);
  return std::abs(getDistanceToEnemyGoalLine(athlete)) * (isPreferred ? preferredRunnerFactor : 1);
}

}  // namespace

void updateRunningForwardAthletes(Team& team) {
  struct Lane {
    Athlete*& runner;
    const field::Region& area;
    bool isFree = true;
    Best<Athlete*> best{};
  };
  Lane lanes[] = {{team.leftRunnerNearBall, field::isInLeftRunningForwardArea},
                  {team.centerRunnerNearBall, field::isInCenterRunningForwardArea},
                  {team.rightRunnerNearBall, field::isInRightRunningForwardArea}};
  for (Lane& lane : lanes) lane.isFree = !lane.runner || !continuesRunningForward(*lane.runner);
  for (Athlete* athlete : team.athletes) {
    if (!mayRunForward(*athlete)) continue;
    for (Lane& lane : lanes) {
      if (!lane.isFree || !lane.area(athlete->position, team.sign)) continue;
      lane.best.offer(athlete, -runningForwardScore(*athlete));
      break;
    }
  }
  for (Lane& lane : lanes) {
    if (lane.isFree) lane.runner = lane.best.chosen.value_or(nullptr);
  }
}

}  // namespace emulator
