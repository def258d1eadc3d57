#include "emulator/athlete/Shoot.h"

#include <algorithm>

#include "emulator/Match.h"
#include "emulator/MatchLog.h"
#include "emulator/MatchRules.h"
#include "emulator/athlete/ClipChoice.h"
#include "emulator/athlete/Core.h"
#include "emulator/athlete/Duel.h"
#include "emulator/athlete/Save.h"
#include "emulator/skills/Buffs.h"
#include "emulator/skills/SkillTable.h"

namespace emulator {
namespace {

// ---- When to shoot ----

constexpr double normalShootReach = 20;  // m from the goal's centre
constexpr double shootScore = 0.5;
constexpr double forcedShootFactor = 10000;  // near the goal nothing else is considered

// ---- What others do about it ----

constexpr double blockReach = 3;  // m

// ---- The flight ----

constexpr double shotSpeed = 24, minHeaderSpeed = 18;             // m/s
constexpr double shotSpeedGrowth = 0.01, headerSpeedLoss = 0.02;  // for each square metre of distance
constexpr Time shortestSavableFlight = 0.2_s;

// ---- Its end ----

constexpr double shortestWideShot = 10;                     // m; from nearer he doesn't miss the goal
constexpr double minWideMargin = 0.5, maxWideMargin = 1.5;  // m beside the post
constexpr double goalStrip = 1,
                 goalkeeperReach = 2;  // m: a goal goes in near a post, away from the goalkeeper
constexpr double maxTouchBonus = 0.1, maxGoalProbability = 0.99;
constexpr int maxPenaltyShootOutRounds = 33;

bool isShotFromSpot(const Match& match) {
  return match.frozenType == FrozenType::CenterDirectFreeKick || match.frozenType == FrozenType::PenaltyKick;
}

// The kick that he plays or is about to play.
const ClipEntry& kickOf(const Athlete& shooter) {
  return shooter.clips.queue.empty() ? shooter.clips.current : shooter.clips.queue.front();
}

Vec2 drawTarget(Athlete& athlete) {
  return {(1 - 2 * rng(athlete).real()) * field::halfGoalWidth, enemyGoal(athlete).y};
}

}  // namespace

// ---- The choice ----

bool isInNormalShootArea(const Athlete& athlete) {
  const Vec2 fromGoal = athlete.position - enemyGoal(athlete);
  if (num::gt(sqrmagnitude(fromGoal), normalShootReach * normalShootReach)) return false;
  return num::lt(std::abs(athlete.position.x), field::halfGoalWidth) ||
         num::le(angle(fromGoal, athlete.team->attackedGoal().normal), getAbilities(athlete).shootAngleLimit);
}

void calculateShoot(Athlete& athlete) {
  auto& candidates = athlete.decision.candidateShootActions;
  candidates.clear();
  const bool isSideForwardsChance =
      athlete.isSideF() && field::isInSideFForceShootArea(athlete.position, sign(athlete));
  if (!isSideForwardsChance && !isInNormalShootArea(athlete)) return;
  const bool isForced = isSideForwardsChance || field::isInForceShootArea(athlete.position, sign(athlete));
  candidates.push_back(
      {.key = getRandomShootAction(athlete), .weight = shootScore * (isForced ? forcedShootFactor : 1)});
}

ShootAction getNewShootAction(const Athlete& athlete, Vec2 target) {
  return {.targetPosition = target, .shootAbility = getAbilities(athlete).shoot};
}

ShootAction getRandomShootAction(Athlete& athlete) { return getNewShootAction(athlete, drawTarget(athlete)); }

void calculateNoAreaConstraintShootAction(Athlete& athlete) {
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
  const Clip* kick = selectAnimation(athlete, taggedClips(tag), [&](const Clip& clip) {
    return canSendBallToward(athlete, clip, shot->targetPosition);
  });
  note(athlete, "[%.*s] is selected", static_cast<int>(kick->name.size()), kick->name.data());
  pushAnimation(athlete, *kick, true);
}

// ---- The first frame ----

void judgeTigerShoot(Athlete& athlete) {
  if (!getCooldownSkill(athlete, SkillId::TigerShoot)) return;
  if (rng(athlete).coin(probability(SkillId::TigerShoot))) addBuff(athlete, SkillId::TigerShoot, athlete);
}

void judgeImpactWave(Athlete& athlete) {
  if (!getCooldownSkill(athlete, SkillId::ImpactWave)) return;
  if (!rng(athlete).coin(probability(SkillId::ImpactWave))) return;
  if (auto* shot = athlete.decision.chosen<ShootAction>()) shot->isCandidateImpactWave = true;
}

namespace {

void makeDefenseAthletesBlock(Athlete& shooter) {
  auto& blockers = shooter.enemyTeam->blockAthletes;
  blockers.clear();
  if (isShotFromSpot(*shooter.match)) return;
  for (Athlete* enemy : findEnemyAthletesInCircle(shooter, shooter.position, blockReach)) {
    if (enemy->isGoalkeeper() || !canBeInterruptible(*enemy)) continue;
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
  ShootAction started = getNewShootAction(athlete, shot->targetPosition);
  started.isPreShoot = true;
  athlete.outputs.publish(started);
  stopEnemyGkAnimation(athlete);
  makeDefenseAthletesBlock(athlete);
  athlete.match->noNeedJudgeBallOutOfField = true;  // until the release
}

// ---- The outcome: decided when the shot begins, and anew when the user takes it by touch ----

namespace {

struct Aim {
  Vec2 target{};
  std::optional<double> height{};
  std::optional<Vec2> control{};
  std::optional<double> duration{};  // s
  bool isHigh = false;
};

struct ShotFlight {
  Time releaseTime = 0;
  Vec2 start{};
  double speed = 0;  // m/s, all the way

  Time durationTo(Vec2 target) const {
    return predictFlyTo(releaseTime, start, 0, target, speed, PassType::Ground).duration;
  }
};

ShotFlight flightOf(const Athlete& shooter) {
  const ClipEntry& kick = kickOf(shooter);
  const double squared = sqrdist(shooter.position, enemyGoal(shooter));
  return {.releaseTime = kick.startTime + kick.clip->lastTouch,
          .start = isShotFromSpot(*shooter.match) ? toPitch(shooter, kick.clip->lastTouchBallPosition)
                                                  : shooter.position,
          .speed = isHeader(shooter.decision.catchType)
                       ? std::max(shotSpeed - headerSpeedLoss * squared, minHeaderSpeed)
                       : shotSpeed + shotSpeedGrowth * squared};
}

void sendTo(ShootAction& shot, Vec2 target, const ShotFlight& flight, double duration) {
  shot.targetPosition = shot.savePosition = target;
  shot.flyDuration = duration;
  shot.saveTime = flight.releaseTime + frames(duration) - 1;
}

ShootAnimationType animationTypeOf(CatchType type) {
  if (isHeader(type)) return ShootAnimationType::header;
  if (isVolley(type)) return ShootAnimationType::volleyShoot;
  return type == CatchType::OffTheBall ? ShootAnimationType::offTheBallGround
                                       : ShootAnimationType::normalShoot;
}

// Keeps what was judged about the chosen shot before.
ShootAction planShot(const Athlete& shooter, const ShootAction& chosen, const Aim& aim,
                     const ShotFlight& flight) {
  ShootAction shot = chosen;
  shot.isPreShoot = false;
  shot.shootAbility = getAbilities(shooter).shoot;
  shot.startPosition = flight.start;
  shot.targetPositionHeight = aim.height;
  shot.controlPoint = aim.control;
  const double straight = seconds(flight.durationTo(aim.target));
  sendTo(shot, aim.target, flight,
         isHeader(shooter.decision.catchType) ? straight : aim.duration.value_or(straight));
  shot.saver = &shooter.enemyTeam->goalkeeper();
  shot.shootAnimationType = animationTypeOf(shooter.decision.catchType);
  return shot;
}

void setResult(ShootAction& shot, ShootResult result) {
  shot.shootResult = result;
  shot.isGoal = result == ShootResult::goal;
  shot.isShootWide = result == ShootResult::shootWide;
  shot.isBounced = result == ShootResult::saveBounce;
  shot.isSaved = shot.isBounced || result == ShootResult::Catch;
}

// A shoot-out that will not end is ended: the side that kicks last in the last round loses or wins by it.
std::optional<ShootResult> forcedResult(const Match& match) {
  const Team &player = match.playerTeam, &opponent = match.opponentTeam;
  if (!match.isInPenaltyShootOut || opponent.shootOutAttempts != maxPenaltyShootOutRounds) return {};
  if (player.shootOutAttempts == maxPenaltyShootOutRounds && player.shootOutScore != opponent.shootOutScore)
    return ShootResult::saveBounce;
  return ShootResult::goal;
}

bool isOffTarget(const Aim& aim) { return aim.isHigh || !field::isInGoal(aim.target); }

Vec2 drawWideTarget(Athlete& shooter, Vec2 target) {
  const double x =
      rng(shooter).real(field::halfGoalWidth + minWideMargin, field::halfGoalWidth + maxWideMargin);
  return {num::lt(shooter.bodyDirection.x, 0) ? -x : x, target.y};
}

// Near a post and out of the goalkeeper's reach; one of the two strips may be empty.
double drawGoalX(Athlete& shooter) {
  constexpr double post = field::halfGoalWidth;
  const double goalkeeper = shooter.enemyTeam->goalkeeper().position.x;
  const double leftEnd = std::max(std::min(goalkeeper - goalkeeperReach, -post + goalStrip), -post);
  const double rightStart = std::min(std::max(goalkeeper + goalkeeperReach, post - goalStrip), post);
  const double leftWidth = leftEnd + post, rightWidth = post - rightStart;
  const double drawn = rng(shooter).real() * (leftWidth + rightWidth);
  return num::le(drawn, leftWidth) ? -post + drawn : rightStart + drawn - leftWidth;
}

bool drawMiss(Athlete& shooter, const ShootAction& shot, const ShotFlight& flight) {
  return flight.durationTo(shot.targetPosition) >= shortestSavableFlight &&
         !rng(shooter).coin(shot.goalProbability);
}

void drawSave(Athlete& shooter, ShootAction& shot) {
  setResult(shot, rng(shooter).coin(shot.bounceProbability) ? ShootResult::saveBounce : ShootResult::Catch);
}

void assess(Athlete& shooter, ShootAction& shot, const ShotFlight& flight) {
  const ShootChances chances = getCandidateShootIntercepts(shooter, shot);
  shot.goalProbability = chances.goal;
  shot.bounceProbability = chances.bounce;
  shot.saveRate = chances.save;

  if (drawMiss(shooter, shot, flight)) {
    const bool mayGoWide =
        num::gt(sqrdist(shooter.position, enemyGoal(shooter)), shortestWideShot * shortestWideShot);
    if (!mayGoWide || !rng(shooter).coin(1 - shot.goalProbability)) return drawSave(shooter, shot);
    const Vec2 target = drawWideTarget(shooter, shot.targetPosition);
    sendTo(shot, target, flight, seconds(flight.durationTo(target)));
    return setResult(shot, ShootResult::shootWide);
  }
  setResult(shot, ShootResult::goal);
  shot.targetPosition.x = drawGoalX(shooter);
}

// The user's touch makes the shot a little better than the computer's.
void drawTouchBonus(Athlete& shooter, ShootAction& shot) {
  const double probability = shot.goalProbability;
  const double bonus = rng(shooter).real() * num::clamp(probability / 20 + 0.05, 0, maxTouchBonus);
  shot.goalProbability = std::max(probability, std::min(probability + bonus, maxGoalProbability));
}

// True when no chance is left to draw.
bool isSettled(const Match& match, const Aim& aim, ShootAction& shot) {
  if (const auto forced = forcedResult(match)) {
    setResult(shot, *forced);
    return true;
  }
  if (!isOffTarget(aim)) return false;
  setResult(shot, ShootResult::shootWide);
  shot.goalProbability = 0;
  return true;
}

}  // namespace

void assessShoot(Athlete& athlete) {
  const auto* chosen = athlete.decision.chosen<ShootAction>();
  if (!chosen) return fault(athlete, "no shot to assess");
  const Aim aim{.target = chosen->targetPosition};
  const ShotFlight flight = flightOf(athlete);
  ShootAction shot = planShot(athlete, *chosen, aim, flight);
  shot.isPreShoot = true;
  if (!isSettled(*athlete.match, aim, shot)) assess(athlete, shot, flight);
  athlete.decision.chosenDPSAction = shot;
  athlete.outputs.action = shot;
}

void touchShoot(Athlete& athlete, const TouchShot& touch) {
  const auto* assessed = athlete.decision.chosen<ShootAction>();
  if (!assessed) return fault(athlete, "no shot to take by touch");
  const Aim aim{.target = touch.target,
                .height = touch.targetHeight,
                .control = touch.control,
                .duration = seconds(std::max(1, frames(touch.duration))),
                .isHigh = touch.isHigh};
  const ShotFlight flight = flightOf(athlete);
  ShootAction shot = planShot(athlete, *assessed, aim, flight);
  drawTouchBonus(athlete, shot);
  if (!isSettled(*athlete.match, aim, shot)) {
    if (drawMiss(athlete, shot, flight)) {
      drawSave(athlete, shot);
    } else {
      setResult(shot, ShootResult::goal);
    }
  }
  athlete.decision.chosenDPSAction = shot;
}

// ---- The release ----

bool isPreShootEndFrame(const Athlete& athlete, Time time, Time offset) {
  if (athlete.clips.queue.empty()) return false;
  const ClipEntry& kick = athlete.clips.queue.front();
  return kick.clip->lastTouch - (time - kick.startTime) == offset;
}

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

void count(Team& team, const ShootAction& shot) {
  ++team.stats.shootTimes;
  if (shot.isGoal || shot.isSaved) ++team.stats.shootOnGoalTimes;
}

// To the goalkeeper's hands, where it arrives when he touches it, or past him.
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
  match.noNeedJudgeBallOutOfField = false;
  auto* chosen = decision.chosen<ShootAction>();
  if (!chosen) return fault(athlete, "no shot to release");
  ShootAction& shot = *chosen;
  const Clip& kick = *kickOf(athlete).clip;

  match.shootAthleteForAfterShootSkills = &athlete;
  match.shootAthletePosition = athlete.position;
  if (isFirstTimeShot(decision.catchType)) setOwner(match.ball, athlete);  // it was still flying to him

  shot.isPreShoot = false;
  shot.skill = skillBehind(decision);
  decision.isCalmShoot = decision.isHeavyGunner = false;
  decision.catchType = CatchType::None;
  match.isGoal = shot.isGoal;
  if (match.isInPenaltyShootOut) {
    recordShootOutKick(*athlete.team, shot.isGoal);
  } else {
    count(*athlete.team, shot);
  }
  if (!match.isFrozen) {
    const ClipEntry& entry = kickOf(athlete);
    shot.startPosition =
        entry.startPosition + vyrotate(kick.firstTouchBallPosition, entry.startBodyDirection);
  }

  shot.saver = &athlete.enemyTeam->goalkeeper();  // the user may have changed him since the assessment
  match.ball.nextTask = ShootAndSaveTask{.saver = shot.saver,
                                         .startPosition = shot.startPosition,
                                         .isGoal = shot.isGoal,
                                         .isSaved = shot.isSaved,
                                         .isBounced = shot.isBounced,
                                         .shootResult = shot.shootResult};
  stopAnimation(*shot.saver, true);
  selectSaveAnimation(*shot.saver, shot, kick.lastTouchBallHeight);
  const auto& outcome = *match.ball.taskAs<ShootAndSaveTask>();
  shot.savePosition = outcome.savePosition;
  shot.saveTime = outcome.saveTime;
  shot.flyDuration = outcome.outputFlyDuration;
  shot.controlPosition = outcome.controlPosition;
  shot.targetPositionHeight = outcome.targetPositionHeight;
  sendBall(match.ball, shot, outcome);
  athlete.team->continuousCatchPassCount = 0;

  if (match.isFrozen) {
    shot.reason = match.frozenType;
    endSetPiece(athlete);
  }
  decision.lastShotReason = shot.reason;
  decision.lastShotSkill = shot.skill;
  athlete.outputs.publish(shot);
}

}  // namespace emulator
