#include "emulator/athlete/passing/Receive.h"

#include <algorithm>

#include "emulator/Match.h"
#include "emulator/MatchLog.h"
#include "emulator/athlete/Choice.h"
#include "emulator/athlete/Core.h"
#include "emulator/athlete/dribbling/Dribble.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/athlete/passing/PassChoice.h"
#include "emulator/athlete/passing/PassPlay.h"
#include "emulator/athlete/passing/SkillPass.h"
#include "emulator/athlete/shooting/Shoot.h"
#include "emulator/skills/Buffs.h"
#include "emulator/skills/SkillTable.h"
#include "emulator/skills/SkillTriggers.h"

namespace emulator {
namespace {

using num::sqr;

constexpr int mostCatchPasses = 5;  // first-time passes of a side in a row
constexpr double longestCatchPassGround = 20, longestCatchPassHigh = 15;  // m
constexpr double interceptPassFrom = 10, interceptPassTo = 25;

constexpr double defendedWithin = 3;  // m to the nearest opponent

// A receiver with so much room ahead pushes the ball far into it.
constexpr const char* largeStepClip = "B_D027_6";
constexpr double freeAround = 3, freeAroundAngle = num::pi * 4 / 3;
constexpr double freeAhead = 12.5, freeAheadAngle = num::pi / 3;
constexpr double leastGoalDistance = 20;

// The ball as it comes, and where it could go. Angles are seen from the catcher's facing.
struct Incoming {
  PassTask& pass;
  PassType flight;
  bool isLeadPass, isInterception;
  double inAngle;    // where it comes from
  double goalAngle;  // the goal that he attacks

