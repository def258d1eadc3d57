#include "features/grounds/Traffic.h"

#include <cmath>
#include <numbers>

#include "game/club/randomItem.h"
#include "host/Time.h"

namespace club::grounds {
namespace {

constexpr double speed = 100;
constexpr double shortestWait = 2, longestWait = 10;  // seconds
constexpr double lane = 12, corner = 26;  // distance from the middle of the road, or of a crossing
constexpr Vec2 outOfSight{10000, 10000};

struct Turn {
  double seconds, radius;
};
const double perSize = 5 / std::sqrt(17);
const Turn right{0.7, 18 * perSize}, left{1, 50 * perSize};
// A circle on the ground looks like an ellipse with this ratio of height to width.
constexpr double flattened = 0.6;

// The camera's position and angle for each `Heading` of the car
struct Pose {
  Vec3 place;
  double yaw;
};
constexpr Pose poses[] = {{{-2.51, 4.92, 3.03}, 140},
                          {{-2.51, 4.92, -3.03}, 40},
                          {{2.51, 4.92, -3.03}, -40},
                          {{2.51, 4.92, 3.03}, -140}};

Vec2 arrival(const Crossing& at, Heading heading) { return beside(at.at, heading, -corner, lane); }
Vec2 departure(const Crossing& at, Heading heading) { return beside(at.at, heading, corner, lane); }

std::vector<const Crossing*> deadEnds() {
  std::vector<const Crossing*> ends;
  for (const Crossing& each : crossings())
    if (each.isDeadEnd()) ends.push_back(&each);
  return ends;
}

}  // namespace

void Car::update() {
  elapsed_ += hostTime().unscaledDelta;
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
  if (!nextCrossing_ || nextCrossing_->isDeadEnd())
    wait();
  else
    chooseNextRoad();
}

void Car::wait() {
  const double pause = shortestWait + (longestWait - shortestWait) * host().random.real();
  const Crossing& from = *randomItem(deadEnds());
  heading_ = from.ways().front();
  nextCrossing_ = from.next[heading_];
  legs_ = {straight(departure(from, heading_), arrival(*nextCrossing_, heading_)),
           {pause, [this](double) { position = outOfSight; }}};
}

void Car::chooseNextRoad() {
  const Crossing& at = *nextCrossing_;
  std::vector<Heading> ways = at.ways();
  std::erase(ways, turned(heading_, 2));
  const Heading before = std::exchange(heading_, randomItem(ways));
  nextCrossing_ = at.next[heading_];
  const Vec2 end = arrival(*nextCrossing_, heading_);
  if (heading_ == before)
    legs_ = {straight(arrival(at, heading_), end)};
  else
    legs_ = {straight(departure(at, heading_), end), turn(at.at, before, heading_)};
}

Car::Leg Car::straight(Vec2 from, Vec2 to) {
  const Vec2 way{to.x - from.x, to.y - from.y};
  return {std::hypot(way.x, way.y) / speed, [=, this, heading = heading_](double share) {
            position = {from.x + way.x * share, from.y + way.y * share};
            look(heading, heading, 0);
          }};
}

Car::Leg Car::turn(Vec2 crossing, Heading from, Heading to) {
  constexpr double pi = std::numbers::pi;
  const Turn& how = to == turned(from, 1) ? right : left;
  const Vec2 before = beside(crossing, from, -corner, 0), centre = beside(before, to, corner, 0);
  const auto angleAt = [](int quarters) { return pi * 3 / 4 - pi / 2 * quarters; };
  double start = angleAt(turned(to, 2)), end = angleAt(from);
  if (std::abs(start - end) > pi) (start < end ? start : end) += 2 * pi;
  return {how.seconds, [=, this](double share) {
            const double angle = std::lerp(start, end, share);
            position = {centre.x + std::cos(angle) * how.radius,
                        centre.y + std::sin(angle) * how.radius * flattened};
            look(from, to, share);
          }};
}

void Car::look(Heading from, Heading to, double share) {
  const Pose &first = poses[from], &last = poses[to];
  camera->place = first.place + (last.place - first.place) * share;
  camera->yaw = first.yaw + std::remainder(last.yaw - first.yaw, 360) * share;
}

}  // namespace club::grounds
