#include "match/coregame/actionlayer/HeadIKHandler.h"

#include <algorithm>
#include <optional>
#include <string_view>

#include "playback/Nearby.h"

namespace club::match {

using namespace playback;

namespace {

constexpr double turnBackTime = 0.1;  // in seconds
constexpr double dribblePeek = 0.3;
constexpr double midfieldHalfLength = 25;  // in metres from the halfway line
constexpr double forever = 1024;

// Times at which an athlete looks at his target and at the ball
struct Contact {
  double touchDelay;            // seconds between the start of the action and the touch
  double targetLead, ballLead;  // in seconds before the touch
  double minDelayForBallPeek;
};

std::optional<Contact> contactOf(const Action& action) {
  constexpr double strikeBeforeTouchEnds = 0.2;
  switch (action.type) {
    case ActionType::Catch: return Contact{action.firstTouch, 0.9, 0.5, 0.5};
    case ActionType::Pass: return Contact{action.lastTouch, 0.8, 0.3, 0.3};
    case ActionType::Shoot: return Contact{action.lastTouch - strikeBeforeTouchEnds, 0.8, 0.5, 0.3};
    default: return {};
  }
}

constexpr std::string_view lookAroundClips[] = {"B_D020",   "B_D025_1", "B_D026_1", "B_D027",   "B_D027_1",
                                                "B_D027_2", "B_D027_3", "B_D027_4", "B_D027_5", "B_D027_6",
                                                "B_D028",   "B_D029",   "B_D046",   "B_D047",   "B_D048",
                                                "B_D049",   "B_D050",   "B_D059",   "B_D060"};

bool isLookAroundDribbleClip(const Action& action) {
  return action.clip && std::ranges::find(lookAroundClips, action.clip->name) != std::end(lookAroundClips);
}

bool isBallComingFromBehind(Vec3 facing, Vec3 passDirection) { return dot(facing, passDirection) >= 0; }

bool isPassOrShot(const Action& action) {
  return action.type == ActionType::Pass || action.type == ActionType::Shoot;
}

// ---- The queue of looks ----

GazeAction look(IKType type, int target, double start, double duration, double from, double to) {
  const bool isStare = type == IKType::StareBall;
  return {.startWeight = from,
          .targetWeight = to,
          .bodyWeight = isStare ? 0.1 : 0.2,
          .lookSmoother = isStare                 ? 5.0
                          : type == IKType::EndIK ? 10.0
                                                  : 8.0,
          .targetId = target,
          .startTime = start,
          .duration = duration,
          .ikType = static_cast<int>(type)};
}

double endOf(const GazeAction& action) { return action.startTime + action.duration; }
double endTime(const Character& athlete) {
  return athlete.gazeActions.empty() ? 0 : endOf(athlete.gazeActions.back());
}

void turnTo(Character& athlete, IKType type, int target, double start, double duration) {
  auto& looks = athlete.gazeActions;
  while (!looks.empty() && looks.back().startTime >= start) looks.pop_back();
  const bool isBusy = !looks.empty() && endOf(looks.back()) > start + tolerance;
  const double weight = isBusy ? looks.back().weightAt(start) : 0;
  if (isBusy && looks.back().targetId != target) {
    looks.push_back(look(IKType::EndIK, looks.back().targetId, start, turnBackTime, weight, 0));
    looks.push_back(look(type, target, start + turnBackTime, std::max(duration - turnBackTime, 0.0), 0, 1));
  } else {
    looks.push_back(look(type, target, start, duration, weight, 1));
  }
}

void stareBall(Character& athlete, double start) {
  turnTo(athlete, IKType::StareBall, IKTargetId::Ball, start, forever);
}

void endLook(Character& athlete, double now) {
  const GazeAction* current = athlete.currentGazeAction(now);
  if (!current) return;
  const GazeAction end = look(IKType::EndIK, current->targetId, now, turnBackTime, current->weightAt(now), 0);
  athlete.gazeActions = {end};
}

}  // namespace

// ---- Events ----

void HeadIKHandler::onNewActionStart(const Action& action) {
  if (action.isWithBallAction) {
    const bool isPass = action.type == ActionType::Pass && action.pass;
    passReceiver_ = isPass ? action.pass->targetAthlete : Slot{};
    if (isPass) passDirection_ = flat(action.pass->targetPosition - action.pass->startPosition);
  }
  if (playback_.live.inPenaltyShootOut) return;
  if (action.isStartOnNormalPlayOn) return reactToRestart(action);
  if (action.isWithBallAction) return reactToBallAction(action);
  if (action.type != ActionType::None && action.type != ActionType::Move) return;

  if (action.slot == passReceiver_) {
    const Action* next = playback_.peekNextAction(action.slot);
    if (next && next->isWithBallAction) scheduleGlancesBeforeNextAction(*next);
    return;
  }
  Character& athlete = characterAt(action.slot);
  const bool isStaring = !athlete.gazeActions.empty() &&
                         athlete.gazeActions.back().ikType == static_cast<int>(IKType::StareBall);
  if (!isStaring) stareBall(athlete, std::max(endTime(athlete), action.time));
}

void HeadIKHandler::reactToBallAction(const Action& action) {
  switch (action.type) {
    case ActionType::Dribble: {
      const Action* next = playback_.peekNextAction(action.slot);
      if (next && next->type == ActionType::ManualOperate)
        return endLook(characterAt(action.slot), action.time);
      return scanUntilNextAction(action, action.time, isLookAroundDribbleClip(action));
    }
    case ActionType::Pass: return reactToPass(action);
    case ActionType::Catch:
    case ActionType::Shoot: return scheduleGlancesBeforeTouch(action);
    case ActionType::Save: return endLook(characterAt(action.slot), action.time);
    default: return;
  }
}

void HeadIKHandler::onFirstTouchBall(const Action& action) {
  if (playback_.live.inPenaltyShootOut) return;
  const bool isWon = action.type == ActionType::Catch || action.type == ActionType::Steal ||
                     action.type == ActionType::Intercept;
  if (isWon) scanUntilNextAction(action, action.time + action.firstTouch, true);
}

void HeadIKHandler::onLastTouchBall(const Action& action) {
  if (playback_.live.inPenaltyShootOut) return;
  const double touchTime = action.time + action.lastTouch;
  if (isPassOrShot(action)) return stareBall(characterAt(action.slot), touchTime);
  if (action.type == ActionType::Dribble && endTime(characterAt(action.slot)) <= touchTime + tolerance)
    scanUntilNextAction(action, touchTime, isLookAroundDribbleClip(action));
}

void HeadIKHandler::onManualOperateStart(const Action& offer) {
  decidingAthlete_ = offer.slot;
  manualPasser_ = {};
  manualPasses_.clear();
  endLook(characterAt(offer.slot), playback_.shownTime());
}

void HeadIKHandler::onManualOperateChoice(ManualOperateType choice) {
  if (choice == ManualOperateType::Pass) manualPasser_ = decidingAthlete_;
}

void HeadIKHandler::onPlaybackStarts() {
  for (const Slot slot : athleteSlots) characterAt(slot).gazeActions.clear();
}

void HeadIKHandler::onShootBallEnds(const ShotFlight&) {
  for (const Slot slot : athleteSlots) endLook(characterAt(slot), playback_.shownTime());
}

// ---- Before an athlete plays or receives the ball ----

void HeadIKHandler::scheduleGlancesBeforeTouch(const Action& action) {
  const Contact contact = *contactOf(action);
  const double touchTime = action.time + contact.touchDelay;
  if (contact.touchDelay >= contact.targetLead - tolerance)
    lookAtTarget(action, touchTime - contact.targetLead, contact.targetLead - contact.ballLead);
  if (contact.touchDelay >= contact.minDelayForBallPeek - tolerance)
    peekBall(action.slot, touchTime - contact.ballLead, contact.ballLead);
}

// Schedules only the glances for which `next` itself is too short.
void HeadIKHandler::scheduleGlancesBeforeNextAction(const Action& next) {
  const std::optional<Contact> contact = contactOf(next);
  if (!contact || contact->touchDelay >= contact->targetLead - tolerance) return;
  const double start = next.time + contact->touchDelay - contact->targetLead,
               targetTime = contact->targetLead - contact->ballLead;
  lookAtTarget(next, start, targetTime);
  if (contact->touchDelay < contact->ballLead - tolerance)
    peekBall(next.slot, start + targetTime, contact->ballLead);
}

void HeadIKHandler::reactToRestart(const Action& action) {
  characterAt(action.slot).gazeActions.clear();
  if (!action.isWithBallAction) return stareBall(characterAt(action.slot), action.time);
  if (!isPassOrShot(action)) return;
  const double ballLead = action.type == ActionType::Pass ? 0.5 : 0.7,
               targetTime = contactOf(action)->touchDelay - ballLead;
  lookAtTarget(action, action.time, targetTime);
  peekBall(action.slot, action.time + targetTime, ballLead);
}

void HeadIKHandler::reactToPass(const Action& action) {
  const bool isReplay = playback_.replays.isPlaying();
  const auto isSamePass = [&](const ManualPass& manualPass) {
    return manualPass.slot == action.slot && std::abs(manualPass.time - action.time) < tolerance;
  };
  const bool isManual =
      isReplay ? std::ranges::any_of(manualPasses_, isSamePass) : action.slot == manualPasser_;
  if (!isManual) return scheduleGlancesBeforeTouch(action);
  if (!isReplay) manualPasses_.push_back({std::exchange(manualPasser_, {}), action.time});
  lookAtTarget(action, action.time, action.lastTouch);
}

void HeadIKHandler::lookAtTarget(const Action& action, double start, double length) {
  const Slot slot = action.slot;
  if (action.type == ActionType::Pass && action.pass)
    return peek(slot, IKType::PeekPlayer, action.pass->targetAthlete.index, start, length);
  const bool isReceiving = action.type == ActionType::Catch;
  if (isReceiving && !isBallComingFromBehind(forward(characterAt(slot).pose.yaw), passDirection_))
    if (const Slot opponent = findClosestOpponentBehind(playback_.characters, slot).slot)
      return peek(slot, IKType::PeekPlayer, opponent.index, start, length);
  peek(slot, IKType::PeekGoal, IKTargetId::Goal, start, length);
}

// ---- While dribbling ----

void HeadIKHandler::scanUntilNextAction(const Action& action, double from, bool canLookAround) {
  double until = action.time + action.lastTouch;
  const Action* next = playback_.peekNextAction(action.slot);
  const bool keepsBall = next && next->isWithBallAction;
  if (keepsBall && next->type == ActionType::Dribble) until = next->time;
  if (keepsBall && isPassOrShot(*next)) {
    const Contact contact = *contactOf(*next);
    until = next->time + contact.touchDelay - contact.targetLead;
  }
  if (canLookAround) scan(action.slot, from, until);
  if (keepsBall && isPassOrShot(*next)) scheduleGlancesBeforeNextAction(*next);
}

void HeadIKHandler::scan(Slot slot, double from, double until) {
  const auto hasTimeFor = [&](int peekCount) { return until - from >= peekCount * dribblePeek - tolerance; };
  const auto peekAt = [&](IKType type, int target) {
    peek(slot, type, target, from, dribblePeek);
    from += dribblePeek;
  };
  const auto [left, right] = findClosestTeammateAhead(playback_.characters, slot);
  const bool isInMidfield = std::abs(characterAt(slot).pose.position.z) < midfieldHalfLength;
  if (isInMidfield && (left.slot || right.slot)) {
    const bool hasTimeForBoth = hasTimeFor(2), isRightNearer = right.sqrDistance < left.sqrDistance;
    if (left.slot && (hasTimeForBoth || (hasTimeFor(1) && !isRightNearer)))
      peekAt(IKType::PeekPlayer, left.slot.index);
    if (right.slot && (hasTimeForBoth || (hasTimeFor(1) && isRightNearer)))
      peekAt(IKType::PeekPlayer, right.slot.index);
  } else if (hasTimeFor(1)) {
    peekAt(IKType::PeekGoal, IKTargetId::Goal);
  }
  if (hasTimeFor(1)) peekBall(slot, from, until - from);
}

// ---- Looks ----

void HeadIKHandler::peek(Slot slot, IKType type, int target, double start, double length) {
  const double now = playback_.shownTime(), turnBackStart = start + length - turnBackTime;
  start = std::max(start, now);
  if (turnBackStart <= start + tolerance) return;
  turnTo(characterAt(slot), type, target, start, turnBackStart - start);
  characterAt(slot).gazeActions.push_back(look(type, target, turnBackStart, turnBackTime, 1, 0));
}

void HeadIKHandler::peekBall(Slot slot, double start, double length) {
  peek(slot, IKType::PeekBall, IKTargetId::Ball, start, length);
}

}  // namespace club::match
