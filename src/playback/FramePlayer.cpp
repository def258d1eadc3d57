#include "playback/FramePlayer.h"

#include <algorithm>
#include <utility>

#include "playback/BallPhysics.h"

namespace club::playback {
namespace {

using emulator::BallOutput;

constexpr double shortHighPass = 15;  // in metres

constexpr int smoothingFrames = 2;  // before and after the current frame

bool isPass(BallOutput kind) { return kind == BallOutput::PassGround || kind == BallOutput::PassHigh; }
bool isPlayed(BallOutput kind) { return kind != BallOutput::None && kind != BallOutput::ShootPause; }

// Returns true if the athlete's position in this frame mustn't be smoothed.
bool hasExactPosition(const MatchFrame& frame, Slot slot) {
  return !frame.prompts.empty() ||
         std::ranges::find(frame.touches, slot, &BallTouch::owner) != frame.touches.end();
}

double lerpYaw(double from, double to, double fraction) {
  return from + std::remainder(to - from, 360) * fraction;
}

// `next` is the touch that ends the pass.
BallPassType passTypeOf(const BallTouch& touch, const std::optional<Pass>& pass, const BallTouch* next) {
  if (touch.kind == BallOutput::PassGround) return BallPassType::PassGroundStraight;
  if (pass && pass->bodyPart == emulator::PassBodyPart::Head) return BallPassType::HeaderPass;
  if (pass && pass->bodyPart == emulator::PassBodyPart::Hand) return BallPassType::DoubleHandsThrow;
  if (touch.curveType == 1) return BallPassType::PassRainbowInCurve;
  if (touch.curveType == 2) return BallPassType::PassRainbowOutCurve;
  const bool isShort =
      next && next->owner && distanceOnGround(touch.position, next->position) < shortHighPass;
  return isShort ? BallPassType::PassBounceOnce : BallPassType::PassRainbow;
}

}  // namespace

Slot takerIn(const MatchFrame& restart) {
  const auto touch = std::ranges::find_if(restart.touches, &Slot::operator bool, &BallTouch::owner);
  return touch == restart.touches.end() ? Slot{} : touch->owner;
}

void FramePlayer::clear() {
  upcomingFrames.clear();
  pendingEvents_.clear();
  ballAction_ = {};
  isBallActionEndUnknown_ = false;
  playerControlledAthlete = {};
}

void FramePlayer::begin(MatchFrame frame) {
  pastFrames_.push_front(std::exchange(currentFrame_, std::move(frame)));
  if (pastFrames_.size() > smoothingFrames) pastFrames_.pop_back();
  time_ = currentFrame_.time;
  if (currentFrame_.isRestart) {
    pendingEvents_.clear();
    ballAction_ = {};
    isBallActionEndUnknown_ = false;
    scene_.ball.isInFreeFlight = false;
  }
  updatePositions();
  for (const Action& action : currentFrame_.actions) begin(action);
  for (const BallTouch& touch : currentFrame_.touches) begin(touch);
}

const Action* FramePlayer::nextAction(Slot slot) const {
  for (const MatchFrame& frame : upcomingFrames)
    for (const Action& action : frame.actions)
      if (action.slot == slot && action.time > time_) return &action;
  return nullptr;
}

// ---- Between two frames ----

void FramePlayer::moveTo(double time) {
  if (!upcomingFrames.empty()) time = std::min(time, upcomingFrames.front().time);
  while (!pendingEvents_.empty()) {
    const auto nextEvent = std::ranges::min_element(pendingEvents_, {}, &PendingEvent::time);
    if (nextEvent->time > time + tolerance) break;
    const PendingEvent event = std::move(*nextEvent);
    pendingEvents_.erase(nextEvent);
    event.report();
  }
  const double elapsed = time - time_;
  time_ = time;
  updatePositions();
  for (Character& character : scene_.characters) character.advance(elapsed, time);
  if (scene_.ball.isInFreeFlight) {
    for (const BallContact& contact : scene_.ball.advance(elapsed)) {
      const bool isNet =
          contact.collider != GoalCollider::Invalid && contact.collider != GoalCollider::AdBoard;
      if (isNet) notify(&MatchListener::onBallHitGoalNet);
    }
  }
  // The frame with the ball's next touch may have arrived meanwhile.
  if (isBallActionEndUnknown_ && time_ >= ballAction_.endTime && touchAfter(time_)) {
    BallAction remainingAction = ballAction_;
    remainingAction.startTime = time_;
    remainingAction.start = scene_.ball.position;
    start(remainingAction);
  }
}

void FramePlayer::updatePositions() {
  const MatchFrame* nextFrame =
      upcomingFrames.empty() || upcomingFrames.front().isRestart ? nullptr : &upcomingFrames.front();
  const double fraction =
      nextFrame ? std::clamp((time_ - currentFrame_.time) / (nextFrame->time - currentFrame_.time), 0.0, 1.0)
                : 0;
  for (const Slot slot : athleteSlots) {
    const Vec3 from = smoothedPosition(slot, 0), to = nextFrame ? smoothedPosition(slot, 1) : from;
    const double yaw = currentFrame_.poses[slot].yaw;
    scene_.characters[slot].pose = {lerp(from, to, fraction),
                                    lerpYaw(yaw, nextFrame ? nextFrame->poses[slot].yaw : yaw, fraction)};
  }
  if (scene_.ball.isInFreeFlight) return;
  const bool isMoving = time_ < ballAction_.endTime;
  scene_.ball.place(
      isMoving ? positionAt(time_, ballAction_, scene_.ball.flight)
               : lerp(currentFrame_.ball, nextFrame ? nextFrame->ball : currentFrame_.ball, fraction));
}

const MatchFrame* FramePlayer::frame(int offset) const {
  if (offset == 0) return &currentFrame_;
  const auto& frames = offset > 0 ? upcomingFrames : pastFrames_;
  const auto index = static_cast<std::size_t>(std::abs(offset) - 1);
  return index < frames.size() ? &frames[index] : nullptr;
}

bool FramePlayer::followsPreviousFrame(int offset) const {
  const MatchFrame *before = frame(offset - 1), *after = frame(offset);
  return before && after && !after->isRestart &&
         std::abs(after->time - before->time - frameLength) < tolerance;
}

Vec3 FramePlayer::smoothedPosition(Slot slot, int offset) const {
  Vec3 sum = frame(offset)->poses[slot].position;
  int reach = 0;
  for (; reach < smoothingFrames; ++reach) {
    const int first = offset - reach, last = offset + reach;
    if (!followsPreviousFrame(first) || !followsPreviousFrame(last + 1)) break;
    if (hasExactPosition(*frame(first), slot) || hasExactPosition(*frame(last), slot)) break;
    sum += frame(first - 1)->poses[slot].position + frame(last + 1)->poses[slot].position;
  }
  return sum * (1.0 / (2 * reach + 1));
}

// ---- Athletes ----

void FramePlayer::begin(const Action& action) {
  const bool isMovement = action.type != ActionType::ManualOperate && action.type != ActionType::PostShoot;
  if (!isMovement) return;
  scene_.characters[action.slot].play(action);
  if (!isReplay_) {
    notify(&MatchListener::onPlayerActionStart, action);
    if (action.isWithBallAction) notify(&MatchListener::onWithBallActionStart, action);
  }
  notify(&MatchListener::onNewActionStart, action);
  if (action.isWithBallAction) scheduleTouchEvents(action);
}

void FramePlayer::scheduleTouchEvents(const Action& action) {
  const auto touch = [this, action](void (MatchListener::*event)(const Action&)) {
    return [this, action, event] {
      // The athlete may have begun another action in the meantime
      if (scene_.characters[action.slot].action.time == action.time) notify(event, action);
    };
  };
  schedule(action.time + action.firstTouch, touch(&MatchListener::onFirstTouchBall));
  schedule(action.time + action.lastTouch, touch(&MatchListener::onLastTouchBall));
}

void FramePlayer::setBallOwner(Slot owner) {
  if (owner) scene_.live.ballHandler = owner;
  if (scene_.live.ballOwner == owner) return;
  scene_.live.ballOwner = owner;
  notify(&MatchListener::onBallOwnerChange, owner);
}

// ---- The ball ----

template <class Item, class Fits>
const Item* FramePlayer::findFirst(std::vector<Item> MatchFrame::* list, Fits fits) const {
  const auto findIn = [&](const MatchFrame& frame) -> const Item* {
    const auto found = std::ranges::find_if(frame.*list, fits);
    return found == (frame.*list).end() ? nullptr : &*found;
  };
  const Item* found = findIn(currentFrame_);
  for (auto frame = upcomingFrames.begin(); !found && frame != upcomingFrames.end(); ++frame)
    found = findIn(*frame);
  return found;
}

const BallTouch* FramePlayer::touchAfter(double time) const {
  return findFirst(&MatchFrame::touches,
                   [=](const BallTouch& touch) { return touch.time > time + tolerance; });
}

void FramePlayer::setEndFromSave(ShotFlight& shot) const {
  const Action* save = findFirst(&MatchFrame::actions, [&](const Action& action) {
    return action.save && action.time > shot.startTime - tolerance;
  });
  if (!save) return;
  shot.endTime = save->time + save->firstTouch;
  shot.endPoint = save->save->savePosition;
}

void FramePlayer::begin(const BallTouch& touch) {
  if (touch.owner) setBallOwner(touch.owner);
  if (!isPlayed(touch.kind)) return;
  const bool isParried = touch.kind == BallOutput::Save && scene_.ball.isInFreeFlight;
  if (isParried) return;
  scene_.ball.isInFreeFlight = false;

  BallAction action{.slot = touch.owner, .startTime = touch.time, .start = touch.position};
  if (touch.kind == BallOutput::Shoot) {
    action.type = BallActionType::Shoot;
    const auto found = std::ranges::find(currentFrame_.actions, ActionType::PostShoot, &Action::type);
    if (found != currentFrame_.actions.end()) {
      const Shot& shot = *found->shot;
      action.shot = ShotFlight{.shooter = touch.owner,
                               .startTime = touch.time,
                               .endTime = touch.time + shot.flyDuration,
                               .startPoint = touch.position,
                               .projectedControlPoint = shot.controlPosition,
                               .endPoint = shot.targetPosition,
                               .shootResult = shot.shootResult};
    }
  } else if (isPass(touch.kind)) {
    action.type = BallActionType::Pass;
    const std::optional<Pass>& pass = scene_.characters[touch.owner].action.pass;
    action.pass = PassFlight{.passType = passTypeOf(touch, pass, touchAfter(touch.time))};
  }
  start(action);
  if (action.type == BallActionType::Pass || action.type == BallActionType::Shoot) setBallOwner({});
}

void FramePlayer::start(BallAction action) {
  const BallTouch* nextTouch = touchAfter(action.startTime);
  isBallActionEndUnknown_ = !nextTouch && !action.shot;
  const MatchFrame& last = upcomingFrames.empty() ? currentFrame_ : upcomingFrames.back();
  action.endTime = nextTouch ? nextTouch->time : last.time;
  action.end = nextTouch ? nextTouch->position : last.ball;

  if (action.shot) {
    ShotFlight& shot = *action.shot;
    const bool isSaved = shot.shootResult == ShootResult::Caught || shot.shootResult == ShootResult::Bounced;
    if (isSaved) setEndFromSave(shot);
    action.endTime = shot.endTime;
    action.end = shot.endPoint;
  } else if (action.type == BallActionType::Dribble || action.type == BallActionType::Prepass) {
    const bool isRunUp = nextTouch && nextTouch->owner == action.slot &&
                         (isPass(nextTouch->kind) || nextTouch->kind == BallOutput::Shoot ||
                          nextTouch->kind == BallOutput::ShootPause);
    action.type = isRunUp ? BallActionType::Prepass : BallActionType::Dribble;
    if (!isRunUp) action.pass = PassFlight{.passType = decideInterDribblePassType(action.start, action.end)};
  }
  if (action.pass) {
    PassFlight& pass = *action.pass;
    pass = {pass.passType, action.startTime, action.endTime, action.start, action.end};
  }

  ballAction_ = action;
  scene_.ball.flight = initBallAction(action);
  if (action.shot) {
    if (!isReplay_) notify(&MatchListener::onShootBallFlyStart);
    schedule(action.endTime, [this, shot = *action.shot] { endShot(shot); });
  }
  if (isReplay_ || action.slot != playerControlledAthlete)
    return notify(&MatchListener::onBallActionStart, action);
  switch (action.type) {
    case BallActionType::Dribble: return notify(&MatchListener::onManualOperateViewDribble, action);
    case BallActionType::Prepass: return notify(&MatchListener::onManualOperateViewPrepass, action);
    case BallActionType::Pass: return notify(&MatchListener::onManualOperateViewPass, action);
    case BallActionType::Shoot: return notify(&MatchListener::onBallActionStart, action);
  }
}

void FramePlayer::endShot(const ShotFlight& shot) {
  if (shot.shootResult == ShootResult::Bounced) {
    const Action& save = scene_.characters[opposingGoalkeeperOf(shot.shooter)].action;
    scene_.ball.freeFly(velocityAfterParry(shot.endPoint, save.start.position), false);
    notify(&MatchListener::onSaveBounceFreeFly, shot.endPoint, save);
  } else if (shot.shootResult != ShootResult::Caught) {
    scene_.ball.position = shot.endPoint;
    scene_.ball.freeFly(velocityAtShotEnd(shot), shot.shootResult == ShootResult::Goal);
  }
  if (!isReplay_) notify(&MatchListener::onShootBallFlyEnd, shot.shootResult);
  notify(&MatchListener::onShootBallEnds, shot);
  if (!isReplay_) notify(&MatchListener::onShootViewEnd);
}

}  // namespace club::playback
