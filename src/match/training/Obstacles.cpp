#include "match/training/Obstacles.h"

#include <algorithm>
#include <cmath>

#include "playback/Ground.h"

namespace club::training {

using namespace playback;

namespace {

constexpr double boardHeight = 1.8;
constexpr double chest = 1.3, head = 1.85, shoulders = 0.25, arms = 0.12;  // in metres
constexpr double diveLead = 0.3;
constexpr double clipStep = 0.1;  // in seconds
constexpr double step = 0.004;    // in seconds; a fast shot flies 12 cm in this time

double distanceToLine(Vec3 point, Vec3 from, Vec3 to) {
  const Vec3 line = to - from;
  const double part = std::clamp(dot(point - from, line) / std::max(dot(line, line), tolerance), 0.0, 1.0);
  return length(point - lerp(from, to, part));
}

}  // namespace

Vec3 SlidingBoard::at(double time) const {
  const double way = std::fmod(time * speed, 4 * halfSlideLength);
  return middle + right * (halfSlideLength - std::abs(way - 2 * halfSlideLength));
}

bool SlidingBoard::isHitByBall(Vec3 before, Vec3 after, double time) const {
  const Vec3 place = at(time), ahead = cross(right, {0, 1, 0});
  const double from = dot(before - place, ahead), to = dot(after - place, ahead);
  if ((from > 0) == (to > 0)) return false;
  const Vec3 crossing = lerp(before, after, from / (from - to));
  return std::abs(dot(crossing - place, right)) <= boardWidth / 2 + ballRadius &&
         crossing.y <= boardHeight + ballRadius;
}

KeeperDive makeKeeperDive(const emulator::ShotPath& shot, Vec3 keeper) {
  const emulator::Vec2 place = toVec2(keeper);
  const auto save = match::chooseSave(place, shot, emulator::ShootResult::saveBounce);
  const emulator::Vec2 reach =
      place + vyrotate(save.clip->firstTouchBallPosition, emulator::norm(shot.start - place));
  return {keeper, save.clip, std::max(0.0, shot.duration - diveLead),
          toVec3(reach, save.clip->firstTouchBallHeight)};
}

Vec3 KeeperDive::positionOfHands(double time) const {
  const double part = std::clamp((time - startsAt) / (clip->firstTouch * clipStep), 0.0, 1.0);
  return lerp(standing + Vec3{0, chest, 0}, reach, part);
}

bool KeeperDive::isHitByBall(Vec3 ball, double time) const {
  const Vec3 feet = standing + Vec3{0, shoulders, 0}, top = standing + Vec3{0, head - shoulders, 0};
  return distanceToLine(ball, feet, top) <= shoulders + ballRadius ||
         distanceToLine(ball, standing + Vec3{0, chest, 0}, positionOfHands(time)) <= arms + ballRadius;
}

ShotVerdict judge(const BallPath& ball, const std::vector<SlidingBoard>& wall, double begun,
                  const KeeperDive& keeper, double longest) {
  Vec3 before = ball(0);
  for (double time = step; time <= longest; time += step) {
    const Vec3 now = ball(time);
    if (keeper.isHitByBall(now, time)) return {ShotOutcome::Saved, time};
    const auto isHit = [&](const SlidingBoard& board) {
      return board.isHitByBall(before, now, begun + time);
    };
    if (std::ranges::any_of(wall, isHit)) return {ShotOutcome::Blocked, time};
    if (const double beyond = std::abs(now.z) - goalLineZ; beyond >= 0) {
      const Vec3 crossing = ball(time - step * beyond / (std::abs(now.z) - std::abs(before.z)));
      const bool isIn =
          crossing.y < goalHeight - tolerance && std::abs(crossing.x) < goalHalfWidth - tolerance;
      return {isIn ? ShotOutcome::Goal : ShotOutcome::Wide, time};
    }
    before = now;
  }
  return {ShotOutcome::TimeUp, longest};
}

}  // namespace club::training