  bool isHigh() const { return flight == PassType::High; }
  bool isThroughBall() const { return pass.skillName == SkillId::ThroughBall; }
};

double angleTo(const Athlete& athlete, Vec2 point) {
  return sangle(athlete.bodyDirection, point - athlete.position);
}

bool fits(const std::optional<AngleWindow>& window, double angle) {
  return !window || window->contains(angle);
}

// A clip that takes the ball as it comes and sends it on at the angle; null when there is none.
const Clip* pickClip(Athlete& catcher, Tag tag, double inAngle, double outAngle) {
  SmallVec<ClipId, 64> fitting;
  for (const ClipId id : taggedClips(tag)) {
    if (fits(clip(id).inAngle, inAngle) && fits(clip(id).outAngle, outAngle)) fitting.push_back(id);
  }
  return fitting.empty() ? nullptr : selectAnimation(catcher, fitting);
}

const Clip* pickClipOrAny(Athlete& catcher, Tag tag, double inAngle, double outAngle) {
  const Clip* fitting = pickClip(catcher, tag, inAngle, outAngle);
  return fitting ? fitting : selectAnimation(catcher, taggedClips(tag));
}

bool take(Athlete& catcher, const Incoming& ball, const Clip* clip, Tag tag, CatchType type,
          const std::optional<PassAction>& passOn = {}) {
  if (!clip) return false;
  catcher.decision.catchType = type;
  ball.pass.catchAnimation = CatchChoice{clip, label(tag), passOn};
  return true;
}

// ---- At goal ----

bool finish(Athlete& catcher, const Incoming& ball, const Clip* clip, Tag tag, CatchType type) {
  if (clip) judgeKnifeGuard(catcher);
  return take(catcher, ball, clip, tag, type);
}

SkillId drawFinishingSkill(Athlete& catcher, const Incoming& ball) {
  SmallVec<selector::Chance<SkillId>, 2> skills;
  const auto offer = [&](SkillId skill, const field::Region& area) {
    if (ball.isHigh() && !ball.isThroughBall() && getCooldownSkill(catcher, skill) &&
        area(catcher.position, sign(catcher))) {
      skills.push_back({skill, probability(skill)});
    }
  };
  offer(SkillId::VolleyShoot, field::isInVolleyShootArea);
  offer(SkillId::PowerfulHeader, field::isHeaderArea);
  selector::limitToOne(skills);
  const auto drawn = selector::random(skills, rng(catcher));
  return drawn ? drawn->key : SkillId::None;
}

bool shootFirstTime(Athlete& catcher, const Incoming& ball) {
  const auto clip = [&](Tag tag) { return pickClip(catcher, tag, ball.inAngle, ball.goalAngle); };
  const auto anyClip = [&](Tag tag) { return pickClipOrAny(catcher, tag, ball.inAngle, ball.goalAngle); };
  const auto isIn = [&](const field::Region& area) { return area(catcher.position, sign(catcher)); };

  const SkillId skill = drawFinishingSkill(catcher, ball);
  if (skill == SkillId::VolleyShoot)
    return finish(catcher, ball, anyClip(Tag::VolleyShoot), Tag::VolleyShoot, CatchType::VolleyShoot);
  if (skill == SkillId::PowerfulHeader)
    return finish(catcher, ball, anyClip(Tag::Header), Tag::Header, CatchType::PowerfulHeader);

  const bool isCross = ball.isHigh() && !ball.isThroughBall();
  if (isCross && isIn(field::isHeaderArea) &&
      finish(catcher, ball, clip(Tag::Header), Tag::Header, CatchType::NormalHeader)) {
    return true;
  }
  if ((ball.isThroughBall() || (!ball.isHigh() && isIn(field::isInForceShootArea))) &&
      take(catcher, ball, clip(Tag::CatchShoot), Tag::CatchShoot, CatchType::OffTheBall)) {
    return true;
  }
  if (ball.pass.skillName == SkillId::OverHeadBall) {
    return finish(catcher, ball, anyClip(Tag::VolleyShoot), Tag::VolleyShoot,
                  getCooldownSkill(catcher, SkillId::VolleyShoot) ? CatchType::VolleyShoot
                                                                  : CatchType::NormalVolleyShoot);
  }
  return isCross && isIn(field::isInVolleyShootArea) &&
         finish(catcher, ball, clip(Tag::VolleyShoot), Tag::VolleyShoot, CatchType::NormalVolleyShoot);
}

// ---- Passed on at once ----

bool crossFirstTime(Athlete& catcher, const Incoming& ball) {
  if (ball.isHigh() || !field::isInCrossLowArea(catcher.position, sign(catcher)) ||
      !judgeCrossLowTeammate(catcher)) {
    return false;
  }
  PassAction cross = *catcher.decision.chosen<PassAction>();
  cross.type = PassType::High;
  const Clip* clip = pickClip(catcher, Tag::CrossPass, ball.inAngle, angleTo(catcher, cross.targetPosition));
  return take(catcher, ball, clip, Tag::CrossPass, CatchType::CatchCrossPass, cross);
}

Tag catchPassTag(const Incoming& ball) { return ball.isHigh() ? Tag::CatchPassHigh : Tag::CatchPassGround; }

bool mayPassFirstTime(const Athlete& catcher, const Incoming& ball) {
  const bool canTakeIt = std::ranges::any_of(taggedClips(catchPassTag(ball)),
                                             [&](ClipId id) { return fits(clip(id).inAngle, ball.inAngle); });
  return canTakeIt && !catcher.team->inManualOperating && (!ball.isHigh() || !catcher.isGoalkeeper()) &&
         catcher.team->continuousCatchPassCount < mostCatchPasses &&
         field::isInCatchPassArea(catcher.position, sign(catcher));
}

bool passFirstTime(Athlete& catcher, const Incoming& ball) {
  if (!mayPassFirstTime(catcher, ball)) return false;
  calculateDribble(catcher);
  calculatePass(catcher);
  calculateShoot(catcher);
  const Tag tag = catchPassTag(ball);
  const double longest = ball.isHigh() ? longestCatchPassHigh : longestCatchPassGround;
  for (const auto& [action, weight] : getNHighestScoreActionAndScore(catcher, 3)) {
    const auto* best = std::get_if<PassAction>(&action);
    if (!best) return false;
    if (!num::lt(sqrdist(catcher.position, best->targetPosition), sqr(longest))) continue;
    PassAction pass = *best;
    pass.type = ball.flight;
    const Clip* clip = pickClip(catcher, tag, ball.inAngle, angleTo(catcher, pass.targetPosition));
    if (!take(catcher, ball, clip, tag, CatchType::CatchPass, pass)) continue;
    int& count = catcher.team->continuousCatchPassCount;
    count = ball.isHigh() ? mostCatchPasses : count + 1;
    return true;
  }
  return false;
}

// The pass to a team-mate near enough that leads least far up or down the pitch.
std::optional<PassAction> selectBestInterceptPassTargetInCircle(Athlete& catcher, double inAngle) {
  std::optional<PassAction> best;
  double leastWay = std::numeric_limits<double>::infinity();
  for (Athlete* receiver : findAthletesInCircle(catcher, catcher.position, *catcher.team, interceptPassTo)) {
    if (receiver->isGoalkeeper()) continue;
    for (const CandidatePoint& point : getCandidateTargetPositionsForOneAthlete(catcher, *receiver)) {
      const Vec2 target = point.targetPosition;
      const double sqrLength = sqrdist(catcher.position, target);
      if (!field::isInsideEx(target, targetMargin) || num::lt(sqrLength, sqr(interceptPassFrom)) ||
          num::gt(sqrLength, sqr(interceptPassTo)) ||
          !pickClip(catcher, Tag::CatchPassHigh, inAngle, angleTo(catcher, target))) {
        continue;
      }
      const double way = std::abs(catcher.position.y - target.y);
      if (way >= leastWay) continue;
      leastWay = way;
      best = {.targetAthlete = receiver, .targetPosition = target, .type = PassType::High};
    }
  }
  return best;
}

bool passOnInterception(Athlete& catcher, const Incoming& ball) {
  if (!ball.isHigh() || catcher.isGoalkeeper()) return false;
  const auto pass = selectBestInterceptPassTargetInCircle(catcher, ball.inAngle);
  if (!pass) return false;
  const Clip* clip =
      pickClip(catcher, Tag::InterceptPassHigh, ball.inAngle, angleTo(catcher, pass->targetPosition));
  if (!take(catcher, ball, clip, Tag::InterceptPassHigh, CatchType::InterceptCatchPass, pass)) return false;
  catcher.team->continuousCatchPassCount = mostCatchPasses;
  catcher.enemyTeam->continuousCatchPassCount = 0;
  catcher.decision.isInterceptOrStealBallNoCounterAttack = false;
  return true;
}

// ---- Caught ----

const Clip& selectBestCatchAnimationToOneDirection(const Athlete& catcher, Vec2 direction,
                                                   std::span<const ClipId> clips) {
  Best<const Clip*> best;
  for (const ClipId id : clips) best.offer(&clip(id), -angle(endFacing(catcher, clip(id)), direction));
  return **best.chosen;
}

const Clip& selectBestInterceptAnimation(const Athlete& catcher, Vec2 point, std::span<const ClipId> clips) {
  Best<const Clip*> best;
  for (const ClipId id : clips)
    best.offer(&clip(id), -sqrdist(toPitch(catcher, clip(id).firstTouchBallPosition), point));
  return **best.chosen;
}

bool canTakeLargeStep(const Athlete& catcher, const Incoming& ball, const Clip& step) {
  const Vec2 facing = catcher.bodyDirection, goal = enemyGoal(catcher);
  return !ball.isHigh() && num::gt(sqrdist(catcher.position, goal), sqr(leastGoalDistance)) &&
         field::isInLargeStepDribbleCatchArea(catcher.position, sign(catcher)) &&
         num::sign(facing.y) == num::sign(goal.y) &&
         field::isInside(toPitch(catcher, step.targetPosition())) &&
         !hasEnemyAthleteInFront(catcher, facing, freeAround, freeAroundAngle) &&
         !hasEnemyAthleteInFront(catcher, facing, freeAhead, freeAheadAngle);
}

CatchChoice catchLeadPass(Athlete& catcher, const Incoming& ball) {
  static const Clip& largeStep = clipNamed(largeStepClip);
  if (canTakeLargeStep(catcher, ball, largeStep)) return {&largeStep, ClipLabel::LargeStepDribbleCatch};

  const Tag tag = getBestCatchAnimationType(catcher, ball.flight, true, false);
  SmallVec<ClipId, 256> fitting;
  for (const ClipId id : followUpClips(catcher, tag)) {
    if (fits(clip(id).inAngle, ball.inAngle) && field::isInsideExXY(endPosition(catcher, clip(id)), 0, 1))
      fitting.push_back(id);
  }
  const std::span<const ClipId> clips = fitting.empty() ? taggedClips(tag) : std::span<const ClipId>(fitting);
  if (tag == Tag::MoveCatchGround) return {selectAnimation(catcher, clips), label(tag)};
  return {&selectBestCatchAnimationToOneDirection(catcher, enemyGoal(catcher) - catcher.position, clips),
          label(tag)};
}

CatchChoice catchStanding(Athlete& catcher, const Incoming& ball) {
  const Tag tag = getBestCatchAnimationType(catcher, ball.flight, false, ball.isInterception);
  if (ball.isInterception)
    return {&selectBestInterceptAnimation(catcher, ball.pass.targetPosition, taggedClips(tag)), label(tag)};
  return {&selectBestCatchAnimationToOneDirection(catcher, enemyGoal(catcher) - catcher.position,
                                                  taggedClips(tag)),
          label(tag)};
}

}  // namespace

void selectBestCatchAnimation(Athlete& catcher, PassType flight, bool isLeadPass, bool isInterception) {
  PassTask* pass = ball(catcher).anyPass();
  if (!pass) return;
  const Incoming incoming{.pass = *pass,
                          .flight = flight,
                          .isLeadPass = isLeadPass,
                          .isInterception = isInterception,
                          .inAngle = sangle(catcher.bodyDirection, -ball(catcher).flight.direction),
                          .goalAngle = angleTo(catcher, enemyGoal(catcher))};
  if (isInterception) {
    if (passOnInterception(catcher, incoming)) return;
  } else {
    catcher.match->cornerKickDefender = catcher.match->wingDirectFreeKickDefender = nullptr;
    if (catcher.upComingAction != UpComingAction::KickOffPass2 && !catcher.decision.willBeOffside) {
      if (shootFirstTime(catcher, incoming)) return;
      if (!getIsPreferCutting(catcher) &&
          (crossFirstTime(catcher, incoming) || passFirstTime(catcher, incoming))) {
        return;
      }
    }
  }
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

  const bool isDefended = !findEnemyAthletesInCircle(catcher, catcher.position, defendedWithin).empty();
  if (isHigh) return isDefended ? Tag::StayCatchHighDef : Tag::StayCatchHighNoDef;
  if (isDefended) return Tag::StayCatchGroundDef;
  if (field::isInFrontCourtArea(catcher.position, sign(catcher))) return Tag::StayCatchGroundNoDefFront;
  if (field::isInBackCourtArea(catcher.position, sign(catcher))) return Tag::StayCatchGroundNoDefBack;
  return Tag::StayCatchGroundNoDef;
}

}  // namespace emulator
