// Who can steal the ball from a dribbler or foul him, with which clip, when and where.
#include "emulator/animations/ClipMath.h"
#include "emulator/athlete/duels/Duel.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

constexpr double tackleReach = 5, closeBy = 1;   // m from the dribbler
constexpr double tackledFrom = 2 * num::pi / 3;  // from the dribbler's facing, to either side
constexpr double stealTurn = num::pi / 2, foulTurn = num::pi / 3;  // that a defender can turn as he starts
constexpr double foulAheadOfBall = 0.5, foulReach = 1;             // m

// How a clip would tackle.
struct Tackle {
  const Clip* clip = nullptr;
  Time time = 0;  // until the touch
  Vec2 start{};   // facing
  Vec2 touch{};
  double missedBy = 0;  // squared distance to the ball, in m^2
};

// The defender turns toward the ball as he starts. So he misses it only by as much as the clip reaches too
// far or too short.
std::optional<Tackle> tackle(const Athlete& defender, const Clip& clip, Time time, Vec2 ball,
                             double maxTurn) {
  const Vec2 reach = vyrotate(clip.firstTouchBallPosition, defender.bodyDirection);
  const Vec2 way = ball - defender.position;
  const double turn = sangle(reach, way);
  if (num::ge(std::abs(turn), maxTurn)) return {};
  const double missed = magnitude(reach) - magnitude(way);
  return Tackle{.clip = &clip,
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

std::optional<StealCandidate> findSteal(const Dribble& dribble, Athlete& defender, Tag clips, double reach) {
  Best<Tackle> best;
  for (const ClipId id : taggedClips(clips)) {
    const Time time = dribble.touchTime(clip(id));
    const auto steal = tackle(defender, clip(id), time, dribble.ball(time), stealTurn);
    if (steal) best.offer(*steal, -steal->missedBy);
  }
  if (!best.chosen || num::gt(best.chosen->missedBy, reach)) return {};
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
  SmallVec<FoulCandidate, 16> fouls;
  for (const ClipId id : taggedClips(clips)) {
    const Time time = dribble.touchTime(clip(id));
    const auto foul = tackle(defender, clip(id), time, dribble.ball(time, foulAheadOfBall), foulTurn);
    if (!foul || num::ge(foul->missedBy, foulReach)) continue;
    const auto restart = restartAfterFoul(foul->touch, sign(dribble.dribbler));
    if (!restart) continue;
    fouls.push_back({.dribbleTimeBeforeFouled = time,
                     .foulPosition = foul->touch,
                     .destMatchState = *restart,
                     .foulAnimation = {foul->clip, foul->start},
                     .foulAthlete = &defender});
  }
  if (fouls.empty()) return {};
  return selector::randomSelect(fouls, rng(defender));
}

bool canTackle(const Athlete& dribbler, const Athlete& defender) {
  const Vec2 way = defender.position - dribbler.position;
  return num::le(sqrmagnitude(way), tackleReach * tackleReach) && canBeInterruptible(defender) &&
         (num::lt(angle(dribbler.bodyDirection, way), tackledFrom) ||
          num::le(sqrmagnitude(way), closeBy * closeBy));
}

}  // namespace

DribbleThreats getCandidateStealsAndFouls(Athlete& dribbler, const Clip* dribbleClip, double reach,
                                          std::optional<Tag> stealClips) {
  if (!dribbleClip && !dribbler.clips.queue.empty()) dribbleClip = dribbler.clips.queue.front().clip;
  if (!dribbleClip) return {};
  const Dribble dribble{dribbler, *dribbleClip};
  const Tag foulClips =
      field::isInPenaltyArea(dribbler.position, sign(dribbler)) ? Tag::FoulFierce : Tag::Foul;

  DribbleThreats threats;
  for (Athlete* defender : dribbler.enemyTeam->athletes) {
    if (!canTackle(dribbler, *defender)) continue;
    auto steal = findSteal(dribble, *defender, stealClips.value_or(Tag::Steal), reach);
    if (!steal && !stealClips) steal = findSteal(dribble, *defender, Tag::SlidingTackle, reach);
    if (steal) threats.steals.push_back(*steal);
    if (const auto foul = findFoul(dribble, *defender, foulClips)) threats.fouls.push_back(*foul);
  }
  return threats;
}

}  // namespace emulator
