#include "match/coregame/camera/PlayerViews.h"

#include <algorithm>
#include <numbers>

namespace club::match {

using namespace playback;

namespace {

constexpr double turnPerPixel = -0.08;  // degrees per pixel of finger movement
constexpr double maxTurn = 150;

double angleOnGround(Vec3 a, Vec3 b) { return std::abs(signedAngleOnGround(a, b)); }

}  // namespace

// ---- Shots ----

// Solves the triangle of the camera, `point` and the crossbar by the law of sines.
CameraPose viewFromBehind(Vec3 point, Vec3 goal, double distanceToGoal, double fieldOfView) {
  constexpr double headerHeight = 1.5;                        // in metres
  constexpr double steepestView = 30, flatterPerMetre = 0.3;  // in degrees
  const Vec3 bar{0, goalHeight, goal.z};
  // The angle between the middle of the picture and `point`, and also between the middle and the crossbar
  const double fromMiddle = fieldOfView / degrees * (point.y >= headerHeight ? 0.25 : 0.375);
  // The angle by which the camera looks down at `point`
  const double down = (steepestView - flatterPerMetre * distanceToGoal) / degrees;
  // The angle at `point` between the camera and the crossbar
  const double angleAtPoint =
      std::numbers::pi - down - std::atan((goalHeight - point.y) / std::max(distanceToGoal, 0.01));

  const double distance = length(bar - point) * std::cos(down) * std::sin(angleAtPoint + 2 * fromMiddle) /
                          std::sin(2 * fromMiddle);
  const double ahead =
      distance * std::sin(fromMiddle) / (std::sin(angleAtPoint + fromMiddle) * std::cos(down));
  return {behind(point, goal, distance, point.y + distance * std::tan(down)),
          point + unit(bar - point) * ahead};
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
  const double goalWeight = isShootEnabled ? 0.5 : 0.3;
  const Vec3 centre = receiverCount ? lerp(sum * (1.0 / receiverCount), goal, goalWeight) : goal;
  const double metresAhead = 12 + 0.1 * std::abs(athlete.x);
  initialLookOffset_ = unit(centre - athlete) * metresAhead;
  placeCameraFacing(centre);
  cameraPose_.lookAt = athlete + initialLookOffset_;
}

// Near a touchline, the camera is closer to the athlete and lower.
void DecisionCamera::placeCameraFacing(Vec3 point) {
  const double distanceFromCentre = std::abs(athletePosition_.x);
  cameraPose_ = {
      behind(athletePosition_, point, 40 - 0.4 * distanceFromCentre, 17 - 0.25 * distanceFromCentre), point};
}

void DecisionCamera::turn(double fingerMovement) {
  const Vec3 from = cameraPose_.lookAt - athletePosition_;
  Vec3 to = turned(from, turnPerPixel * fingerMovement);
  const double newAngle = angleOnGround(to, initialLookOffset_);
  if (newAngle > maxTurn && newAngle > angleOnGround(from, initialLookOffset_))
    to = turned(initialLookOffset_, fingerMovement < 0 ? maxTurn : -maxTurn);
  placeCameraFacing(athletePosition_ + to);
}

}  // namespace club::match
