// Decides the result of a shot when the kick starts, and again if the user aims.
#include <algorithm>

#include "emulator/athlete/Core.h"
#include "emulator/athlete/duels/Duel.h"
#include "emulator/athlete/shooting/Shoot.h"
#include "emulator/match/BallPlay.h"
#include "emulator/match/MatchLog.h"
#include "emulator/skills/Buffs.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

// ---- The flight ----

constexpr double shotSpeed = 24, minHeaderSpeed = 18;  // m/s
// These are multiplied by the squared distance to the goal.
constexpr double shotSpeedGrowth = 0.01, headerSpeedLoss = 0.02;
constexpr Time shortestSavableFlight = 0.2_s;

// ---- The target ----

constexpr double shortestWideShot = 10;  // m
constexpr double minWideMargin = 0.5, maxWideMargin = 1.5;
constexpr double goalStrip = 1, goalkeeperReach = 2;  // m
constexpr double maxTouchBonus = 0.1, maxGoalProbability = 0.99;
constexpr double maxTouchSpeed = 200;
constexpr int maxPenaltyShootOutRounds = 33;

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
  double speed = 0;  // m/s, constant

  Time durationTo(Vec2 target) const {
    return predictFlyTo(releaseTime, start, 0, target, speed, PassType::Ground).duration;
  }
};

ShotFlight flightOf(const Athlete& shooter) {
  const QueuedClip& kick = kickClip(shooter);
  const double sqrDistance = sqrdist(shooter.position, enemyGoal(shooter));
  return {.releaseTime = kick.startTime + kick.clip->lastTouch,
          .start = isShotFromSetPiece(*shooter.match)
                       ? positionAtOffset(shooter, kick.clip->lastTouchBallPosition)
                       : shooter.position,
          .speed = isHeader(shooter.decision.catchType)
                       ? std::max(shotSpeed - headerSpeedLoss * sqrDistance, minHeaderSpeed)
                       : shotSpeed + shotSpeedGrowth * sqrDistance};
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

ShootAction planShot(const Athlete& shooter, const ShootAction& chosen, const Aim& aim,
                     const ShotFlight& flight) {
  ShootAction shot = chosen;
  shot.isBeingPrepared = false;
  shot.shootAbility = getAbilities(shooter).shoot;
  shot.startPosition = flight.start;
  shot.targetPositionHeight = aim.height;
  shot.controlPoint = aim.control;
  const double straightDuration = seconds(flight.durationTo(aim.target));
  sendTo(shot, aim.target, flight,
         isHeader(shooter.decision.catchType) ? straightDuration : aim.duration.value_or(straightDuration));
  shot.saver = &shooter.enemyTeam->goalkeeper();
  shot.shootAnimationType = animationTypeOf(shooter.decision.catchType);
  return shot;
}

void setResult(ShootAction& shot, ShootResult result) {
  shot.shootResult = result;
  shot.isGoal = result == ShootResult::Goal;
  shot.isShootWide = result == ShootResult::Miss;
  shot.isBounced = result == ShootResult::Bounced;
  shot.isSaved = shot.isBounced || result == ShootResult::Caught;
}

// The last round of a shoot-out must have a winner: the second kick scores only if the first one missed. If
// the opponent kicks first, he scores.
std::optional<ShootResult> forcedResult(const Match& match) {
  const Team &player = match.playerTeam, &opponent = match.opponentTeam;
  if (!match.isInPenaltyShootOut || opponent.shootOutAttempts != maxPenaltyShootOutRounds) return {};
  if (player.shootOutAttempts == maxPenaltyShootOutRounds && player.shootOutScore != opponent.shootOutScore)
    return ShootResult::Bounced;
  return ShootResult::Goal;
}

bool isOffTarget(const Aim& aim) { return aim.isHigh || !field::isInGoal(aim.target); }

Vec2 drawWideTarget(Athlete& shooter, Vec2 target) {
  const double x =
      rng(shooter).real(field::halfGoalWidth + minWideMargin, field::halfGoalWidth + maxWideMargin);
  return {num::lt(shooter.bodyDirection.x, 0) ? -x : x, target.y};
}

// Selects a point near one of the posts, out of the goalkeeper's reach.
double drawGoalX(Athlete& shooter) {
  constexpr double post = field::halfGoalWidth;
  const double goalkeeperX = shooter.enemyTeam->goalkeeper().position.x;
  const double leftEnd = std::max(std::min(goalkeeperX - goalkeeperReach, -post + goalStrip), -post);
  const double rightStart = std::min(std::max(goalkeeperX + goalkeeperReach, post - goalStrip), post);
  const double leftWidth = leftEnd + post, rightWidth = post - rightStart;
  const double drawn = rng(shooter).real() * (leftWidth + rightWidth);
  return num::le(drawn, leftWidth) ? -post + drawn : rightStart + drawn - leftWidth;
}

bool drawFailure(Athlete& shooter, const ShootAction& shot, const ShotFlight& flight) {
  return flight.durationTo(shot.targetPosition) >= shortestSavableFlight &&
         !selector::tossCoin(shot.goalProbability, rng(shooter));
}

void drawSave(Athlete& shooter, ShootAction& shot) {
  setResult(shot, selector::tossCoin(shot.bounceProbability, rng(shooter)) ? ShootResult::Bounced
                                                                           : ShootResult::Caught);
}

void assess(Athlete& shooter, ShootAction& shot, const ShotFlight& flight) {
  const ShotProbabilities chances = getCandidateShootIntercepts(shooter, shot);
  shot.goalProbability = chances.goal;
  shot.bounceProbability = chances.bounce;
  shot.saveRate = chances.save;

  if (drawFailure(shooter, shot, flight)) {
    const bool mayGoWide = !isWithin(shooter.position, enemyGoal(shooter), shortestWideShot);
    if (!mayGoWide || !selector::tossCoin(1 - shot.goalProbability, rng(shooter)))
      return drawSave(shooter, shot);
    const Vec2 target = drawWideTarget(shooter, shot.targetPosition);
    sendTo(shot, target, flight, seconds(flight.durationTo(target)));
    return setResult(shot, ShootResult::Miss);
  }
  setResult(shot, ShootResult::Goal);
  shot.targetPosition.x = drawGoalX(shooter);
}

void drawTouchBonus(Athlete& shooter, ShootAction& shot) {
  const double probability = shot.goalProbability;
  const double bonus = rng(shooter).real() * num::clamp(probability / 20 + 0.05, 0, maxTouchBonus);
  shot.goalProbability = std::max(probability, std::min(probability + bonus, maxGoalProbability));
}

// Returns false if the result is still open.
bool applyFixedResult(const Match& match, const Aim& aim, ShootAction& shot) {
  if (const auto forced = forcedResult(match)) {
    setResult(shot, *forced);
    return true;
  }
  if (!isOffTarget(aim)) return false;
  setResult(shot, ShootResult::Miss);
  shot.goalProbability = 0;
  return true;
}

}  // namespace

