#include "emulator/behaviorTree/leaves/Defend.h"

#include <algorithm>

#include "emulator/athlete/duels/BallWinning.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/athlete/moving/Stands.h"
#include "emulator/athlete/shooting/Save.h"
#include "emulator/behaviorTree/leaves/WithBall.h"
#include "emulator/match/BallPlay.h"
#include "emulator/skills/Buffs.h"
#include "emulator/state/Match.h"
#include "emulator/team/TeamSkills.h"

namespace emulator {
namespace {

SkillId skillOf(InterceptType type) {
  switch (type) {
    case InterceptType::AccurateAnticipation: return SkillId::AccurateAnticipation;
    case InterceptType::FlakTower: return SkillId::FlakTower;
    case InterceptType::AirDominator: return SkillId::AirDominator;
    case InterceptType::Poacher: return SkillId::Poacher;
    default: return SkillId::None;
  }
}

void castOnce(Athlete& athlete, bool& isDue, SkillId skill) {
  if (isDue) castSkill(athlete, skill);
  isDue = false;
}

}  // namespace

// ---- Interception ----

Result interceptMoveToTask(Athlete& athlete, bool isRunning) {
  const auto* pass = ball(athlete).taskAs<PassAndInterceptTask>();
  if (!pass) return Result::Fail;
  if (!isRunning) clearClipQueue(athlete);
  const Time remainingTime = std::max(pass->interceptorArriveTime - now(athlete), 1);
  catchMoveTo(athlete, pass->interceptPosition, pass->interceptPosition,
              dist(athlete.position, pass->interceptPosition) / seconds(remainingTime), MovePriority::speed);
  if (nextTime(athlete) < pass->interceptorArriveTime) return Result::Running;
  clearClipQueue(athlete);
  return Result::Success;
}

void interceptTask(Athlete& athlete) {
  const SkillId skill = skillOf(athlete.decision.interceptType);
  if (skill != SkillId::None) castSkill(athlete, skill);
  castOnce(athlete, athlete.decision.isRationalIntercept, SkillId::RationalIntercept);
  intercept(athlete);
}

// ---- Save ----

Result saveMoveToTask(Athlete& athlete, bool) { return waitForAnimationEnd(athlete); }

Result saveTask(Athlete& athlete, bool isRunning) {
  const auto* shot = ball(athlete).taskAs<ShootAndSaveTask>();
  if (!shot) return waitForAnimationEnd(athlete);
  if (!isRunning) startSave(athlete);
  const Time touchTime = shot->saveTime;
  if (now(athlete) == touchTime) save(athlete);
  // The clip may carry him behind his goal line.
  if (!field::isInside(athlete.position)) athlete.position.y = ownGoal(athlete).y;
  if (now(athlete) < touchTime || waitForAnimationEnd(athlete) == Result::Running) return Result::Running;

  ball(athlete).nextTask = {};
  if (athlete.graspBall && athlete.match->isInPenaltyShootOut) {
    athlete.match->willJudgePenaltyShootOutKickAfterGrasp = true;
  }
  return Result::Success;
}

// ---- Tackles ----

Result stealTask(Athlete& athlete, bool isRunning) {
  if (!isRunning) {
    castOnce(athlete, athlete.decision.isPoacherSteal, SkillId::Poacher);
    castOnce(athlete, athlete.decision.isRationalSteal, SkillId::RationalSteal);
    startSteal(athlete);
  }
  const auto* task = ball(athlete).taskAs<StealTask>();
  if (task && task->stealer == &athlete && now(athlete) == task->stealTime &&
      !athlete.match->ballOutOfField) {
    steal(athlete);
    setOwner(ball(athlete), athlete);
    ball(athlete).nextTask = {};
  }
  return waitForAnimationEnd(athlete);
}

Result foulTask(Athlete& athlete, bool isRunning) {
  if (!isRunning) startFoul(athlete);
  Match& match = *athlete.match;
  const auto* task = match.ball.taskAs<FoulTask>();
  const bool canFoul = task && task->fouler == &athlete && !match.ballOutOfField;
  if (canFoul && now(athlete) == task->foulTime) foul(athlete);

  const Result result = waitForAnimationEnd(athlete);
  if (canFoul && result == Result::Success) {
    match.isFoulFrame = true;
    clearTeamManualOperate(*athlete.enemyTeam);
  }
  return result;
}

// ---- Tasks that others give a defender ----

Result blockTask(Athlete& athlete, bool) {
  Decision& decision = athlete.decision;
  if (decision.shouldBlock) {
    predictMoveDefendOfBlock(athlete);
    decision.shouldBlock = false;
    decision.blockEnemy = nullptr;
  }
  return waitForAnimationEnd(athlete);
}

Result breakThroughDefendTask(Athlete& athlete, bool) {
  auto& info = athlete.decision.breakThroughDefendInfo;
  if (!info) return Result::Fail;
  const Time reactsAt = info->startTime + info->delay;
  if (now(athlete) == info->startTime && info->delay > 0) {
    breakThroughDefendStay(athlete, info->targetAthlete->position - athlete.position, info->delay);
  }
  if (now(athlete) < reactsAt) return Result::Running;
  if (now(athlete) == reactsAt) {
    breakThroughDefend(athlete);
    return Result::Running;
  }
  const Result result = waitForAnimationEnd(athlete);
  if (result == Result::Success) info.reset();
  return result;
}

}  // namespace emulator
