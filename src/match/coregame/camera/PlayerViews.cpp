#include "match/coregame/camera/PlayerViews.h"

namespace club::match {

using namespace playback;

namespace {

constexpr double turnPerPixel = -0.08;  // degrees per pixel of finger movement
constexpr double maxTurn = 150;

double angleOnGround(Vec3 a, Vec3 b) { return std::abs(signedAngleOnGround(a, b)); }

}  // namespace

// ---- Shots ----

// Keeps the ball and the crossbar in the picture.
CameraPose viewFromBehindShooter(Vec3 shooter, Vec3 ball, Vec3 goal, double fieldOfView) {
  const Vec3 bar{0, goalHeight, goal.z};
  const double field = fieldOfView / degrees, margin = ball.y >= 1.5 ? 0.25 : 0.375;
  double distanceToGoal = distanceOnGround(shooter, goal);
  const double tilt = 150 + 0.3 * distanceToGoal;
  if (distanceToGoal <= tolerance) distanceToGoal = 0.01;
  const double angleToBar = tilt / degrees - std::atan((goalHeight - ball.y) / distanceToGoal);
  const double down = (180 - tilt) / degrees;

  const double distance = length(bar - ball) * std::cos(down) * std::sin(angleToBar + 2 * margin * field) /
                          std::sin(2 * margin * field);
  const double ahead =
      distance * std::sin(margin * field) / (std::sin(angleToBar + margin * field) * std::cos(down));
  return {behind(ball, goal, distance, ball.y + distance * std::tan(down)), ball + unit(bar - ball) * ahead};
}

// ---- Choices ----

DecisionCamera::DecisionCamera(Vec3 athlete, Vec3 goal, const std::vector<Vec3>& receivers,
                               bool isShootEnabled)
    : athletePosition_(athlete) {
  Vec3 sum;
  int receiverCount = 0;
  for (const Vec3 receiver : receivers) {
    if (angleOnGround(goal - athlete, receiver - athlete) >= 90) continue;
    sum += receiver;
    ++receiverCount;
  }
  const Vec3 centre =
      receiverCount ? lerp(sum * (1.0 / receiverCount), goal, isShootEnabled ? 0.5 : 0.3) : goal;
  initialDirection_ = unit(centre - athlete) * (12 + 0.1 * std::abs(athlete.x));
  placeCameraFacing(centre);
  cameraPose_.lookAt = athlete + initialDirection_;
}

void DecisionCamera::placeCameraFacing(Vec3 point) {
  const double distanceFromCentre = std::abs(athletePosition_.x);
  cameraPose_ = {
      behind(athletePosition_, point, 40 - 0.4 * distanceFromCentre, 17 - 0.25 * distanceFromCentre), point};
}

void DecisionCamera::turn(double fingerMovement) {
  const Vec3 from = cameraPose_.lookAt - athletePosition_;
  Vec3 to = turned(from, turnPerPixel * fingerMovement);
  const double newAngle = angleOnGround(to, initialDirection_);
  if (newAngle > maxTurn && newAngle > angleOnGround(from, initialDirection_))
    to = turned(initialDirection_, fingerMovement < 0 ? maxTurn : -maxTurn);
  placeCameraFacing(athletePosition_ + to);
}

}  // namespace club::match
