// Short dribbles that prepare an athlete's next action, such as a pass or a shot
#include "emulator/athlete/Core.h"
#include "emulator/athlete/dribbling/Dribble.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/state/Match.h"
#include "emulator/team/TeamRoster.h"

namespace emulator {
namespace {

using num::degree;
constexpr double maxAngleToPass = 120 * degree, maxAngleToGoal = 90 * degree, maxAngleToCross = 105 * degree;
constexpr double maxAngleAlongPitch = 30 * degree;
constexpr double clearPathAngle = 60 * degree;
constexpr double edgeMargin = 0.5, crossEdgeMargin = 2;
constexpr double minShotDistance = 9;

// ---- Before a pass: the clip that ends facing the receiver best ----

Vec2 wantedFacing(const Athlete& athlete) {
  const PassAction* pass = athlete.decision.chosen<PassAction>();
  if (!pass || field::isInCrossLowArea(athlete.position, sign(athlete))) return athlete.team->forward();
  return norm(pass->targetPosition - athlete.position);
}

bool isPathClear(const Athlete& athlete, const Clip& clip) {
  const Vec2 move = endPosition(athlete, clip) - athlete.position;
  return !hasEnemyAthleteInFront(athlete, move, magnitude(move), clearPathAngle);
}

bool staysOnPitch(const Athlete& athlete, const Clip& clip) {
  return field::isInside(endPosition(athlete, clip)) &&
         field::isInside(positionAtOffset(athlete, clip.firstTouchBallPosition)) &&
         field::isInside(positionAtOffset(athlete, clip.lastTouchBallPosition));
}

// `mustLeadToPass` allows only clips that start smoothly, avoid opponents, and don't turn away from the
// receiver.
struct PassAdjustSearch {
  Tag tag;
  bool mustLeadToPass, mustStayOnPitch;
};
// Tried in this order until one finds a clip
constexpr PassAdjustSearch passAdjustSearches[] = {
    {Tag::MovePassAdjust, true, true},
    {Tag::StayPassAdjust, false, true},
    {Tag::MovePassAdjust, true, false},
    {Tag::MovePassAdjust, false, false},
};

const Clip* selectPassAdjustAnimation(const Athlete& athlete, const PassAdjustSearch& search) {
  const Vec2 wantedDirection = wantedFacing(athlete);
  Best<const Clip*> best;
  for (const ClipId id :
       search.mustLeadToPass ? possibleNextClipsOrAll(athlete, search.tag) : clipsWithTag(search.tag)) {
    const double deviation = angle(endBodyDirection(athlete, clip(id)), wantedDirection);
    if (search.mustLeadToPass && (num::gt(deviation, maxAngleToPass) || !isPathClear(athlete, clip(id))))
      continue;
    if (search.mustStayOnPitch && !staysOnPitch(athlete, clip(id))) continue;
    best.offer(&clip(id), -deviation);
  }
  return best.chosen.value_or(nullptr);
}

// ---- The other adjustments: any matching clip of the tag. Draws no random number if none matches ----

template <class Fits>
bool chooseAdjustAction(Athlete& athlete, Tag tag, Fits fits) {
  FixedVec<ClipId, 64> fitting;
  for (const ClipId id : clipsWithTag(tag)) {
    if (fits(endPosition(athlete, clip(id)), endBodyDirection(athlete, clip(id)))) fitting.push_back(id);
  }
  if (fitting.empty()) return false;
  athlete.decision.chosenDPSAction =
      DribbleAction{.clip = selectAnimation(athlete, std::span<const ClipId>(fitting)), .label = label(tag)};
  return true;
}

}  // namespace

void choosePassAdjustAction(Athlete& athlete) {
  for (const PassAdjustSearch& search : passAdjustSearches) {
    const Clip* found = selectPassAdjustAnimation(athlete, search);
    if (!found) continue;
    // All these clips get the same label, by which `adjustDPS` counts and limits them.
    athlete.decision.chosenDPSAction = DribbleAction{.clip = found, .label = label(Tag::MovePassAdjust)};
    return;
  }
}

void chooseTurnAdjustAction(Athlete& athlete) {
  const Vec2 goal = enemyGoal(athlete);
  athlete.match->turnAdjustTimes += chooseAdjustAction(athlete, Tag::TurnAdjust, [&](Vec2 end, Vec2 facing) {
    return field::isInsideWithMargin(end, edgeMargin) && num::lt(angle(facing, goal - end), maxAngleToGoal);
  });
}

void chooseShootAdjustAction(Athlete& athlete) {
  const Vec2 goal = enemyGoal(athlete);
  athlete.match->shootAdjustTimes +=
      chooseAdjustAction(athlete, Tag::ShootAdjust, [&](Vec2 end, Vec2 facing) {
        return field::isInsideWithMargin(end, edgeMargin) && field::isInForceShootArea(end, sign(athlete)) &&
               num::lt(angle(facing, goal - end), maxAngleToGoal) &&
               !isCloserThan(end, goal, minShotDistance);
      });
}

bool hasMadeRoomForCross(const Athlete& athlete) {
  return isPlaying(athlete,
                   {label(Tag::CrossLowAdjust), ClipLabel::BreakThrough, label(Tag::ManualOperateDribble)});
}

bool chooseCrossLowAdjustAction(Athlete& athlete) {
  const Vec2 spot = getPenaltyKickPosition(*athlete.team);
  return chooseAdjustAction(athlete, Tag::CrossLowAdjust, [&](Vec2 end, Vec2 facing) {
    return field::isInsideWithMargin(end, crossEdgeMargin) && field::isInCrossLowArea(end, sign(athlete)) &&
           num::lt(angle(facing, spot - end), maxAngleToCross) &&
           (num::le(angle(facing, direction::forward), maxAngleAlongPitch) ||
            num::le(angle(facing, direction::back), maxAngleAlongPitch));
  });
}

}  // namespace emulator
