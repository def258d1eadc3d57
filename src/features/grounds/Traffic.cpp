#include "features/grounds/Traffic.h"

#include <cmath>
#include <numbers>
#include <utility>

#include "game/club/randomItem.h"
#include "host/Time.h"

namespace club::grounds {
namespace {

constexpr double speed = 100;
constexpr double shortestWait = 2, longestWait = 10;  // seconds
constexpr double laneOffset = 12, cornerOffset = 26;  // from the middle of the road, and of the junction
constexpr Vec2 outOfSight{10000, 10000};

// Returns half the width of the ellipse that meets a road at this distance from its centre.
double radiusFor(double distance) { return distance * std::sqrt(2 / (1 + slope * slope)); }

struct Turn {
  double seconds, radius;
};
// Cars drive on the right, so left turns are wider.
const Turn rightTurn{0.7, radiusFor(18)}, leftTurn{1, radiusFor(50)};

// The camera's position and angle for each `Heading` of the car
struct Pose {
  Vec3 position;
  double yaw;
};
constexpr Pose poses[] = {{{-2.51, 4.92, 3.03}, 140},
                          {{-2.51, 4.92, -3.03}, 40},
                          {{2.51, 4.92, -3.03}, -40},
                          {{2.51, 4.92, 3.03}, -140}};

Vec2 arrivalPoint(const Junction& junction, Heading heading) {
  return offsetPoint(junction.position, heading, -cornerOffset, laneOffset);
}
Vec2 departurePoint(const Junction& junction, Heading heading) {
  return offsetPoint(junction.position, heading, cornerOffset, laneOffset);
}

std::vector<const Junction*> deadEnds() {
  std::vector<const Junction*> ends;
  for (const Junction& each : junctions())
    if (each.isDeadEnd()) ends.push_back(&each);
  return ends;
}

}  // namespace

void Car::update() {
  elapsed_ += hostTime().realDelta;
  while (legs_.empty() || elapsed_ >= legs_.back().seconds) {
    if (!legs_.empty()) {
      elapsed_ -= legs_.back().seconds;
      legs_.pop_back();
    }
    if (legs_.empty()) plan();
  }
  legs_.back().move(elapsed_ / legs_.back().seconds);
}

void Car::plan() {
  if (!nextJunction_ || nextJunction_->isDeadEnd())
    wait();
  else
    chooseNextRoad();
}

void Car::wait() {
  const double pause = shortestWait + (longestWait - shortestWait) * host().random.real();
  const Junction& from = *randomItem(deadEnds());
  heading_ = from.exits().front();
  nextJunction_ = from.next[heading_];
  legs_ = {straightLeg(departurePoint(from, heading_), arrivalPoint(*nextJunction_, heading_)),
           {pause, [this](double) { position = outOfSight; }}};
}

void Car::chooseNextRoad() {
  const Junction& junction = *nextJunction_;
  std::vector<Heading> exits = junction.exits();
  std::erase(exits, turned(heading_, 2));
  const Heading oldHeading = std::exchange(heading_, randomItem(exits));
  nextJunction_ = junction.next[heading_];
  const Vec2 end = arrivalPoint(*nextJunction_, heading_);
  if (heading_ == oldHeading)
    legs_ = {straightLeg(arrivalPoint(junction, heading_), end)};
  else
    legs_ = {straightLeg(departurePoint(junction, heading_), end),
             turningLeg(junction.position, oldHeading, heading_)};
}

Car::Leg Car::straightLeg(Vec2 from, Vec2 to) {
  const Vec2 displacement{to.x - from.x, to.y - from.y};
  return {std::hypot(displacement.x, displacement.y) / speed, [=, this, heading = heading_](double progress) {
            position = {from.x + displacement.x * progress, from.y + displacement.y * progress};
            turnCamera(heading, heading, 0);
          }};
}

// The car drives along an ellipse around `centre`, from the side opposite to `to` to the side of `from`.
Car::Leg Car::turningLeg(Vec2 junction, Heading from, Heading to) {
  constexpr double pi = std::numbers::pi;
  const Turn& curve = to == turned(from, 1) ? rightTurn : leftTurn;
  const Vec2 entry = offsetPoint(junction, from, -cornerOffset, 0),
             centre = offsetPoint(entry, to, cornerOffset, 0);
  const auto angleOf = [](int heading) { return pi * 3 / 4 - pi / 2 * heading; };
  double start = angleOf(turned(to, 2)), end = angleOf(from);
  if (std::abs(start - end) > pi) (start < end ? start : end) += 2 * pi;  // takes the shorter way
  return {curve.seconds, [=, this](double progress) {
            const double angle = std::lerp(start, end, progress);
            position = {centre.x + std::cos(angle) * curve.radius,
                        centre.y + std::sin(angle) * curve.radius * slope};
            turnCamera(from, to, progress);
          }};
}

void Car::turnCamera(Heading from, Heading to, double progress) {
  const Pose &start = poses[from], &end = poses[to];
  camera->worldPosition = start.position + (end.position - start.position) * progress;
  camera->yaw = start.yaw + std::remainder(end.yaw - start.yaw, 360) * progress;
}

}  // namespace club::grounds
