// Who can steal the ball from a dribbler or foul him, with which clip, when and where.
#include "emulator/animations/ClipMath.h"
#include "emulator/athlete/duels/Duel.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

// ---- Who gets a try ----

constexpr double tackleReach = 5, closeBy = 1;     // m from the dribbler
constexpr double tackledFrom = 120 * num::degree;  // from the dribbler's facing, to either side
constexpr double foulAheadOfBall = 0.5;            // m

// Where a defender must have the ball, and when, to try for it. This decides how often defenders win the ball
// or foul; the clips only show it.
struct Reach {
  Time after;
  double nearest, farthest;  // m
  double turn;               // from his facing, to either side
};
constexpr Reach standing{0.4_s, 0, 2, 90 * num::degree};
constexpr Reach sliding{0.7_s, 1, 4, 90 * num::degree};
constexpr Reach slidingBySkill{0.7_s, 0.3, 5, 90 * num::degree};
constexpr Reach fouling{0.4_s, 0, 5, 120 * num::degree};

bool canReach(const Athlete& defender, Vec2 ball, const Reach& reach) {
  const Vec2 way = ball - defender.position;
  return field::Span{reach.nearest, reach.farthest}.contains(magnitude(way)) &&
         num::le(angle(defender.bodyDirection, way), reach.turn);
}

// ---- Which clip shows it ----

constexpr double nearMiss = 1;  // m^2; clips that miss the ball by no more are as good as any

struct Tackle {
  const Clip* clip = nullptr;
  Time time = 0;  // until the touch
  Vec2 start{};   // facing
  Vec2 touch{};
  double missedBy = 0;  // squared distance to the ball, in m^2
};

// The defender turns toward the ball as he starts. So he misses it only by as much as the clip reaches too
// far or too short.
Tackle tackle(const Athlete& defender, const Clip& clip, Time time, Vec2 ball) {
  const Vec2 reach = vyrotate(clip.firstTouchBallPosition, defender.bodyDirection);
  const Vec2 way = ball - defender.position;
  const double turn = sangle(reach, way);
  const double missed = magnitude(reach) - magnitude(way);
  return {.clip = &clip,
          .time = time,
          .start = rotate(defender.bodyDirection, turn),
          .touch = defender.position + rotate(reach, turn),
          .missedBy = missed * missed};
}

struct Dribble {
  const Athlete& dribbler;
  const Clip& clip;

  Time touchTime(const Clip& tackle) const { return std::min(tackle.firstTouch, clip.time); }
  // The ball at that time, or a point so far ahead of it.
  Vec2 ball(Time time, double ahead = 0) const {
    const ClipPose pose = lerp(clip, time);
    const Vec2 carried = clip.firstTouchBallPosition - firstTouchPose(clip).position;
    return toPitch(dribbler, pose.position + carried + rotate(direction::forward, pose.rotation) * ahead);
  }
};

std::optional<StealCandidate> findSteal(const Dribble& dribble, Athlete& defender, const Reach& reach,
                                        Tag clips) {
  if (!canReach(defender, dribble.ball(reach.after), reach)) return {};
  Best<Tackle> best;
  for (const ClipId id : taggedClips(clips)) {
    const Time time = dribble.touchTime(clip(id));
    const Tackle steal = tackle(defender, clip(id), time, dribble.ball(time));
    best.offer(steal, -steal.missedBy);
  }
  const Tackle& steal = *best.chosen;
  return StealCandidate{.dribbleTimeBeforeStolen = steal.time,
                        .stealPosition = steal.touch,
                        .stealAnimation = {steal.clip, steal.start},
                        .stealAthlete = &defender};
}

std::optional<MatchState> restartAfterFoul(Vec2 foul, int sign) {
  if (field::isInCenterDirectFreeKickArea(foul, sign)) return MatchState::CenterDirectFreeKick;
  if (field::isInWingDirectFreeKickArea(foul, sign)) return MatchState::WingDirectFreeKick;
  if (field::isInPenaltyArea(foul, sign)) return MatchState::PenaltyKick;
  return {};
}

// One draw, if he can foul at all.
std::optional<FoulCandidate> findFoul(const Dribble& dribble, Athlete& defender, Tag clips) {
  const Vec2 foul = dribble.ball(fouling.after, foulAheadOfBall);
  const auto restart = restartAfterFoul(foul, sign(dribble.dribbler));
  if (!restart || !canReach(defender, foul, fouling)) return {};
  Best<Tackle> nearest;
  SmallVec<Tackle, 24> fitting;
  for (const ClipId id : taggedClips(clips)) {
    const Tackle tried = tackle(defender, clip(id), dribble.touchTime(clip(id)), foul);
    nearest.offer(tried, -tried.missedBy);
    if (tried.missedBy <= nearMiss) fitting.push_back(tried);
  }
  const Tackle shown = selector::randomSelect(fitting, rng(defender)).value_or(*nearest.chosen);
  return FoulCandidate{.dribbleTimeBeforeFouled = shown.time,
                       .foulPosition = foul,
                       .destMatchState = *restart,
                       .foulAnimation = {shown.clip, shown.start},
                       .foulAthlete = &defender};
}

bool canTackle(const Athlete& dribbler, const Athlete& defender) {
  const Vec2 way = defender.position - dribbler.position;
  return num::le(sqrmagnitude(way), tackleReach * tackleReach) && canBeInterruptible(defender) &&
         (num::lt(angle(dribbler.bodyDirection, way), tackledFrom) ||
          num::le(sqrmagnitude(way), closeBy * closeBy));
}

}  // namespace

DribbleThreats getCandidateStealsAndFouls(Athlete& dribbler, const Clip* dribbleClip, bool withSlidingSkill) {
  if (!dribbleClip && !dribbler.clips.queue.empty()) dribbleClip = dribbler.clips.queue.front().clip;
  if (!dribbleClip) return {};
  const Dribble dribble{dribbler, *dribbleClip};
  const Tag foulClips =
      field::isInPenaltyArea(dribbler.position, sign(dribbler)) ? Tag::FoulFierce : Tag::Foul;

  DribbleThreats threats;
  for (Athlete* defender : dribbler.enemyTeam->athletes) {
    if (!canTackle(dribbler, *defender)) continue;
    auto steal = withSlidingSkill ? findSteal(dribble, *defender, slidingBySkill, Tag::SlidingTackle)
                                  : findSteal(dribble, *defender, standing, Tag::Steal);
    if (!steal && !withSlidingSkill) steal = findSteal(dribble, *defender, sliding, Tag::SlidingTackle);
    if (steal) threats.steals.push_back(*steal);
    if (const auto foul = findFoul(dribble, *defender, foulClips)) threats.fouls.push_back(*foul);
  }
  return threats;
}

}  // namespace emulator