void decideShotResult(Athlete& athlete) {
  const auto* chosen = athlete.decision.chosen<ShootAction>();
  if (!chosen) return fault(athlete, "no shot to assess");
  const Aim aim{.target = chosen->targetPosition};
  const ShotFlight flight = flightOf(athlete);
  ShootAction shot = planShot(athlete, *chosen, aim, flight);
  shot.isBeingPrepared = true;
  if (!applyFixedResult(*athlete.match, aim, shot)) assess(athlete, shot, flight);
  athlete.decision.chosenDPSAction = shot;
  athlete.outputs.action = shot;
}

void touchShoot(Athlete& athlete, const AimedShot& aimedShot) {
  const auto* chosen = athlete.decision.chosen<ShootAction>();
  if (!chosen) return fault(athlete, "no shot to take by touch");
  const ShotFlight flight = flightOf(athlete);
  const double duration = std::max(aimedShot.duration, dist(flight.start, aimedShot.target) / maxTouchSpeed);
  const Aim aim{.target = aimedShot.target,
                .height = aimedShot.targetHeight,
                .control = aimedShot.control,
                .duration = seconds(std::max(1, frames(duration))),
                .isHigh = aimedShot.isHigh};
  ShootAction shot = planShot(athlete, *chosen, aim, flight);
  drawTouchBonus(athlete, shot);
  if (!applyFixedResult(*athlete.match, aim, shot)) {
    if (drawFailure(athlete, shot, flight)) {
      drawSave(athlete, shot);
    } else {
      setResult(shot, ShootResult::Goal);
    }
  }
  athlete.decision.chosenDPSAction = shot;
}

}  // namespace emulator
