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
// The receiver's clip starts before the ball arrives (see `catchLead`), and touches the ball at the earliest this long
// after its start.
constexpr Time minTouchTime = 0.1_s;
constexpr double maxVisibleSpeed = 35;  // m/s, so that the ball's speed on screen looks realistic

const PassAction& chosenPass(const Athlete& passer) {
  static constexpr PassAction none;
  if (const auto* pass = passer.decision.chosen<PassAction>()) return *pass;
  fault(passer, "plays a pass without having chosen one");
  return none;
}

Tag getPassAnimationType(const Athlete& passer) {
  const PassAction& pass = chosenPass(passer);
  return getPassAnimationTypeCore(passer, pass.targetPosition, pass.type);
}

const char* nameOf(PassType type) { return type == PassType::Ground ? "Ground" : "High"; }

}  // namespace

void setPassAction(Athlete& passer, PassAction pass) {
  pass.isManualPass = passer.manual.inManualOperating;
  passer.decision.chosenDPSAction = pass;
}

void manualPass(Athlete& passer, int receiverOnfieldId) {
  Manual& manual = passer.manual;
  const auto* option =
      std::ranges::find(manual.offer.passList, receiverOnfieldId, &ManualPassOption::onfieldId);
  if (option == manual.offer.passList.end()) return;
  manual.successProbability = option->successProbability;
  manual.passAnimation = option->clip;
  if (option->skill == SkillId::None) return setPassAction(passer, option->pass);
  manual.skillId = option->skill;
  Decision& decision = passer.decision;
  (option->skill == SkillId::ThroughBall    ? decision.throughBallAction
   : option->skill == SkillId::OverHeadBall ? decision.overHeadBallAction
                                            : decision.crossLowAction) = option->pass;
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

PassArrival arrivalOf(const Athlete& passer, const PassAction& pass, Vec2 catchPoint, const Athlete& catcher,
                      bool isInterception) {
  const auto& queue = passer.clips.queue;
  const Time untilKick = timeUntilKick(passer);
  const Vec2 from =
      queue.empty() ? passer.position : positionAtOffset(passer, queue.front().clip->lastTouchBallPosition);
  const double distance = dist(from, catchPoint), deceleration = getDeceleration(pass.type);
  const Time lead = catchLead(passer, catchPoint, pass.type);
  const auto flightAt = [&](double speed) { return predictFlyDuration(deceleration, speed, distance); };

  const bool isCrossToHeader = pass.isCrossLow && field::isInHeaderArea(catchPoint, sign(passer));
  const double crossSpeed = getCrossLowSpeed(from, catchPoint, pass.isLeadPass && !isInterception);
  // To a waiting receiver, the ball flies at its usual speed.
  double speed = passer.match->frozenType == FrozenType::ThrowIn ? throwInSpeed
                 : isCrossToHeader                               ? crossSpeed
                                   : getNormalPassSpeed(passer, pass, from, catchPoint);
  // Even if the ball is touched as early as possible, it mustn't exceed `maxVisibleSpeed`.
  const double minFlightTime = distance / maxVisibleSpeed + seconds(lead - minTouchTime);
  const double maxRealisticSpeed = predictPassSpeed(minFlightTime, deceleration, distance);
  speed = std::min(speed, maxRealisticSpeed);
  Time flight = std::max(flightAt(speed), shortestFlight);
  Time framesUntilCatch = std::max(untilKick + flight - lead, 1);

  // To a runner, the ball flies so fast that both arrive together.
  const bool isMetOnTheRun = isInterception || pass.isLeadPass;
  if (isMetOnTheRun && !(isOneTouch(passer) && pass.type == PassType::High)) {
    const double maxSpeed =
        std::min(maxRealisticSpeed, isCrossToHeader ? crossSpeed : maxPassSpeed(pass.type, isInterception));
    const double runTime =
        std::min(dist(catcher.position, catchPoint) / catcherSpeed, seconds(framesUntilCatch));
    const double wantedFlightTime = std::max(runTime - seconds(untilKick - lead), 0.1);
    speed = std::min(maxSpeed, predictPassSpeed(wantedFlightTime, deceleration, distance));
    flight = flightAt(speed);
    // The catch never starts before the fastest possible ball would arrive.
    framesUntilCatch = untilKick + std::max(flight - lead, flightAt(maxSpeed));
  }

  return {.arriveTime = now(passer) + framesUntilCatch,
          .startCatchPosition = catchPoint,
          .ballFlyDuration = flight,
          .ballFlySpeed = speed};
}

}  // namespace

