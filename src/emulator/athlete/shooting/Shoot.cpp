#include "emulator/athlete/shooting/Shoot.h"

#include <algorithm>

#include "emulator/athlete/Core.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/athlete/shooting/Save.h"
#include "emulator/match/BallPlay.h"
#include "emulator/match/MatchLog.h"
#include "emulator/match/MatchRules.h"
#include "emulator/skills/Buffs.h"
#include "emulator/skills/SkillTriggers.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

constexpr double normalShootReach = 20;
constexpr double shootScore = 0.5;
constexpr double forcedShootFactor = 10000;

Vec2 drawTarget(Athlete& athlete) {
  return {(1 - 2 * rng(athlete).real()) * field::halfGoalWidth, enemyGoal(athlete).y};
}

ShootAction getNewShootAction(const Athlete& athlete, Vec2 target) {
  return {.targetPosition = target, .shootAbility = getAbilities(athlete).shoot};
}

}  // namespace

bool isShotFromSetPiece(const Match& match) {
  return match.frozenType == FrozenType::CenterDirectFreeKick || match.frozenType == FrozenType::PenaltyKick;
}

const QueuedClip& kickClip(const Athlete& shooter) {
  return shooter.clips.queue.empty() ? shooter.clips.current : shooter.clips.queue.front();
}

// ---- Selection ----

bool isInNormalShootArea(const Athlete& athlete) {
  const Vec2 fromGoal = athlete.position - enemyGoal(athlete);
  if (num::gt(sqrmagnitude(fromGoal), normalShootReach * normalShootReach)) return false;
  return num::lt(std::abs(athlete.position.x), field::halfGoalWidth) ||
         num::le(angle(fromGoal, athlete.team->targetGoal().normal), getAbilities(athlete).shootAngleLimit);
}

void calculateShoot(Athlete& athlete) {
  auto& candidates = athlete.decision.candidateShootActions;
  candidates.clear();
  const bool isSideForwardsChance =
      athlete.isSideForward() && field::isInSideForwardForceShootArea(athlete.position, sign(athlete));
  if (!isSideForwardsChance && !isInNormalShootArea(athlete)) return;
  const bool isForced = isSideForwardsChance || field::isInForceShootArea(athlete.position, sign(athlete));
  candidates.push_back(
      {.key = getRandomShootAction(athlete), .weight = shootScore * (isForced ? forcedShootFactor : 1)});
}

ShootAction getRandomShootAction(Athlete& athlete) { return getNewShootAction(athlete, drawTarget(athlete)); }

void chooseShotFromAnyDistance(Athlete& athlete) {
  athlete.decision.chosenDPSAction = getRandomShootAction(athlete);
}

void manualShoot(Athlete& athlete) {
  calculateShoot(athlete);
  const auto& candidates = athlete.decision.candidateShootActions;
  athlete.decision.chosenDPSAction = {};
  if (!candidates.empty()) athlete.decision.chosenDPSAction = candidates.front().key;
  athlete.manual.skillId = athlete.manual.shootEnabledSkillId;
}

void selectShootAnimation(Athlete& athlete, Tag tag) {
  const auto* shot = athlete.decision.chosen<ShootAction>();
  if (!shot) return fault(athlete, "no shot to choose a clip for");
  const Clip* kick = selectAnimation(athlete, clipsWithTag(tag), [&](const Clip& clip) {
    return canSendBallToward(athlete, clip, shot->targetPosition);
  });
  note(athlete, "[%.*s] is selected", static_cast<int>(kick->name.size()), kick->name.data());
  pushAnimation(athlete, *kick, true);
}

// ---- The first frame ----

void judgeTigerShoot(Athlete& athlete) {
  if (rollForSkill(athlete, SkillId::TigerShoot)) addBuff(athlete, SkillId::TigerShoot, athlete);
}

void judgeImpactWave(Athlete& athlete) {
  auto* shot = athlete.decision.chosen<ShootAction>();
  if (rollForSkill(athlete, SkillId::ImpactWave) && shot) shot->isCandidateImpactWave = true;
}

namespace {

void makeDefenseAthletesBlock(Athlete& shooter) {
  auto& blockers = shooter.enemyTeam->blockAthletes;
  blockers.clear();
  if (isShotFromSetPiece(*shooter.match)) return;
  for (Athlete* enemy : findEnemyAthletesInCircle(shooter, shooter.position, maxBlockerDistance)) {
    if (enemy->isGoalkeeper() || !isInterruptible(*enemy)) continue;
    enemy->decision.shouldBlock = true;
    enemy->decision.blockEnemy = &shooter;
    stopAnimation(*enemy);
    blockers.push_back(enemy);
  }
}

}  // namespace

void preShoot(Athlete& athlete) {
  note(athlete, "PreShoot");
  const auto* shot = athlete.decision.chosen<ShootAction>();
  if (!shot) return fault(athlete, "no shot to prepare");
  ShootAction event = getNewShootAction(athlete, shot->targetPosition);
  event.isBeingPrepared = true;
  athlete.outputs.publish(event);
  stopEnemyGkAnimation(athlete);
  makeDefenseAthletesBlock(athlete);
  athlete.match->ignoresBallOutOfField = true;
}

