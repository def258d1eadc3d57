#include "emulator/behaviorTree/leaves/WithBall.h"

#include "emulator/athlete/ManualPlay.h"
#include "emulator/athlete/dribbling/Dribble.h"
#include "emulator/athlete/duels/Intercept.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/athlete/passing/PassChoice.h"
#include "emulator/athlete/passing/PassPlay.h"
#include "emulator/athlete/shooting/Shoot.h"
#include "emulator/match/MatchClock.h"
#include "emulator/match/MatchRules.h"
#include "emulator/skills/Buffs.h"
#include "emulator/skills/SkillTable.h"
#include "emulator/skills/SkillTriggers.h"
#include "emulator/state/Match.h"
#include "emulator/team/TeamSkills.h"

namespace emulator {
namespace {

constexpr double gamesmanshipReach = 3;  // m

std::optional<Time> tackleTime(const Athlete& athlete) {
  const Decision& decision = athlete.decision;
  const auto* steal = ball(athlete).taskAs<StealTask>();
  const auto* foul = ball(athlete).taskAs<FoulTask>();
  if (decision.stealAthlete && steal) return steal->stealTime;
  if (decision.foulAthlete && foul) return foul->foulTime;
  return {};
}

void endSetPiece(Athlete& athlete) {
  Match& match = *athlete.match;
  if (!match.isFrozen || match.frozenType == FrozenType::KickOff) return;
  const PassTask* pass = match.ball.currentPass();
  const auto* interception = match.ball.taskAs<PassAndInterceptTask>();
  Athlete* const passerAndReceiver[] = {&athlete, pass ? pass->receiver : nullptr};
  Athlete* const interceptors[] = {interception ? interception->interceptor : nullptr};
  if (athlete.team->isAttackRole()) {
    unfreeze(match, passerAndReceiver, interceptors);
  } else {
    unfreeze(match, interceptors, passerAndReceiver);
  }
}

// ---- Skills that fire at the moment of the shot ----

void castImpactWave(Athlete& shooter, Athlete& goalkeeper) {
  const Skill* skill = getSkill(shooter, SkillId::ImpactWave);
  if (!skill) return;
  castSkill(shooter, skill->id, addRatio(*skill));
  addBuff(goalkeeper, skill->id, shooter);
  for (Athlete* blocker : shooter.enemyTeam->blockAthletes) {
    addBuff(*blocker, skill->id, shooter, BuffKind::blockBuff);
  }
}

void castSkillsOfShot(Athlete& shooter, const ShootAction& shot) {
  Athlete& goalkeeper = shooter.enemyTeam->goalkeeper();
  if (shot.isCandidateImpactWave) castImpactWave(shooter, goalkeeper);
  if (shot.isTigerShoot) castSkill(shooter, SkillId::TigerShoot);
  if (shot.isHandingEffect &&
      (shot.shootResult == ShootResult::Caught || hasBuff(goalkeeper, SkillId::ImpactWave))) {
    castSkill(goalkeeper, SkillId::Handing);
    removeBuffs(goalkeeper, SkillId::ImpactWave);
  }
  if (shot.isGodReactionEffect) castSkill(goalkeeper, SkillId::GodReaction, shot.saveRate);
  if (shot.isZeroErrorEffect) castSkill(goalkeeper, SkillId::ZeroError, shot.saveRate);
  if (shot.isLegendaryGoalkeeperEffect) castSkill(goalkeeper, SkillId::LegendaryGoalkeeper, shot.saveRate);
}

}  // namespace

Result waitForAnimationEnd(const Athlete& athlete) {
  return hasAnimationEnded(athlete, nextTime(athlete)) ? Result::Success : Result::Running;
}

// ---- Dribble ----

void gamesmanshipJudgeTask(Athlete& athlete) {
  for (Athlete* enemy : athlete.enemyTeam->athletes) {
    const Skill* skill = rollForSkill(*enemy, SkillId::Gamesmanship);
    if (!skill || !isWithin(enemy->position, athlete.position, gamesmanshipReach)) continue;
    castSkill(*enemy, skill->id, addRatio(*skill));
    addBuff(athlete, skill->id, *enemy);
  }
}

void rationalStealTask(Athlete& athlete) {
  if (canBeTackled(athlete)) judgeEnemyRationalSteal(athlete);
}

void slidingTackleJudgeTask(Athlete& athlete) {
  if (canBeTackled(athlete)) judgeEnemySlidingTackle(athlete);
}

void stealAndFoulJudgeTask(Athlete& athlete) {
  if (canBeTackled(athlete)) judgeEnemyStealAndFoul(athlete);
}

Result dribbleTask(Athlete& athlete, bool) {
  if (const auto tackle = tackleTime(athlete)) {
    if (nextTime(athlete) < *tackle) return Result::Running;
    athlete.hasBall = false;
    clearManualOperate(athlete);
    return Result::Success;
  }
  const Result result = waitForAnimationEnd(athlete);
  const Manual& manual = athlete.manual;
  if (result == Result::Success && (manual.isDribblingAfterManualPass || manual.inManualOperating)) {
    clearManualOperate(athlete);
  }
  return result;
}

// ---- Pass ----

void selectPassAnimationTask(Athlete& athlete) {
  const PassAction* pass = athlete.decision.chosen<PassAction>();
  if (pass && isNormalCrossLow(athlete, pass->targetPosition)) {
    selectAndPushPassAnimationByTargetPosition(athlete, Tag::CrossPass, pass->targetPosition);
  } else {
    selectPassAnimation(athlete);
  }
}

void judgeInterceptTask(Athlete& athlete) { judgeIntercept(athlete); }

void updateOutputPassActionStatusTask(Athlete& athlete) {
  updateOutputPassActionStatus(athlete, {.skillName = athlete.decision.passSkillName});
  athlete.decision.passSkillName = SkillId::None;
}

void startHighPass(Athlete& athlete, SkillId skill) {
  startPass(athlete);
  judgeFlakTower(athlete);
  judgeAirDominator(athlete);
  judgeIntercept(athlete);
  updateOutputPassActionStatus(athlete, {.skillName = skill});
}

Result passAnimationTask(Athlete& athlete, bool) {
  if (athlete.clips.hasCurrentClip && isBallOut(athlete, now(athlete))) {
    passBall(athlete);
    endSetPiece(athlete);
  }
  const Result result = waitForAnimationEnd(athlete);
  if (result == Result::Success) updateCanBeEndedNow(*athlete.match);
  return result;
}

// ---- Shot ----

void calmShootJudgeTask(Athlete& athlete) {
  if (!rollForSkill(athlete, SkillId::CalmShoot)) return;
  athlete.decision.isCalmShoot = true;
  tryCastWithBuff(athlete, SkillId::CalmShoot);
}

void selectNormalShootAnimationTask(Athlete& athlete) { selectShootAnimation(athlete, Tag::NormalShoot); }

Result shootTask(Athlete& athlete, bool isRunning) {
  if (!isRunning) {
    judgeTigerShoot(athlete);
    judgeImpactWave(athlete);
    preShoot(athlete);
  }
  if (isBallOut(athlete, nextTime(athlete))) shootPause(athlete);
  if (isBallOut(athlete, now(athlete))) {
    if (const ShootAction* shot = athlete.decision.chosen<ShootAction>()) castSkillsOfShot(athlete, *shot);
    shoot(athlete);
    clearTeamManualOperate(*athlete.team);
  }
  return waitForAnimationEnd(athlete);
}

}  // namespace emulator
