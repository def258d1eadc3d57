/*
 * Fills in a pose and a delta for each frame of a clip, from the few frames its row specifies. The
 * poses come from a recording, from a mirrored clip, or from smooth curves. For curves, the
 * heading has to be computed first, because the path needs it to place the athlete beside the ball
 * and to turn his exit velocity. All three sources go through `append`, which adds the frames to
 * the end of a shared vector.
 */
#include "emulator/animations/ClipMotion.h"

#include <algorithm>
#include <cmath>

namespace emulator {
namespace {

constexpr double framesPerSecond = 10;

// A smooth curve that passes through given values without overshooting them (PCHIP interpolation)
class Curve {
 public:
  // Keeps the knots sorted by frame, as `valueAt` needs. A second value for the same frame is
  // ignored, so whatever is added first wins.
  void add(int frame, double value) {
    if (std::ranges::find(knots_, frame, &Knot::frame) != knots_.end()) return;
    std::size_t index = knots_.size();
    knots_.push_back({});
    for (; index > 0 && knots_[index - 1].frame > frame; --index) knots_[index] = knots_[index - 1];
    knots_[index] = {frame, value, 0};
  }

  void finish(std::optional<double> firstSlope, std::optional<double> lastSlope) {
    const std::size_t n = knots_.size() - 1;
    for (std::size_t i = 1; i < n; ++i) knots_[i].slope = innerSlope(i);
    knots_[0].slope = firstSlope ? *firstSlope : endSlope(0, 1);
    knots_[n].slope = lastSlope ? *lastSlope : endSlope(n - 1, n - 2);
  }

  double valueAt(int frame) const {
    const Knot& end = knots_.back();
    // After the last knot the curve goes on in a straight line, which covers overlap frames that
    // have no knot.
    if (frame >= end.frame) return end.value + end.slope * (frame - end.frame);
    std::size_t i = 0;
    while (frame > knots_[i + 1].frame) ++i;
    const Knot &a = knots_[i], &b = knots_[i + 1];
    const double h = b.frame - a.frame, u = (frame - a.frame) / h, v = 1 - u;
    return a.value * (1 + 2 * u) * v * v + a.slope * h * u * v * v + b.value * u * u * (3 - 2 * u) -
           b.slope * h * u * u * v;
  }

 private:
  struct Knot {
    int frame;
    double value;
    double slope;
  };

  // Section i is between knots i and i + 1.
  double length(std::size_t i) const { return knots_[i + 1].frame - knots_[i].frame; }
  double rise(std::size_t i) const { return (knots_[i + 1].value - knots_[i].value) / length(i); }

  double innerSlope(std::size_t i) const {
    const double before = rise(i - 1), after = rise(i);
    // A peak, a dip or a flat section gets a level slope, which prevents overshooting and also a
    // division by zero below.
    if (before * after <= 0) return 0;
    const double w1 = 2 * length(i) + length(i - 1), w2 = length(i) + 2 * length(i - 1);
    // For lengths 2 and 4 with rises 1 and 0.5, the weights are 10 and 8, and the slope is 18 / 26
    // = 0.69.
    return (w1 + w2) / (w1 / before + w2 / after);
  }

  double endSlope(std::size_t endSection, std::size_t nextSection) const {
    const double endRise = rise(endSection);
    // Has to come before `nextSection` is used: with two knots there is no such section, and `n -
    // 2` in `finish` has wrapped around.
    if (knots_.size() == 2) return endRise;
    const double nextRise = rise(nextSection), h0 = length(endSection), h1 = length(nextSection);
    const double slope = ((2 * h0 + h1) * endRise - h0 * nextRise) / (h0 + h1);
    if (slope * endRise <= 0) return 0;
    // With equal lengths and rises of 1 and -5, the estimate is 4, which is cut to 3.
    return endRise * nextRise <= 0 && std::abs(slope) > 3 * std::abs(endRise) ? 3 * endRise : slope;
  }