// ---- The release ----

void shootPause(Athlete& athlete) {
  note(athlete, "ShootPause");
  athlete.outputs.publish(output::ShootPause{});
  setOwner(ball(athlete), athlete);
}

namespace {

SkillId skillBehind(const Decision& decision) {
  if (decision.catchType == CatchType::VolleyShoot) return SkillId::VolleyShoot;
  if (decision.catchType == CatchType::PowerfulHeader) return SkillId::PowerfulHeader;
  if (decision.isCalmShoot) return SkillId::CalmShoot;
  return decision.isHeavyGunner ? SkillId::HeavyGunner : SkillId::None;
}

void recordShootOutKick(Team& team, bool isGoal) {
  auto& results = team.penaltyShootOutResultsQueue;
  const std::size_t kick =
      std::min<std::size_t>(static_cast<std::size_t>(team.shootOutAttempts), results.size());
  if (kick > 0) results[kick - 1] = isGoal ? PenaltyShootOutKickState::Goal : PenaltyShootOutKickState::Miss;
}

void countShot(Team& team, const ShootAction& shot) {
  if (team.match->isInPenaltyShootOut) return recordShootOutKick(team, shot.isGoal);
  ++team.stats.shootTimes;
  if (shot.isGoal || shot.isSaved) ++team.stats.shootOnGoalTimes;
}

Vec2 startOf(const QueuedClip& kick) {
  return kick.startPosition + vyrotate(kick.clip->firstTouchBallPosition, kick.startBodyDirection);
}

const ShootAndSaveTask& letSave(Athlete& shooter, ShootAction& shot, double startHeight) {
  Ball& matchBall = ball(shooter);
  shot.saver = &shooter.enemyTeam->goalkeeper();
  matchBall.nextTask = ShootAndSaveTask{.saver = shot.saver,
                                        .startPosition = shot.startPosition,
                                        .isGoal = shot.isGoal,
                                        .isSaved = shot.isSaved,
                                        .isBounced = shot.isBounced,
                                        .shootResult = shot.shootResult};
  stopAnimation(*shot.saver, true);
  selectSaveAnimation(*shot.saver, shot, startHeight);
  const auto& outcome = *matchBall.taskAs<ShootAndSaveTask>();
  shot.savePosition = outcome.savePosition;
  shot.saveTime = outcome.saveTime;
  shot.flyDuration = outcome.outputFlyDuration;
  shot.controlPosition = outcome.controlPosition;
  shot.targetPositionHeight = outcome.targetPositionHeight;
  return outcome;
}

void sendBall(Ball& ball, const ShootAction& shot, const ShootAndSaveTask& outcome) {
  const Vec2 target = shot.isSaved ? outcome.savePosition : shot.targetPosition;
  const double duration = shot.isSaved ? seconds(outcome.flyDuration) : outcome.outputFlyDuration;
  const double distance = std::max(dist(outcome.startPosition, target), 0.01);
  flyTo(ball, now(*ball.owner), outcome.startPosition, 0, target, distance / duration, PassType::Ground,
        Objective::Shoot);
}

void endSetPiece(Athlete& shooter) {
  Athlete* const attackers[] = {&shooter};
  Athlete* const defenders[] = {&shooter.enemyTeam->goalkeeper()};
  unfreeze(*shooter.match, attackers, defenders);
}

}  // namespace

void shoot(Athlete& athlete) {
  note(athlete, "Shoot");
  Match& match = *athlete.match;
  Decision& decision = athlete.decision;
  match.ignoresBallOutOfField = false;
  auto* chosen = decision.chosen<ShootAction>();
  if (!chosen) return fault(athlete, "no shot to release");
  ShootAction& shot = *chosen;
  const Clip& kick = *kickClip(athlete).clip;

  match.shootAthleteForAfterShootSkills = &athlete;
  match.shootAthletePosition = athlete.position;
  match.isGoal = shot.isGoal;
  if (isFirstTimeShot(decision.catchType)) setOwner(match.ball, athlete);
  shot.isBeingPrepared = false;
  shot.skill = skillBehind(decision);
  decision.isCalmShoot = decision.isHeavyGunner = false;
  decision.catchType = CatchType::None;
  athlete.team->continuousCatchPassCount = 0;
  countShot(*athlete.team, shot);
  if (!match.isFrozen) shot.startPosition = startOf(kickClip(athlete));

  const ShootAndSaveTask& outcome = letSave(athlete, shot, kick.lastTouchBallHeight);
  sendBall(match.ball, shot, outcome);

  if (match.isFrozen) {
    shot.reason = match.frozenType;
    endSetPiece(athlete);
  }
  decision.lastShotSetPiece = shot.reason;
  decision.lastShotSkill = shot.skill;
  decision.lastShotWasHeader = shot.shootAnimationType == ShootAnimationType::header;
  athlete.outputs.publish(shot);
}

}  // namespace emulator
