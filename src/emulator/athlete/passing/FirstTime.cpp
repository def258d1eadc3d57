#include "emulator/athlete/passing/FirstTime.h"

#include <algorithm>
#include <limits>

#include "emulator/athlete/Choice.h"
#include "emulator/athlete/Core.h"
#include "emulator/athlete/dribbling/Dribble.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/athlete/passing/PassChoice.h"
#include "emulator/athlete/passing/PassPoints.h"
#include "emulator/athlete/passing/SkillPass.h"
#include "emulator/athlete/shooting/Shoot.h"
#include "emulator/skills/Buffs.h"
#include "emulator/skills/SkillTable.h"
#include "emulator/skills/SkillTriggers.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

constexpr int maxCatchPassCount = 5;
constexpr double longestCatchPassGround = 20, longestCatchPassHigh = 15;  // m
constexpr double minInterceptPass = 10, maxInterceptPass = 25;

double angleTo(const Athlete& athlete, Vec2 point) {
  return sangle(athlete.bodyDirection, point - athlete.position);
}

const Clip* pickClip(Athlete& catcher, Tag tag, double inAngle, double outAngle) {
  FixedVec<ClipId, 64> fitting;
  for (const ClipId id : clipsWithTag(tag)) {
    if (fits(clip(id).inAngle, inAngle) && fits(clip(id).outAngle, outAngle)) fitting.push_back(id);
  }
  return fitting.empty() ? nullptr : selectAnimation(catcher, fitting);
}

const Clip* pickClipOrAny(Athlete& catcher, Tag tag, double inAngle, double outAngle) {
  const Clip* fitting = pickClip(catcher, tag, inAngle, outAngle);
  return fitting ? fitting : selectAnimation(catcher, clipsWithTag(tag));
}

bool choosePlay(Athlete& catcher, const IncomingBall& ball, const Clip* clip, Tag tag, CatchType type,
                const std::optional<PassAction>& passOn = {}) {
  if (!clip) return false;
  catcher.decision.catchType = type;
  ball.pass.catchAnimation = CatchChoice{clip, label(tag), passOn};
  return true;
}

// ---- First-time shots ----

bool chooseShot(Athlete& catcher, const IncomingBall& ball, const Clip* clip, Tag tag, CatchType type) {
  if (clip) judgeKnifeGuard(catcher);
  return choosePlay(catcher, ball, clip, tag, type);
}

SkillId drawFinishingSkill(Athlete& catcher, const IncomingBall& ball) {
  FixedVec<selector::Chance<SkillId>, 2> skills;
  const auto offer = [&](SkillId skill, const field::Region& area) {
    if (ball.isHigh() && !ball.isThroughBall() && getCooldownSkill(catcher, skill) &&
        area(catcher.position, sign(catcher))) {
      skills.push_back({skill, probability(skill)});
    }
  };
  offer(SkillId::VolleyShoot, field::isInVolleyShootArea);
  offer(SkillId::PowerfulHeader, field::isInHeaderArea);
  selector::capProbabilitySum(skills);
  const auto drawn = selector::random(skills, rng(catcher));
  return drawn ? drawn->key : SkillId::None;
}

bool shootFirstTime(Athlete& catcher, const IncomingBall& ball) {
  const double toGoal = angleTo(catcher, enemyGoal(catcher));
  const auto clip = [&](Tag tag) { return pickClip(catcher, tag, ball.inAngle, toGoal); };
  const auto anyClip = [&](Tag tag) { return pickClipOrAny(catcher, tag, ball.inAngle, toGoal); };
  const auto isIn = [&](const field::Region& area) { return area(catcher.position, sign(catcher)); };

  const SkillId skill = drawFinishingSkill(catcher, ball);
  if (skill == SkillId::VolleyShoot)
    return chooseShot(catcher, ball, anyClip(Tag::VolleyShoot), Tag::VolleyShoot, CatchType::VolleyShoot);
  if (skill == SkillId::PowerfulHeader)
    return chooseShot(catcher, ball, anyClip(Tag::Header), Tag::Header, CatchType::PowerfulHeader);

  const bool isCross = ball.isHigh() && !ball.isThroughBall();
  if (isCross && isIn(field::isInHeaderArea) &&
      chooseShot(catcher, ball, clip(Tag::Header), Tag::Header, CatchType::NormalHeader)) {
    return true;
  }
  if ((ball.isThroughBall() || (!ball.isHigh() && isIn(field::isInForceShootArea))) &&
      choosePlay(catcher, ball, clip(Tag::CatchShoot), Tag::CatchShoot, CatchType::OffTheBall)) {
    return true;
  }
  if (ball.pass.skillName == SkillId::OverHeadBall) {
    return chooseShot(catcher, ball, anyClip(Tag::VolleyShoot), Tag::VolleyShoot,
                      getCooldownSkill(catcher, SkillId::VolleyShoot) ? CatchType::VolleyShoot
                                                                      : CatchType::NormalVolleyShoot);
  }
  return isCross && isIn(field::isInVolleyShootArea) &&
         chooseShot(catcher, ball, clip(Tag::VolleyShoot), Tag::VolleyShoot, CatchType::NormalVolleyShoot);
}