  // Enough for a heading with its two ends and 8 facings. A path needs at most 8: two ends, 4
  // waypoints and 2 touches.
  FixedVec<Knot, 10> knots_;
};

double rounded(double x) { return std::floor(x * 1000 + 0.5) / 1000; }
Vec2 rounded(Vec2 v) { return {rounded(v.x), rounded(v.y)}; }

double wrapped(double angle) {
  const double turns = std::floor((angle + num::pi) / (2 * num::pi));
  // The margin keeps π rounded up to 3.142 from flipping to the negative side. An angle of 7
  // becomes 0.717.
  return std::abs(angle) <= num::pi + 0.0005 ? angle : angle - turns * 2 * num::pi;
}

Curve headingCurve(const ClipRow& row) {
  Curve heading;
  // The two ends go in first, so a facing at the same frame can't replace them.
  heading.add(0, 0);
  heading.add(row.transition, row.turn + row.spins * 2 * num::pi);
  for (const ClipRow::Facing& facing : row.facings) heading.add(facing.frame, facing.angle);
  heading.finish(0, 0);
  return heading;
}

struct Path {
  Curve x, y;

  void add(int frame, Vec2 p) { x.add(frame, p.x), y.add(frame, p.y); }
  Vec2 positionAt(int frame) const { return {x.valueAt(frame), y.valueAt(frame)}; }
};

Path pathCurve(const ClipRow& row, const Curve& heading) {
  Path path;
  int last = row.transition;
  path.add(0, {});
  path.add(row.transition, row.target);
  for (const ClipRow::Waypoint& waypoint : row.waypoints) path.add(waypoint.frame, waypoint.position);
  for (const ClipRow::Touch& touch : row.touches) {
    // Places the athlete so that the ball lies at `offset` from him. For a ball at (0.2, 2.04), an
    // offset of (0.14, 0.35) and heading 0, he stands at (0.06, 1.69).
    path.add(touch.frame, touch.ball - rotate(touch.offset, heading.valueAt(touch.frame)));
    last = std::max(last, touch.frame);
  }
  std::optional<double> enterX, enterY, leaveX, leaveY;
  if (row.entryVelocity) {
    enterX = row.entryVelocity->x / framesPerSecond;
    enterY = row.entryVelocity->y / framesPerSecond;
  }
  if (row.exitVelocity) {
    // The exit velocity is relative to his heading at the end. The entry velocity needs no
    // rotation, because the heading starts at 0.
    const Vec2 leave = rotate(*row.exitVelocity, heading.valueAt(last)) / framesPerSecond;
    leaveX = leave.x, leaveY = leave.y;
  }
  path.x.finish(enterX, leaveX);
  path.y.finish(enterY, leaveY);
  return path;
}

ClipPose step(const ClipPose& from, const ClipPose& to) {
  double turn = to.rotation - from.rotation;
  // Takes the short way round: from 3.1 to -3.1 is a turn of 0.083, not -6.2.
  if (std::abs(turn) > num::pi) turn -= std::copysign(2 * num::pi, turn);
  return {rounded(rotate(to.position - from.position, -from.rotation)), rounded(turn)};
}

void append(const ClipRow& row, std::vector<ClipFrame>& frames, const auto& poseAt) {
  // Frame 0 is the start pose, so a frame's number is also its index within the clip.
  frames.push_back({});
  for (int i = 1; i <= row.transition + row.overlap; ++i) {
    // The end pose comes straight from the row, whatever the curve, recording or mirrored clip
    // says.
    const ClipPose pose = i == row.transition ? ClipPose{row.target, row.turn} : poseAt(i);
    frames.push_back({pose, step(frames.back().pose, pose)});
  }
}

}  // namespace

void appendFrames(const ClipRow& row, std::vector<ClipFrame>& frames) {
  if (!row.recording.empty()) {
    return append(row, frames, [&](int i) {
      // Recordings start at frame 1, since frame 0 is the same for each clip.
      const RecordedFrame& frame = row.recording[i - 1];
      return ClipPose{{frame.x, frame.y}, frame.rotation};
    });
  }
  const Curve heading = headingCurve(row);
  const Path path = pathCurve(row, heading);
  append(row, frames,
         [&](int i) { return ClipPose{rounded(path.positionAt(i)), rounded(wrapped(heading.valueAt(i)))}; });
}

// `original` needs an entry for each frame up to the end of `row`'s overlap.
void appendMirroredFrames(const ClipRow& row, std::span<const ClipFrame> original,
                          std::vector<ClipFrame>& frames) {
  append(row, frames, [&](int i) {
    const ClipPose& pose = original[i].pose;
    return ClipPose{{-pose.position.x, pose.position.y}, -pose.rotation};
  });
}

}  // namespace emulator
