#include "emulator/athlete/Core.h"

#include <algorithm>

#include "emulator/behaviorTree/Tree.h"
#include "emulator/match/MatchClock.h"
#include "emulator/skills/Buffs.h"
#include "emulator/state/Match.h"
#include "emulator/team/Tactics.h"

namespace emulator {
namespace {

class Sector {
 public:
  Sector(Vec2 apex, Vec2 direction, double radius, double angle)
      : apex_(apex),
        direction_(direction),
        sqrRadius_(radius * radius),
        cosHalf_(angle >= 2 * num::pi ? -1 : trig::cos(angle / 2)),
        length_(magnitude(direction)) {}

  bool contains(Vec2 point) const {
    const Vec2 toPoint = point - apex_;
    const double sqrDistance = sqrmagnitude(toPoint);
    return num::le(sqrDistance, sqrRadius_) &&
           num::ge(dot(direction_, toPoint), cosHalf_ * length_ * std::sqrt(sqrDistance));
  }

 private:
  Vec2 apex_, direction_;
  double sqrRadius_, cosHalf_, length_;
};

template <class Test>
Neighbours athletesWhere(const Team& team, Test test) {
  Neighbours found;
  for (Athlete* athlete : team.athletes) {
    if (test(*athlete)) found.push_back(athlete);
  }
  return found;
}

}  // namespace

// ---- Updates ----

void update(Athlete& athlete) {
  if (!athlete.skill.buffs.empty() || athlete.skill.perpetualMotionStartedAt)
    updateBuffAndSkillRemainingTime(athlete);
  if (athlete.offTheBallCoolDown > 0) --athlete.offTheBallCoolDown;
  if (athlete.runningForwardCoolDown > 0) --athlete.runningForwardCoolDown;
  runBehavior(athlete);
}

void clearOutput(Athlete& athlete) {
  AthleteOutputs& outputs = athlete.outputs;
  if (outputs.hasAction()) outputs.action = {};
  outputs.skills.clear();
  outputs.interceptRate = outputs.stealRate = outputs.influenceRate = outputs.saveRate = {};
}

void goal(Athlete& scorer) {
  Match& match = *scorer.match;
  if (!match.isInPenaltyShootOut) ++scorer.score;

  GoalEvent event{.time = getDisplayTime(match),
                  .striker = &scorer,
                  .strikerPos = scorer.role,
                  .reason = scorer.decision.lastShotSetPiece,
                  .skill = scorer.decision.lastShotSkill,
                  .touch = scorer.decision.lastShotWasHeader ? "Head" : ""};
  Athlete* previousToucher = match.ball.preTouchAthlete;
  if (previousToucher && previousToucher != &scorer && previousToucher->team == scorer.team) {
    event.assister = previousToucher;
    event.assisterPos = previousToucher->role;
    match.attackAssister = previousToucher;
  }
  scorer.team->event.push_back(event);
  // This skill weakens opponents until a goal.
  for (Athlete* enemy : scorer.enemyTeam->athletes) removeBuffs(*enemy, SkillId::ImpactWave);
}

// ---- Places ----

double getDistanceYToOffsideLine(const Athlete& athlete, Vec2 point) {
  return sign(athlete) * (point.y - athlete.team->offsideLine);
}

bool isInOffSideArea(const Athlete& athlete) {
  return num::lt(getDistanceYToOffsideLine(athlete, athlete.position), 0);
}

double getDistanceToEnemyGoalLine(const Athlete& athlete) {
  return sign(athlete) * athlete.position.y + field::halfLength;
}

bool isInSector(Vec2 point, Vec2 apex, Vec2 direction, double radius, double angle) {
  return Sector(apex, direction, radius, angle).contains(point);
}

// ---- Neighbours ----

Neighbours findAthletesInCircle(const Athlete& athlete, Vec2 center, const Team& team, double radius) {
  return athletesWhere(team, [&](const Athlete& candidate) {
    return isWithin(candidate.position, center, radius) && &candidate != &athlete;
  });
}

Neighbours findEnemyAthletesInCircle(const Athlete& athlete, Vec2 center, double radius) {
  return findAthletesInCircle(athlete, center, *athlete.enemyTeam, radius);
}

bool hasEnemyAthleteInFront(const Athlete& athlete, Vec2 direction, double radius, double angle) {
  const Sector sector(athlete.position, direction, radius, angle);
  return std::ranges::any_of(athlete.enemyTeam->athletes,
                             [&](const Athlete* enemy) { return sector.contains(enemy->position); });
}

bool hasNonGkEnemyAthleteInFront(const Athlete& athlete, Vec2 direction, double radius, double angle) {
  const Sector sector(athlete.position, direction, radius, angle);
  return std::ranges::any_of(athlete.enemyTeam->athletes, [&](const Athlete* enemy) {
    return !enemy->isGoalkeeper() && sector.contains(enemy->position);
  });
}

Neighbours findEnemyAthletesInFront(const Athlete& athlete, Vec2 direction, double radius, double angle) {
  const Sector sector(athlete.position, direction, radius, angle);
  return athletesWhere(*athlete.enemyTeam,
                       [&](const Athlete& enemy) { return sector.contains(enemy.position); });
}

// ---- Counter attack ----

constexpr double counterAttackChance = 0.9;

void judgeCounterRunningForward(Athlete& winner) {
  const double rhythmFactor = tactics::counterAttackProb[winner.team->tactics.attackRhythm];
  const bool isTriggered = field::isInForceCounterAttackArea(winner.position, sign(winner)) ||
                           selector::tossCoin(counterAttackChance * rhythmFactor, rng(winner));
  if (!isTriggered) return;
  winner.decision.hasWonBallWithoutCounterAttack = false;
  for (Athlete* athlete : winner.team->athletes) {
    if (athlete != &winner && (athlete->isForward() || athlete->isMidfield()))
      athlete->moveStatus = MoveStatus::CounterRunningForward;
  }
}

}  // namespace emulator