void calcCatchAnimation(Athlete& passer, Vec2 catchPoint, Athlete& catcher, bool isInterception) {
  const PassAction& pass = chosenPass(passer);
  passer.decision.realPassInfo = arrivalOf(passer, pass, catchPoint, catcher, isInterception);
  stopAnimation(catcher);
  note(passer,
       isInterception ? "will be intercepted by athlete %d, intercept position (%.2f, %.2f), type=%s"
                      : "pass to athlete %d, catch position (%.2f, %.2f), type=%s",
       catcher.id, catchPoint.x, catchPoint.y, nameOf(pass.type));
}

// ---- Outcome ----

namespace {

PassTask outcomeOf(Athlete& passer, const PassAction& pass, const PassSettings& options) {
  const PassArrival& arrival = passer.decision.realPassInfo;
  return {.type = pass.type,
          .passer = &passer,
          .receiver = pass.targetAthlete,
          .receiverArrivePosition = pass.targetPosition,
          .receiverArriveTime = arrival.arriveTime,
          .receiveTime = arrival.arriveTime,
          .targetPosition = arrival.startCatchPosition,
          .isLeadPass = pass.isLeadPass,
          .ignoresOffside = options.ignoresOffside,
          .frozenType = passer.match->frozenType,
          .skillName = options.skillName};
}

}  // namespace

void updateOutputPassActionStatus(Athlete& passer, const PassSettings& options) {
  const PassAction& pass = chosenPass(passer);
  const PassArrival& arrival = passer.decision.realPassInfo;
  output::Pass event{.targetAthlete = pass.targetAthlete,
                     .targetPosition = arrival.startCatchPosition,
                     .type = pass.type,
                     .duration = arrival.ballFlyDuration,
                     .isShowingBallEffect = pass.isShowingBallEffect,
                     .successProbability = passer.decision.passSuccessProbability};

  const PassTask outcome = outcomeOf(passer, pass, options);
  if (const auto selected = std::exchange(passer.decision.selectedIntercept, {})) {
    Athlete& interceptor = *selected->athlete;
    ball(passer).nextTask =
        PassAndInterceptTask{outcome, &interceptor, arrival.arriveTime, arrival.startCatchPosition};
    event.interceptAthlete = &interceptor;
    setMark(interceptor, nullptr);
    setCover(interceptor, nullptr);
    note(interceptor, "stops to intercept");
  } else {
    ball(passer).nextTask = outcome;
  }
  if (!passer.outputs.hasAction() || passer.outputs.is<output::Intercept>()) passer.outputs.action = event;
}

// ---- Release ----

namespace {

double offsideTolerance(const Athlete& passer, const PassAction& pass) {
  if (pass.isManualPass || pass.targetAthlete->isSideForward()) return 1;
  if (hasBuff(passer, SkillId::ThroughBall)) return 2;
  return hasBuff(passer, SkillId::OverHeadBall) ? 2.5 : 0;
}

}  // namespace

void passBall(Athlete& passer) {
  const PassAction pass = chosenPass(passer);
  if (!pass.targetAthlete) return;
  Ball& matchBall = ball(passer);
  const PassArrival& arrival = passer.decision.realPassInfo;
  setOwner(matchBall, passer);
  flyTo(matchBall, now(passer), matchBall.position, getDeceleration(pass.type), arrival.startCatchPosition,
        arrival.ballFlySpeed, pass.type, Objective::Pass);

  const PassTask* outcome = matchBall.currentPass();
  if (outcome && !outcome->ignoresOffside)
    judgeOffside(passer, *pass.targetAthlete, offsideTolerance(passer, pass));

  CatchType& catchType = passer.decision.catchType;
  if (catchType == CatchType::InterceptCatchPass) judgeCounterRunningForward(passer);
  if (isFirstTimePass(catchType)) catchType = CatchType::None;
}

}  // namespace emulator
