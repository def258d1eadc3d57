// Finds the defenders who can steal the ball from a dribbler or foul him.
#include "emulator/animations/ClipMath.h"
#include "emulator/athlete/duels/Duel.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

// ---- Defenders who get an attempt ----

constexpr double tackleReach = 5, closeDistance = 1;
constexpr double maxTackleAngle = 120 * num::degree;

// ---- Clips that bring the foot to the ball ----

struct Limits {
  double sqrMiss;    // largest squared distance from foot to ball, in m^2
  double cosOfTurn;  // of the largest turn towards the ball
};
// Ordinary sliding tackles have the same limits as other steals. The skill `SlidingTackle` reaches further.
constexpr Limits stealLimits{1.5, 0}, slidingSkillLimits{4, 0}, foulLimits{1, 0.5};
constexpr double foulAheadOfBall = 0.5;  // m

struct Tackle {
  const Clip* clip = nullptr;
  Time time = 0;  // until the touch
  Vec2 touchPosition{};
  double sqrMiss = 0;  // m^2
};

Vec2 reachOf(const Athlete& defender, const Clip& clip) {
  return vyrotate(clip.firstTouchBallPosition, defender.bodyDirection);
}

// Assumes that the defender first turns towards the ball.
std::optional<Tackle> tackle(const Athlete& defender, const Clip& clip, Time time, Vec2 ball,
                             const Limits& limits) {
  const Vec2 reach = reachOf(defender, clip), toBall = ball - defender.position;
  const double length = magnitude(reach), distance = magnitude(toBall), miss = length - distance;
  if (!num::gt(dot(reach, toBall), limits.cosOfTurn * length * distance)) return {};
  return Tackle{.clip = &clip,
                .time = time,
                .touchPosition = defender.position + toBall * (length / distance),
                .sqrMiss = miss * miss};
}

ClipStart startOf(const Athlete& defender, const Tackle& tackle) {
  const double turn = sangle(reachOf(defender, *tackle.clip), tackle.touchPosition - defender.position);
  return {tackle.clip, rotate(defender.bodyDirection, turn)};
}

struct Dribble {
  const Athlete& dribbler;
  const Clip& clip;

  Time touchTime(const Clip& tackle) const { return std::min(tackle.firstTouch, clip.time); }
  // The ball keeps the distance from the dribbler that it has at his first touch.
  Vec2 ballPosition(Time time, double ahead = 0) const {
    const ClipPose pose = lerp(clip, time);
    const Vec2 ballOffset = clip.firstTouchBallPosition - firstTouchPose(clip).position;
    return positionAtOffset(dribbler,
                            pose.position + ballOffset + rotate(direction::forward, pose.rotation) * ahead);
  }
};

std::optional<StealCandidate> findSteal(const Dribble& dribble, Athlete& defender, Tag clips,
                                        const Limits& limits) {
  Best<Tackle> best;
  for (const ClipId id : clipsWithTag(clips)) {
    const Time time = dribble.touchTime(clip(id));
    if (const auto steal = tackle(defender, clip(id), time, dribble.ballPosition(time), limits))
      best.offer(*steal, -steal->sqrMiss);
  }
  if (!best.chosen || num::gt(best.chosen->sqrMiss, limits.sqrMiss)) return {};
  const Tackle& steal = *best.chosen;
  return StealCandidate{.dribbleTimeBeforeStolen = steal.time,
                        .stealPosition = steal.touchPosition,
                        .stealAnimation = startOf(defender, steal),
                        .stealAthlete = &defender};
}

// Returns nothing for the rest of the pitch, where nobody fouls.
std::optional<MatchState> restartAfterFoul(Vec2 foul, int sign) {
  if (field::isInCenterDirectFreeKickArea(foul, sign)) return MatchState::CenterDirectFreeKick;
  if (field::isInWingDirectFreeKickArea(foul, sign)) return MatchState::WingDirectFreeKick;
  if (field::isInPenaltyArea(foul, sign)) return MatchState::PenaltyKick;
  return {};
}

std::optional<FoulCandidate> findFoul(const Dribble& dribble, Athlete& defender, Tag clips) {
  FixedVec<Tackle, 24> fitting;
  for (const ClipId id : clipsWithTag(clips)) {
    const Time time = dribble.touchTime(clip(id));
    const auto foul =
        tackle(defender, clip(id), time, dribble.ballPosition(time, foulAheadOfBall), foulLimits);
    if (foul && num::lt(foul->sqrMiss, foulLimits.sqrMiss) &&
        restartAfterFoul(foul->touchPosition, sign(dribble.dribbler))) {
      fitting.push_back(*foul);
    }
  }
  if (fitting.empty()) return {};
  const Tackle foul = *selector::randomSelect(fitting, rng(defender));
  return FoulCandidate{.dribbleTimeBeforeFouled = foul.time,
                       .foulPosition = foul.touchPosition,
                       .destMatchState = *restartAfterFoul(foul.touchPosition, sign(dribble.dribbler)),
                       .foulAnimation = startOf(defender, foul),
                       .foulAthlete = &defender};
}

bool canTackle(const Athlete& dribbler, const Athlete& defender) {
  const Vec2 toDefender = defender.position - dribbler.position;
  return num::le(sqrmagnitude(toDefender), tackleReach * tackleReach) && isInterruptible(defender) &&
         (num::lt(angle(dribbler.bodyDirection, toDefender), maxTackleAngle) ||
          num::le(sqrmagnitude(toDefender), closeDistance * closeDistance));
}

}  // namespace

DribbleThreats getCandidateStealsAndFouls(Athlete& dribbler, const Clip* dribbleClip,
                                          bool onlySlidingSteals) {
  if (!dribbleClip && !dribbler.clips.queue.empty()) dribbleClip = dribbler.clips.queue.front().clip;
  if (!dribbleClip) return {};
  const Dribble dribble{dribbler, *dribbleClip};
  const Tag foulClips =
      field::isInPenaltyArea(dribbler.position, sign(dribbler)) ? Tag::FoulFierce : Tag::Foul;

  DribbleThreats threats;
  for (Athlete* defender : dribbler.enemyTeam->athletes) {
    if (!canTackle(dribbler, *defender)) continue;
    std::optional<StealCandidate> steal;
    if (!onlySlidingSteals) steal = findSteal(dribble, *defender, Tag::Steal, stealLimits);
    if (!steal) {
      steal = findSteal(dribble, *defender, Tag::SlidingTackle,
                        onlySlidingSteals ? slidingSkillLimits : stealLimits);
    }
    if (steal) threats.steals.push_back(*steal);
    if (const auto foul = findFoul(dribble, *defender, foulClips)) threats.fouls.push_back(*foul);
  }
  return threats;
}

}  // namespace emulator
