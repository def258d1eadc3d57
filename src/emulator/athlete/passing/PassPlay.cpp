#include "emulator/athlete/passing/PassPlay.h"

#include <algorithm>
#include <utility>

#include "emulator/athlete/Core.h"
#include "emulator/athlete/Marking.h"
#include "emulator/athlete/moving/ClipChoice.h"
#include "emulator/athlete/passing/Offside.h"
#include "emulator/athlete/passing/PassPoints.h"
#include "emulator/match/BallPlay.h"
#include "emulator/match/MatchLog.h"
#include "emulator/skills/Buffs.h"
#include "emulator/skills/SkillTriggers.h"
#include "emulator/state/Match.h"

namespace emulator {
namespace {

using num::sqr;

// Passes of at least this length, in m, use the clips for long passes.
constexpr double longHighPass = 40, longGroundPass = 7, longManualPass = 15;

constexpr double throwInSpeed = 8;  // m/s on arrival
constexpr Time shortestFlight = 0.8_s;
constexpr double catcherSpeed = 7;  // m/s
// Some clips show the receiver touching the ball before it would arrive. These limits keep the ball's visible
// speed realistic.
constexpr Time soonestTouch = 0.1_s;
constexpr double fastestSeen = 35;

constexpr double topSpeed(PassType type, bool isInterception) {
  if (type == PassType::Ground) return isInterception ? 25 : 20;
  return isInterception ? 30 : 28;
}

const PassAction& chosenPass(const Athlete& passer) {
  static constexpr PassAction none;
  if (const auto* pass = passer.decision.chosen<PassAction>()) return *pass;
  fault(passer, "plays a pass without having chosen one");
  return none;
}

const char* nameOf(PassType type) { return type == PassType::Ground ? "Ground" : "High"; }

}  // namespace

void setPassAction(Athlete& passer, PassAction pass) {
  pass.isManualPass = passer.manual.inManualOperating;
  passer.decision.chosenDPSAction = pass;
}

// Selects the user's pass. A pass that uses a skill is only stored here, and the skill's behaviour-tree task
// selects it later.
void manualPass(Athlete& passer, int receiverOnfieldId) {
  Manual& manual = passer.manual;
  for (const ManualPassOption& option : manual.offer.passList) {
    if (option.onfieldId != receiverOnfieldId) continue;
    manual.successProbability = option.successProbability;
    manual.passAnimation = option.clip;
    if (option.skill == SkillId::None) {
      setPassAction(passer, option.pass);
      continue;
    }
    manual.skillId = option.skill;
    Decision& decision = passer.decision;
    (option.skill == SkillId::ThroughBall    ? decision.throughBallAction
     : option.skill == SkillId::OverHeadBall ? decision.overHeadBallAction
                                             : decision.crossLowAction) = option.pass;
  }
}

// ---- Clips ----

Tag getPassAnimationTypeCore(const Athlete& passer, Vec2 target, PassType type, bool isManual) {
  const double sqrLength = sqrdist(passer.position, target);
  if (type == PassType::High) {
    if (field::isInCrossLowArea(passer.position, sign(passer))) return Tag::CrossPass;
    return num::ge(sqrLength, sqr(longHighPass)) ? Tag::HighPassLong : Tag::HighPassShort;
  }
  if (isManual) {
    return num::ge(sqrLength, sqr(longManualPass)) ? Tag::ManualOperatePassLong : Tag::ManualOperatePassShort;
  }
  return num::ge(sqrLength, sqr(longGroundPass)) ? Tag::PassLong : Tag::PassShort;
}

Tag getPassAnimationType(const Athlete& passer) {
  const PassAction& pass = chosenPass(passer);
  return getPassAnimationTypeCore(passer, pass.targetPosition, pass.type);
}

void selectPassAnimation(Athlete& passer) {
  selectAndPushPassAnimationByTargetPosition(passer, getPassAnimationType(passer),
                                             chosenPass(passer).targetPosition);
}

void selectCrossLowAnimation(Athlete& passer) {
  selectAndPushPassAnimationByTargetPosition(passer, Tag::CrossPass, chosenPass(passer).targetPosition);
}

bool hasAppropriatePassAnimationCore(const Athlete& passer, Vec2 target, Tag tag, bool fallback) {
  const auto clips = fallback ? possibleNextClipsOrAll(passer, tag) : possibleNextClips(passer, tag);
  return std::ranges::any_of(clips, [&](ClipId id) { return canSendBallToward(passer, clip(id), target); });
}

bool hasAppropriatePassAnimation(const Athlete& passer, bool fallback) {
  return hasAppropriatePassAnimationCore(passer, chosenPass(passer).targetPosition,
                                         getPassAnimationType(passer), fallback);
}

// ---- Start ----

namespace {

void countPass(TeamStatistics& stats, const PassAction& pass) {
  const bool isHigh = pass.type == PassType::High;
  ++stats.passTimes;
  stats.leadPassTimes += pass.isLeadPass;
  stats.highPassTimes += isHigh;
  stats.highLeadPassTimes += isHigh && pass.isLeadPass;
}

bool mayRunAfterPass(const Athlete& passer, Vec2 target) {
  const double gain = passer.team->depth(target) - passer.team->depth(passer.position);
  return num::le(std::abs(target.x - passer.position.x), 20) && num::ge(gain, -10) && num::le(gain, 20) &&
         (!passer.isBack() || passer.isSideAthlete);
}

}  // namespace

void startPass(Athlete& passer) {
  const PassAction& pass = chosenPass(passer);
  if (!pass.targetAthlete || pass.targetAthlete == &passer) return fault(passer, "can not pass to self");
  passer.decision.passSuccessProbability = 1;
  countPass(passer.team->stats, pass);
  calcCatchAnimation(passer, pass.targetPosition, *pass.targetAthlete, false);
  stopEnemyGkAnimation(passer);
  passer.team->latestPassAthlete = mayRunAfterPass(passer, pass.targetPosition) ? &passer : nullptr;
  judgeCorePlayMaker(passer);
}

// ---- Timing ----

namespace {

bool isOneTouch(const Athlete& passer) {
  return passer.decision.catchType == CatchType::CatchPass ||
         passer.decision.catchType == CatchType::InterceptCatchPass;
}

double getNormalPassSpeed(const Athlete& passer, const PassAction& pass, Vec2 from, Vec2 target) {
  const double distance = dist(from, target);
  if (passer.graspBall) return num::clamp(0.25 * distance + 6, 10, 15);
  if (isOneTouch(passer) && pass.type == PassType::High) {
    return passer.decision.catchType == CatchType::CatchPass ? num::clamp(0.8 * distance, 8, 12)
                                                             : num::clamp(0.4 * distance, 6, 10);
  }
  return getPassSpeed(passer, target, pass.type, pass.isLeadPass);
}

PassTiming timingOf(const Athlete& passer, const PassAction& pass, Vec2 catchPoint, const Athlete& catcher,
                    bool isInterception) {
  const auto& queue = passer.clips.queue;
  const Time untilKick = timeUntilKick(passer);
  const Vec2 from =
      queue.empty() ? passer.position : positionAtOffset(passer, queue.front().clip->lastTouchBallPosition);
  const double distance = dist(from, catchPoint), deceleration = getDeceleration(pass.type);
  const Time lead = catchLead(passer, catchPoint, pass.type);
  const auto flightAt = [&](double speed) { return predictFlyDuration(deceleration, speed, distance); };

  const bool isCrossToHeader = pass.isCrossLow && field::isHeaderArea(catchPoint, sign(passer));
  const double crossSpeed = getCrossLowSpeed(from, catchPoint, pass.isLeadPass && !isInterception);
  double speed = passer.match->frozenType == FrozenType::ThrowIn ? throwInSpeed
                 : isCrossToHeader                               ? crossSpeed
                                   : getNormalPassSpeed(passer, pass, from, catchPoint);
  const double slowEnough = distance / fastestSeen + seconds(lead - soonestTouch);
  const double believable = predictPassSpeed(slowEnough, deceleration, distance);
  speed = std::min(speed, believable);
  Time flight = std::max(flightAt(speed), shortestFlight);
  Time due = std::max(untilKick + flight - lead, 1);

  const bool isMetOnTheRun = isInterception || pass.isLeadPass;
  if (isMetOnTheRun && !(isOneTouch(passer) && pass.type == PassType::High)) {
    const double hardest =
        std::min(believable, isCrossToHeader ? crossSpeed : topSpeed(pass.type, isInterception));
    const double run = std::min(dist(catcher.position, catchPoint) / catcherSpeed, seconds(due));
    const double inFlight = std::max(run - seconds(untilKick - lead), 0.1);
    speed = std::min(hardest, predictPassSpeed(inFlight, deceleration, distance));
    flight = flightAt(speed);
    due = untilKick + std::max(flight - lead, flightAt(hardest));
  }

  return {.arriveTime = now(passer) + due,
          .startCatchPosition = catchPoint,
          .ballFlyDuration = flight,
          .ballFlySpeed = speed};
}

}  // namespace

void calcCatchAnimation(Athlete& passer, Vec2 catchPoint, Athlete& catcher, bool isInterception) {
  const PassAction& pass = chosenPass(passer);
  passer.decision.realPassInfo = timingOf(passer, pass, catchPoint, catcher, isInterception);
  stopAnimation(catcher);
  note(passer,
       isInterception ? "will be intercepted by athlete %d, intercept position (%.2f, %.2f), type=%s"
                      : "pass to athlete %d, catch position (%.2f, %.2f), type=%s",
       catcher.id, catchPoint.x, catchPoint.y, nameOf(pass.type));
}

// ---- Outcome ----

namespace {

PassTask outcomeOf(const Athlete& passer, const PassAction& pass, const PassDetails& report) {
  const PassTiming& timing = passer.decision.realPassInfo;
  return {.type = pass.type,
          .passer = const_cast<Athlete*>(&passer),
          .receiver = pass.targetAthlete,
          .receiverArrivePosition = pass.targetPosition,
          .receiverArriveTime = timing.arriveTime,
          .receiveTime = timing.arriveTime,
          .targetPosition = timing.startCatchPosition,
          .isLeadPass = pass.isLeadPass,
          .noNeedJudgeOffside = report.noNeedJudgeOffside,
          .frozenType = passer.match->frozenType,
          .skillName = report.skillName};
}

}  // namespace

void updateOutputPassActionStatus(Athlete& passer, const PassDetails& report) {
  const PassAction& pass = chosenPass(passer);
  const PassTiming& timing = passer.decision.realPassInfo;
  output::Pass shown{.targetAthlete = pass.targetAthlete,
                     .targetPosition = timing.startCatchPosition,
                     .type = pass.type,
                     .duration = timing.ballFlyDuration,
                     .isShowingBallEffect = pass.isShowingBallEffect,
                     .successProbability = passer.decision.passSuccessProbability};

  const PassTask outcome = outcomeOf(passer, pass, report);
  if (const auto selected = std::exchange(passer.decision.selectedIntercept, {})) {
    Athlete& interceptor = *selected->athlete;
    ball(passer).nextTask =
        PassAndInterceptTask{outcome, &interceptor, timing.arriveTime, timing.startCatchPosition};
    shown.interceptAthlete = &interceptor;
    shown.interceptPosition = timing.startCatchPosition;
    shown.interceptDuration = timing.arriveTime - now(passer);
    setMark(interceptor, nullptr);
    setCover(interceptor, nullptr);
    note(interceptor, "stops to intercept");
  } else {
    ball(passer).nextTask = outcome;
  }
  if (!passer.outputs.hasAction() || passer.outputs.is<output::Intercept>()) passer.outputs.action = shown;
}

// ---- Release ----

namespace {

double offsideTolerance(const Athlete& passer, const PassAction& pass) {
  if (pass.isManualPass || pass.targetAthlete->isSideF()) return 1;
  if (hasBuff(passer, SkillId::ThroughBall)) return 2;
  return hasBuff(passer, SkillId::OverHeadBall) ? 2.5 : 0;
}

}  // namespace

void passBall(Athlete& passer) {
  const PassAction pass = chosenPass(passer);
  if (!pass.targetAthlete) return;
  Ball& itsBall = ball(passer);
  const PassTiming& timing = passer.decision.realPassInfo;
  setOwner(itsBall, passer);
  flyTo(itsBall, now(passer), itsBall.position, getDeceleration(pass.type), timing.startCatchPosition,
        timing.ballFlySpeed, pass.type, Objective::Pass);

  const PassTask* outcome = itsBall.currentPass();
  if (outcome && !outcome->noNeedJudgeOffside)
    judgeOffside(passer, *pass.targetAthlete, offsideTolerance(passer, pass));

  CatchType& taken = passer.decision.catchType;
  if (taken == CatchType::InterceptCatchPass) judgeCounterRunningForward(passer);
  if (isFirstTimePass(taken)) taken = CatchType::None;
}

}  // namespace emulator
