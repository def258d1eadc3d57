#include "playback/BallPhysics.h"

#include <algorithm>

namespace club::playback {
namespace {

// ---- Launch ----

constexpr double flightDrag = 0.5, bounceDrag = 0.65;

// The spin doesn't change the ball's path. The engine shows it.
constexpr double shotSpin = 32, straightShotSpin = 16, bentShotSpin = 48;
constexpr double maxStraightDeviation = 0.2;

constexpr double passSpin = 53;
struct PassRow {
  double spin;  // fraction of `passSpin`; negative for backspin
  bool isLofted = false;
};
constexpr PassRow passRows[] = {
    {1},           // PassSimulatedDribble; `flightOf` calculates its spin
    {-0.4},        // UnloadBall
    {-0.6},        // Lob
    {1},           // PassGroundStraight
    {-0.6},        // PassAirStraight
    {-1, true},    // PassRainbow
    {1, true},     // PassRainbowInCurve
    {1, true},     // PassRainbowOutCurve
    {-0.8},        // PassBounceOnce
    {-0.2, true},  // DoubleHandsThrow
    {-0.8, true},  // HeaderPass
};

// ---- Contacts ----

constexpr double verticalBounce = 0.6, horizontalBounce = 0.6, minBrakedSpeed = 0.5;  // on grass
constexpr double fastFallSpeed = -1;
constexpr double maxUpSpeedOffNet = 8, maxUpSpeedAfterSteepGoal = 2;  // in m/s
constexpr double rollBackFromNet = 0.1;                               // in metres
constexpr double minStayInNetAngle = 30;  // between the ball's path and the goal line, in degrees

// Fractions of the ball's speed that remain after it hits the net
struct Net {
  double x, z;
  double falling, rising;
};
constexpr Net backNet{0.4, 0.2, 0.4, 0.8}, sideNet{0.2, 0.3, 0.4, 0.6}, topNet{0.5, 0.5, 0.4, 0};
// Upward speed off the net, as a fraction of the horizontal speed
constexpr double netUpFraction = 0.8;

// Because of the air, the ball's upward speed changes by `-g - drag * speed` per second. Its height and speed follow
// from this equation.
double launchSpeed(double from, double to, double time, double g, double drag = flightDrag) {
  return -g / drag + (g * time + (to - from) * drag) / (1 - std::exp(-time * drag));
}
double speedAfter(double initialSpeed, double time, double g, double drag = flightDrag) {
  return (initialSpeed + g / drag) * std::exp(-time * drag) - g / drag;
}
double shotLaunchSpeed(const ShotFlight& shot) {
  const bool isAlongGrass =
      sign(shot.startPoint.y - ballRadius) == 0 && sign(shot.endPoint.y - ballRadius) == 0;
  if (isAlongGrass) return 0;
  return launchSpeed(shot.startPoint.y, shot.endPoint.y, shot.endTime - shot.startTime, shootBallGravity);
}

constexpr double bezierCurve(double p0, double p1, double p2, double t) {
  return (1 - t) * (1 - t) * p0 + 2 * t * (1 - t) * p1 + t * t * p2;
}
double heightWithoutAir(double from, double initialSpeed, double time) {
  return std::max(ballRadius, initialSpeed * time - gravity / 2 * time * time + from);
}

constexpr Vec3 rightOf(Vec3 direction) { return cross({0, 1, 0}, direction); }

BallFlight flightOf(const ShotFlight& shot) {
  const Vec3 start = shot.startPoint, control = shot.projectedControlPoint, end = shot.endPoint;
  const double speed = shotLaunchSpeed(shot);
  BallFlight flight{.rotationAxis = rightOf(end - start),
                    .rotationRate = shotSpin,
                    .initialVerticalSpeed = speed,
                    .gravity = shootBallGravity,
                    .bezierControlFromStart = control - start};
  if (speed <= tolerance) return flight;

  const double x = bezierCurve(start.x, control.x, end.x, 0.5),
               z = bezierCurve(start.z, control.z, end.z, 0.5);
  // Beyond the middle on purpose, so that nearly all rising shots count as bent and get a strong spin
  const Vec3 straight{(start.x + end.x) / 2, (start.y + end.y) / 2, 0.25 * start.z + 0.75 * end.z};
  if (sqrDistanceOnGround({x, 0, z}, straight) <= maxStraightDeviation * maxStraightDeviation) {
    flight.rotationRate = straightShotSpin;
    return flight;
  }
  const Vec3 middle{x, heightWithoutAir(start.y, speed, (shot.endTime - shot.startTime) / 2), z};
  flight.rotationAxis = cross(middle - straight, end - start);
  flight.rotationRate = bentShotSpin;
  return flight;
}

// ---- Passes ----

// Returns the Bezier control point of a curved pass, relative to the start of the pass.
Vec3 curvePoint(Vec3 displacement, double toRight) {
  constexpr double offsetPerSqrMetre = 0.004, maxOffset = 4;
  const Vec3 ground = flat(displacement);
  const double offset = std::min(offsetPerSqrMetre * dot(ground, ground), maxOffset);
  return ground * 0.6 + unit(rightOf(displacement)) * (offset * toRight);
}

// Returns when the ball bounces, as a fraction of the pass's duration.
double bounceTimeRatio(double from, double to, double time) {
  constexpr double keptSpeed = 0.8;
  double low = 0.5, high = 0.9;
  for (int halving = 0; halving < 7; ++halving) {
    const double ratio = (low + high) / 2, untilBounce = time * ratio, afterBounce = time - untilBounce;
    const double initialSpeed = launchSpeed(from, ballRadius, untilBounce, gravity, bounceDrag);
    const double impactSpeed = -speedAfter(initialSpeed, untilBounce, gravity, bounceDrag);
    const double neededSpeed = launchSpeed(ballRadius, to, afterBounce, gravity, bounceDrag);
    (neededSpeed > keptSpeed * impactSpeed ? low : high) = ratio;
  }
  return high;
}

// `bounceDrag` determines when and where the ball bounces. Its height follows `flightDrag`, as in all other passes.
BallFlight::Bounce bounceOf(const PassFlight& pass) {
  const double from = pass.startPosition.y, to = pass.endPosition.y, time = pass.endTime - pass.startTime;
  const double ratio = bounceTimeRatio(from, to, time);
  const double firstDecay = std::exp(-bounceDrag * time * ratio),
               secondDecay = std::exp(-bounceDrag * time * (1 - ratio));
  return {.timeFraction = ratio,
          .distanceFraction = (1 - firstDecay) / (1 - firstDecay + firstDecay * (1 - secondDecay)),
          .initialUpwardSpeed = launchSpeed(from, ballRadius, time * ratio, gravity),
          .upwardSpeedAfterBounce = launchSpeed(ballRadius, to, time * (1 - ratio), gravity)};
}

BallFlight flightOf(const PassFlight& pass) {
  const Vec3 displacement = pass.endPosition - pass.startPosition;
  const PassRow& row = passRows[static_cast<std::size_t>(pass.passType)];
  BallFlight flight{
      .rotationAxis = rightOf(displacement), .rotationRate = passSpin * row.spin, .gravity = gravity};
  if (row.isLofted) {
    flight.initialVerticalSpeed =
        launchSpeed(pass.startPosition.y, pass.endPosition.y, pass.endTime - pass.startTime, gravity);
  }
  switch (pass.passType) {
    case BallPassType::PassSimulatedDribble:
      flight.rotationRate = std::lerp(12, 25, (std::clamp(length(displacement), 1.0, 5.0) - 1) / 4);
      flight.dribbleAcceleration = std::lerp(0.45, 0.1, (std::clamp(length(displacement), 1.0, 6.0) - 1) / 5);
      break;
    case BallPassType::PassRainbowInCurve:
      flight.rotationAxis = {0, 1, 0};
      flight.bezierControlFromStart = curvePoint(displacement, -1);
      break;
    case BallPassType::PassRainbowOutCurve:
      flight.rotationAxis = {0, -1, 0};
      flight.bezierControlFromStart = curvePoint(displacement, 1);
      break;
    case BallPassType::PassBounceOnce: flight.bounce = bounceOf(pass); break;
    default: break;
  }
  return flight;
}

// ---- During the flight ----

double fractionOfPath(double time, double duration, double drag = flightDrag) {
  return (1 - std::exp(-time * drag)) / (1 - std::exp(-duration * drag));
}
double heightAfter(double from, double initialSpeed, double time, double g) {
  const double fall = g / flightDrag;  // the terminal velocity of a falling ball
  return from + (initialSpeed + fall) * (1 - std::exp(-time * flightDrag)) / flightDrag - fall * time;
}

Vec3 bouncingPosition(const BallAction& action, const BallFlight::Bounce& bounce, double time) {
  const double untilBounce = action.duration() * bounce.timeFraction,
               afterBounce = action.duration() - untilBounce;
  const bool isBeforeBounce = time < untilBounce;
  const double fraction = isBeforeBounce
                              ? bounce.distanceFraction * fractionOfPath(time, untilBounce, bounceDrag)
                              : 1 - (1 - bounce.distanceFraction) *
                                        (1 - fractionOfPath(time - untilBounce, afterBounce, bounceDrag));
  Vec3 position = lerp(action.start, action.end, fraction);
  position.y = isBeforeBounce
                   ? heightAfter(action.start.y, bounce.initialUpwardSpeed, time, gravity)
                   : heightAfter(ballRadius, bounce.upwardSpeedAfterBounce, time - untilBounce, gravity);
  return position;
}

// ---- Nets and boards ----

BallBounce makeBounce(double x, double z, double verticalSpeed) {
  const Vec3 velocity{x, 0, z};
  return {length(velocity), unit(velocity), verticalSpeed};
}

double upSpeedOffNet(const Net& net, double vertical, double horizontal) {
  if (vertical > 0) return net.rising * vertical;
  if (vertical >= fastFallSpeed) return std::min(netUpFraction * horizontal, maxUpSpeedOffNet);
  return net.falling * vertical;
}

BallBounce offBackNet(const BallContact& contact) {
  const double speed = contact.horizontalSpeedMag, vertical = contact.verticalSpeed;
  const Vec3 direction = contact.horizontalDirection;
  const double angleToGoalLine = std::acos(std::clamp(direction.x, -1.0, 1.0)) * degrees;
  if (!contact.isGoal || angleToGoalLine < minStayInNetAngle || angleToGoalLine > 180 - minStayInNetAngle)
    return makeBounce(backNet.x * direction.x * speed, backNet.z * direction.z * speed,
                      upSpeedOffNet(backNet, vertical, speed));
  const double upSpeed = vertical < fastFallSpeed ? std::min(0.3 * speed, maxUpSpeedAfterSteepGoal)
                                                  : upSpeedOffNet(backNet, vertical, speed);
  return {std::sqrt(2 * horizontalDeceleration * rollBackFromNet), -direction, upSpeed};
}

BallBounce offSideNet(const BallContact& contact) {
  const double speed = contact.horizontalSpeedMag;
  const double away = sideNet.x * std::abs(contact.horizontalDirection.x * speed) * sign(contact.position.x);
  return makeBounce(contact.isGoal ? -away : away, sideNet.z * contact.horizontalDirection.z * speed,
                    upSpeedOffNet(sideNet, contact.verticalSpeed, speed));
}

BallBounce offTopNet(const BallContact& contact) {
  const Vec3 velocity = contact.horizontalDirection * contact.horizontalSpeedMag;
  return makeBounce(topNet.x * velocity.x, topNet.z * velocity.z,
                    contact.isGoal ? 0 : topNet.falling * std::abs(contact.verticalSpeed));
}

BallBounce offGrass(const BallContact& contact) {
  const double speed = contact.horizontalSpeedMag;
  return {speed > minBrakedSpeed ? horizontalBounce * speed : speed, contact.horizontalDirection,
          -verticalBounce * contact.verticalSpeed};
}

}  // namespace

BallFlight initBallAction(const BallAction& action) {
  if (action.shot) return flightOf(*action.shot);
  if (action.pass) return flightOf(*action.pass);
  return {};
}

Vec3 positionAt(double time, const BallAction& action, const BallFlight& flight) {
  const double duration = action.duration(), elapsed = std::clamp(time - action.startTime, 0.0, duration);
  if (duration <= tolerance) return action.end;
  if (flight.bounce) return bouncingPosition(action, *flight.bounce, elapsed);

  const bool isPass = action.type == BallActionType::Pass;
  const double fraction = isPass ? fractionOfPath(elapsed, duration) : elapsed / duration;
  Vec3 position = lerp(action.start, action.end, fraction);
  if (flight.bezierControlFromStart) {
    const Vec3 control = action.start + *flight.bezierControlFromStart;
    position.x = bezierCurve(action.start.x, control.x, action.end.x, fraction);
    position.z = bezierCurve(action.start.z, control.z, action.end.z, fraction);
  }
  if (const double up = flight.initialVerticalSpeed.value_or(0))
    position.y = heightAfter(action.start.y, up, elapsed, flight.gravity);
  return position;
}

BallPassType decideInterDribblePassType(Vec3 start, Vec3 end) {
  if (start.y - end.y >= 0.1) return BallPassType::UnloadBall;
  if (end.y - start.y >= 0.2) return BallPassType::Lob;
  return BallPassType::PassSimulatedDribble;
}

Vec3 velocityAtShotEnd(const ShotFlight& shot) {
  // The slope of the shot's curve at its end. The shot's duration is ignored on purpose.
  const Vec3 velocity = (shot.endPoint - shot.projectedControlPoint) * 2;
  const double initialSpeed = shotLaunchSpeed(shot);
  const bool isAlongGrass = sign(initialSpeed) == 0;
  return {velocity.x,
          isAlongGrass ? 0 : speedAfter(initialSpeed, shot.endTime - shot.startTime, shootBallGravity),
          velocity.z};
}

Vec3 velocityAfterParry(Vec3 ball, Vec3 keeperStart) {
  constexpr double pastThePost = 6.5, speed = 25;
  const Vec3 target{pastThePost * sign(ball.x - keeperStart.x), 0, goalLineZ * sign(ball.z)};
  return unit(flat(target - ball)) * speed;
}

BallBounce bounceAfter(const BallContact& contact) {
  switch (contact.collider) {
    case GoalCollider::Back: return offBackNet(contact);
    case GoalCollider::Side: return offSideNet(contact);
    case GoalCollider::Up: return offTopNet(contact);
    case GoalCollider::AdBoard:
      return {0.5 * contact.horizontalSpeedMag,
              {contact.horizontalDirection.x, 0, -contact.horizontalDirection.z},
              std::clamp(std::abs(contact.verticalSpeed), 1.0, 3.0)};
    case GoalCollider::Invalid: break;
  }
  return offGrass(contact);
}

}  // namespace club::playback
