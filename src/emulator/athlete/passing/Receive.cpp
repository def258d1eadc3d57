#include "emulator/athlete/passing/Receive.h"

#include "emulator/athlete/Core.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/athlete/passing/FirstTime.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

constexpr double defendedDistance = 3;

// The receiver knocks the ball far ahead if he has enough free space around and ahead of him.
constexpr const char* largeStepClip = "B_D027_6";
constexpr double freeAround = 3, freeAroundAngle = num::pi * 4 / 3;
constexpr double freeAhead = 12.5, freeAheadAngle = num::pi / 3;
constexpr double minGoalDistance = 20;

const Clip& selectBestCatchAnimationToOneDirection(const Athlete& catcher, Vec2 direction,
                                                   std::span<const ClipId> clips) {
  Best<const Clip*> best;
  for (const ClipId id : clips) best.offer(&clip(id), -angle(endBodyDirection(catcher, clip(id)), direction));
  return **best.chosen;
}

const Clip& selectBestInterceptAnimation(const Athlete& catcher, Vec2 point, std::span<const ClipId> clips) {
  Best<const Clip*> best;
  for (const ClipId id : clips)
    best.offer(&clip(id), -sqrdist(positionAtOffset(catcher, clip(id).firstTouchBallPosition), point));
  return **best.chosen;
}

bool canTakeLargeStep(const Athlete& catcher, const IncomingBall& ball, const Clip& step) {
  const Vec2 facing = catcher.bodyDirection, goal = enemyGoal(catcher);
  return !ball.isHigh() && !isWithin(catcher.position, goal, minGoalDistance) &&
         field::isInLargeStepDribbleCatchArea(catcher.position, sign(catcher)) &&
         num::sign(facing.y) == num::sign(goal.y) &&
         field::isInside(positionAtOffset(catcher, step.targetPosition())) &&
         !hasEnemyAthleteInFront(catcher, facing, freeAround, freeAroundAngle) &&
         !hasEnemyAthleteInFront(catcher, facing, freeAhead, freeAheadAngle);
}

CatchChoice catchLeadPass(Athlete& catcher, const IncomingBall& ball) {
  static const Clip& largeStep = clipNamed(largeStepClip);
  if (canTakeLargeStep(catcher, ball, largeStep)) return {&largeStep, ClipLabel::LargeStepDribbleCatch};

  const Tag tag = getBestCatchAnimationType(catcher, ball.flight, true, false);
  FixedVec<ClipId, 256> fitting;
  for (const ClipId id : possibleNextClipsOrAll(catcher, tag)) {
    if (fits(clip(id).inAngle, ball.inAngle) &&
        field::isInsideWithMargins(endPosition(catcher, clip(id)), 0, 1))
      fitting.push_back(id);
  }
  const std::span<const ClipId> clips =
      fitting.empty() ? clipsWithTag(tag) : std::span<const ClipId>(fitting);
  if (tag == Tag::MoveCatchGround) return {selectAnimation(catcher, clips), label(tag)};
  return {&selectBestCatchAnimationToOneDirection(catcher, enemyGoal(catcher) - catcher.position, clips),
          label(tag)};
}

CatchChoice catchStanding(Athlete& catcher, const IncomingBall& ball) {
  const Tag tag = getBestCatchAnimationType(catcher, ball.flight, false, ball.isInterception);
  if (ball.isInterception)
    return {&selectBestInterceptAnimation(catcher, ball.pass.targetPosition, clipsWithTag(tag)), label(tag)};
  return {&selectBestCatchAnimationToOneDirection(catcher, enemyGoal(catcher) - catcher.position,
                                                  clipsWithTag(tag)),
          label(tag)};
}

}  // namespace

void selectBestCatchAnimation(Athlete& catcher, PassType flight, bool isLeadPass, bool isInterception) {
  PassTask* pass = ball(catcher).currentPass();
  if (!pass) return;
  const IncomingBall incoming{.pass = *pass,
                              .flight = flight,
                              .isLeadPass = isLeadPass,
                              .isInterception = isInterception,
                              .inAngle = sangle(catcher.bodyDirection, -ball(catcher).flight.direction)};
  if (!isInterception)
    catcher.match->cornerKickDefender = catcher.match->wingDirectFreeKickDefender = nullptr;
  if (chooseFirstTimePlay(catcher, incoming)) return;
  pass->catchAnimation = isLeadPass ? catchLeadPass(catcher, incoming) : catchStanding(catcher, incoming);
  catcher.team->continuousCatchPassCount = catcher.enemyTeam->continuousCatchPassCount = 0;
}

Tag getBestCatchAnimationType(Athlete& catcher, PassType flight, bool isLeadPass, bool isInterception) {
  const bool isHigh = flight == PassType::High;
  if (isInterception && catcher.isGoalkeeper() && field::isInPenaltyArea(catcher.position, -sign(catcher))) {
    catcher.graspBall = true;
    return isHigh ? Tag::InterceptHighGK : Tag::InterceptGK;
  }
  if (catcher.upComingAction == UpComingAction::KickOffPass2) return Tag::StayCatch;
  if (isInterception && !isHigh) return Tag::Intercept;
  if (isLeadPass) return isHigh ? Tag::MoveCatchHigh : Tag::MoveCatchGround;

  const bool isDefended = !findEnemyAthletesInCircle(catcher, catcher.position, defendedDistance).empty();
  if (isHigh) return isDefended ? Tag::StayCatchHighDef : Tag::StayCatchHighNoDef;
  if (isDefended) return Tag::StayCatchGroundDef;
  if (field::isInFrontCourtArea(catcher.position, sign(catcher))) return Tag::StayCatchGroundNoDefFront;
  if (field::isInBackCourtArea(catcher.position, sign(catcher))) return Tag::StayCatchGroundNoDefBack;
  return Tag::StayCatchGroundNoDef;
}

}  // namespace emulator
