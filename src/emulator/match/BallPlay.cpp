#include "emulator/match/BallPlay.h"

#include <algorithm>

#include "emulator/athlete/ManualPlay.h"
#include "emulator/match/MatchLog.h"
#include "emulator/match/MatchRules.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

constexpr double passGroundSpeed = 12.5, passHighSpeed = 18;  // m/s on arrival
constexpr double gravity = 10;

bool isPlacedBySetPiece(const Match& match) {
  switch (match.frozenType) {
    case FrozenType::CornerKick:
    case FrozenType::WingDirectFreeKick:
    case FrozenType::CenterDirectFreeKick:
    case FrozenType::PenaltyKick: return true;
    default: return false;
  }
}

void setLastTouch(Ball& ball, Athlete& athlete) {
  if (ball.lastTouchAthlete && ball.lastTouchAthlete != &athlete)
    ball.preTouchAthlete = ball.lastTouchAthlete;
  ball.lastTouchAthlete = &athlete;
}

}  // namespace

void setOwner(Ball& ball, Athlete& athlete, bool quiet) {
  if (ball.owner) {
    ball.owner->hasBall = false;
    clearManualOperate(*ball.owner);
  }
  athlete.hasBall = true;
  ball.owner = &athlete;
  ball.outputOwner = &athlete;
  ball.isFree = false;
  ball.position = athlete.position;
  setLastTouch(ball, athlete);
  if (!quiet) onGetBall(*ball.match, athlete);
}

void flyTo(Ball& ball, Time startTime, Vec2 startPosition, double deceleration, Vec2 target,
           double targetSpeed, PassType type, Objective objective) {
  if (!ball.owner) return fault(*ball.match, "the ball can't be played: nobody has it");
  ball.flight = predictFlyTo(startTime, startPosition, deceleration, target, targetSpeed, type);
  ball.objective = objective;
  ball.owner->hasBall = false;
  ball.owner->graspBall = false;
  clearManualOperate(*ball.owner);
  ball.outputOwner = ball.owner;
  ball.owner = nullptr;
  ball.isFree = false;
}

void freeFly(Ball& ball, Time startTime, Vec2 startPosition, double startSpeed, Vec2 direction) {
  if (!ball.owner) return fault(*ball.match, "the ball can't be lost: nobody has it");
  const Time duration = atLeastOneFrame(startSpeed / getDeceleration(PassType::Ground));
  const double deceleration = startSpeed / seconds(duration);
  const double distance = startSpeed * seconds(duration) / 2;
  ball.flight = {.startTime = startTime,
                 .startPosition = startPosition,
                 .targetPosition = startPosition + direction * distance,
                 .direction = direction,
                 .distance = distance,
                 .deceleration = deceleration,
                 .duration = duration,
                 .startSpeed = startSpeed,
                 .targetSpeed = 0,
                 .type = PassType::Ground};
  ball.objective = Objective::Free;
  ball.owner->hasBall = false;
  ball.owner = nullptr;
  ball.isFree = true;
}

Flight predictFlyTo(Time startTime, Vec2 startPosition, double deceleration, Vec2 target, double targetSpeed,
                    PassType type) {
  const double distance = dist(startPosition, target);
  const Time duration = predictFlyDuration(deceleration, targetSpeed, distance);
  // The flight takes a whole number of frames, so the speeds are adjusted slightly.
  const double meanSpeed = distance / seconds(duration), speedLoss = deceleration * seconds(duration);
  return {.startTime = startTime,
          .startPosition = startPosition,
          .targetPosition = target,
          .direction = norm(target - startPosition),
          .distance = distance,
          .deceleration = deceleration,
          .duration = duration,
          .startSpeed = meanSpeed + 0.5 * speedLoss,
          .targetSpeed = meanSpeed - 0.5 * speedLoss,
          .type = type};
}

Time predictFlyDuration(double deceleration, double targetSpeed, double distance) {
  if (num::eq(deceleration, 0)) return atLeastOneFrame(distance / targetSpeed);
  // Solves distance = targetSpeed * t + deceleration * t^2 / 2.
  return atLeastOneFrame(
      (-2 * targetSpeed + std::sqrt(4 * targetSpeed * targetSpeed + 8 * deceleration * distance)) /
      (2 * deceleration));
}

double predictPassSpeed(double duration, double deceleration, double distance) {
  return distance / duration - duration * deceleration / 2;
}

double calculateFlyStartSpeed(double targetSpeed, double deceleration, Vec2 from, Vec2 to) {
  return std::sqrt(targetSpeed * targetSpeed + 2 * deceleration * dist(from, to));
}

Vec2 predictPosition(const Flight& flight, Time time) {
  double elapsed = seconds(time - flight.startTime);
  if (flight.deceleration > 0) elapsed = std::min(elapsed, flight.startSpeed / flight.deceleration);
  const double distance = flight.startSpeed * elapsed - 0.5 * flight.deceleration * elapsed * elapsed;
  return flight.startPosition + flight.direction * distance;
}

Vec2 predictPosition(const Ball& ball, Time time) {
  Vec2 position = predictPosition(ball.flight, time);
  if (ball.objective == Objective::Pass) {
    const Vec2 a = ball.flight.startPosition, b = ball.flight.targetPosition;
    position.x = num::clamp(position.x, std::min(a.x, b.x), std::max(a.x, b.x));
    position.y = num::clamp(position.y, std::min(a.y, b.y), std::max(a.y, b.y));
  }
  return position;
}

double predictHeight(const Flight& flight, Time time) {
  if (flight.type == PassType::Ground) return 0;
  const double elapsed = seconds(time - flight.startTime);
  return std::max(0.5 * gravity * elapsed * (seconds(flight.duration) - elapsed), 0.0);
}

double getPassSpeed(const Athlete& passer, Vec2 target, PassType type, bool isLeadPass) {
  const bool isGround = type == PassType::Ground;
  if (isLeadPass) {
    return isGround ? std::max(10 - 0.008 * sqrdist(passer.position, target), 7.0)
                    : num::clamp(0.4 * dist(passer.position, target) + 3, 12, 19);
  }
  const double speed = isGround ? passGroundSpeed : passHighSpeed;
  return field::isInHighSpeedPassArea(target, sign(passer)) ? speed * 1.3 : speed;
}

double getCrossLowSpeed(Vec2 from, Vec2 to, bool isLeadPass) {
  return isLeadPass ? num::clamp(0.8 * dist(from, to) + 10, 27.5, 32.5) : passHighSpeed * 1.5;
}

void update(Ball& ball, Time time) {
  if (!isPlacedBySetPiece(*ball.match)) {
    ball.position = ball.owner ? ball.owner->position : predictPosition(ball, time);
  }
  ball.height = ball.owner ? 0 : predictHeight(ball.flight, time);
  if (ball.lastTouchAthlete) ++ball.lastTouchAthlete->team->stats.possession;
}

void clearOutput(Ball& ball) {
  ball.output = BallOutput::Silent;
  ball.outputAnimation = nullptr;
  ball.outputOwner = nullptr;
  ball.nextOutput = BallOutput::Silent;
}

}  // namespace emulator