// ---- First-time passes ----

bool crossFirstTime(Athlete& catcher, const IncomingBall& ball) {
  if (ball.isHigh() || !field::isInCrossLowArea(catcher.position, sign(catcher)) ||
      !judgeCrossLowTeammate(catcher)) {
    return false;
  }
  PassAction cross = *catcher.decision.chosen<PassAction>();
  cross.type = PassType::High;
  const Clip* clip = pickClip(catcher, Tag::CrossPass, ball.inAngle, angleTo(catcher, cross.targetPosition));
  return choosePlay(catcher, ball, clip, Tag::CrossPass, CatchType::CatchCrossPass, cross);
}

Tag catchPassTag(const IncomingBall& ball) {
  return ball.isHigh() ? Tag::CatchPassHigh : Tag::CatchPassGround;
}

bool mayPassFirstTime(const Athlete& catcher, const IncomingBall& ball) {
  const bool hasClip = std::ranges::any_of(clipsWithTag(catchPassTag(ball)),
                                           [&](ClipId id) { return fits(clip(id).inAngle, ball.inAngle); });
  return hasClip && !catcher.team->inManualOperating && (!ball.isHigh() || !catcher.isGoalkeeper()) &&
         catcher.team->continuousCatchPassCount < maxCatchPassCount &&
         field::isInCatchPassArea(catcher.position, sign(catcher));
}

bool passFirstTime(Athlete& catcher, const IncomingBall& ball) {
  if (!mayPassFirstTime(catcher, ball)) return false;
  calculateDribble(catcher);
  calculatePass(catcher);
  calculateShoot(catcher);
  const Tag tag = catchPassTag(ball);
  const double maxLength = ball.isHigh() ? longestCatchPassHigh : longestCatchPassGround;
  for (const auto& [action, weight] : getBestActions(catcher, 3)) {
    const auto* best = std::get_if<PassAction>(&action);
    if (!best) return false;
    if (!isCloserThan(catcher.position, best->targetPosition, maxLength)) continue;
    PassAction pass = *best;
    pass.type = ball.flight;
    const Clip* clip = pickClip(catcher, tag, ball.inAngle, angleTo(catcher, pass.targetPosition));
    if (!choosePlay(catcher, ball, clip, tag, CatchType::CatchPass, pass)) continue;
    int& count = catcher.team->continuousCatchPassCount;
    count = ball.isHigh() ? maxCatchPassCount : count + 1;  // no one-touch pass may follow a high one
    return true;
  }
  return false;
}

// Draws a random number if it returns true, because `pickClip` does. The results of matches depend on this.
bool canPassOnTo(Athlete& catcher, Vec2 target, double inAngle) {
  return field::isInsideWithMargin(target, pitchEdgeMargin) &&
         !isCloserThan(catcher.position, target, minInterceptPass) &&
         isWithin(catcher.position, target, maxInterceptPass) &&
         pickClip(catcher, Tag::CatchPassHigh, inAngle, angleTo(catcher, target));
}

std::optional<PassAction> selectBestInterceptPassTargetInCircle(Athlete& catcher, double inAngle) {
  std::optional<PassAction> best;
  double minDistance = std::numeric_limits<double>::infinity();
  for (Athlete* receiver : findAthletesInCircle(catcher, catcher.position, *catcher.team, maxInterceptPass)) {
    if (receiver->isGoalkeeper()) continue;
    for (const CandidatePoint& point : getCandidateTargetPositionsForOneAthlete(catcher, *receiver)) {
      const Vec2 target = point.targetPosition;
      const double distance = std::abs(catcher.position.y - target.y);
      if (!canPassOnTo(catcher, target, inAngle) || distance >= minDistance) continue;
      minDistance = distance;
      best = {.targetAthlete = receiver, .targetPosition = target, .type = PassType::High};
    }
  }
  return best;
}

bool passOnInterception(Athlete& catcher, const IncomingBall& ball) {
  if (!ball.isHigh() || catcher.isGoalkeeper()) return false;
  const auto pass = selectBestInterceptPassTargetInCircle(catcher, ball.inAngle);
  if (!pass) return false;
  const Clip* clip =
      pickClip(catcher, Tag::InterceptPassHigh, ball.inAngle, angleTo(catcher, pass->targetPosition));
  if (!choosePlay(catcher, ball, clip, Tag::InterceptPassHigh, CatchType::InterceptCatchPass, pass))
    return false;
  catcher.team->continuousCatchPassCount = maxCatchPassCount;
  catcher.enemyTeam->continuousCatchPassCount = 0;
  catcher.decision.hasWonBallWithoutCounterAttack = false;
  return true;
}

}  // namespace

bool chooseFirstTimePlay(Athlete& catcher, const IncomingBall& ball) {
  if (ball.isInterception) return passOnInterception(catcher, ball);
  if (catcher.upComingAction == UpComingAction::KickOffPass2 || catcher.decision.willBeOffside) return false;
  if (shootFirstTime(catcher, ball)) return true;
  return !isToldToCutInside(catcher) && (crossFirstTime(catcher, ball) || passFirstTime(catcher, ball));
}

}  // namespace emulator
