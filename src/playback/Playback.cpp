#include "playback/Playback.h"

#include <algorithm>
#include <utility>

namespace club::playback {

Playback::Playback(FrameSource& source, MatchDirector& director, Listeners& listeners)
    : cutScenes(listeners),
      replays({characters, ball, live, listeners}),
      source_(source),
      director_(director),
      listeners_(listeners),
      framePlayer_({characters, ball, live, listeners}, false) {}

void Playback::advance(double seconds, double realSeconds) {
  if (!std::exchange(hasStarted_, true)) {
    notify(&MatchListener::onStart);
    if (!hasPreMatchEnded_) notify(&MatchListener::onEnablePreMatch);
  }
  camera.advance(realSeconds);
  if (!cutScenes.isIdle() && !isOver_) {
    cutScenes.advance(seconds);
    if (cutScenes.isIdle()) tellDirector(&MatchDirector::onCutScenesEnd);
  }
  if (replays.isPlaying()) {
    replays.advance(seconds, realSeconds);
    if (!replays.isPlaying()) tellDirector(&MatchDirector::onReplayEnd);
    return;
  }
  frozenSecondsLeft_ = std::max(frozenSecondsLeft_ - seconds, 0.0);
  advanceMatch(seconds * fastForwardFactor_);
}

// ---- Match time ----

void Playback::endPreMatch() {
  if (std::exchange(hasPreMatchEnded_, true)) return;
  notify(&MatchListener::onDisablePreMatch);
}

void Playback::freeze(double seconds) { frozenSecondsLeft_ = std::max(frozenSecondsLeft_, seconds); }

void Playback::unfreeze() {
  isFrozenIndefinitely_ = false;
  frozenSecondsLeft_ = 0;
}

void Playback::destroy() {
  stopMatch();
  notify(&MatchListener::onDestroy);
  listeners_.clear();
}

void Playback::fetch() {
  for (MatchFrame& frame : source_.advance(framePlayer_.time()))
    framePlayer_.upcomingFrames.push_back(std::move(frame));
  if (isShotResultPending_) reportShotResult();
}

// Reports a shot's result before the frame with the result is shown, because the match runs very slowly
// during a shot.
void Playback::reportShotResult() {
  for (const MatchFrame& frame : framePlayer_.upcomingFrames)
    for (const Action& action : frame.actions) {
      if (action.type != ActionType::PostShoot) continue;
      isShotResultPending_ = false;
      return notify(&MatchListener::onPostShoot, *characters[action.slot].action.shot, *action.shot);
    }
}

void Playback::advanceMatch(double seconds) {
  const double end = framePlayer_.time() + seconds;
  while (!isLivePlayHalted()) {
    if (pendingRestartFrame_) {
      playRestartFrame();
      continue;
    }
    fetch();
    if (framePlayer_.upcomingFrames.empty() || framePlayer_.upcomingFrames.front().time > end) break;
    framePlayer_.moveTo(framePlayer_.upcomingFrames.front().time);
    MatchFrame frame = std::move(framePlayer_.upcomingFrames.front());
    framePlayer_.upcomingFrames.pop_front();
    process(std::move(frame));
  }
  if (isLivePlayHalted()) return;
  framePlayer_.moveTo(framePlayer_.upcomingFrames.empty() ? framePlayer_.time() : end);
  live.time = framePlayer_.time();
  notify(&MatchListener::checkBroadcastSpotSwitch, framePlayer_.ballAction());
}

// ---- Playing a frame ----

void Playback::process(MatchFrame frame) {
  live.time = frame.time;
  if (!frame.keyFrame) return play(std::move(frame));
  applyKeyFrame(*frame.keyFrame);
  if (frame.keyFrame->matchEvent != MatchState::NormalPlayOn) {
    notify(&MatchListener::onMatchEvent, live.keyFrame, live.previousEvent);
    return play(std::move(frame));
  }
  pendingRestartFrame_ = std::move(frame);
  notify(&MatchListener::onNormalPlayOn, live.keyFrame, live.previousEvent);
}

void Playback::applyKeyFrame(const KeyFrame& frame) {
  live.previousEvent = std::exchange(live.keyFrame, frame).matchEvent;
  if (frame.hashKey) live.hashKey = frame.hashKey;
  if (frame.matchEvent == MatchState::PenaltyShootOutKick) live.inPenaltyShootOut = true;
  tellDirector(&MatchDirector::onKeyFrame, frame);
  fetch();
}

void Playback::playRestartFrame() {
  const Slot taker = peekBallHandlerOnNormalPlayOn();
  MatchFrame frame = *std::exchange(pendingRestartFrame_, {});
  if (taker) live.ballHandler = taker;
  if (!std::exchange(hasKickedOff_, true)) notify(&MatchListener::onMatchStart);
  for (const Slot slot : athleteSlots) characters[slot].pose = frame.poses[slot];
  ball.place(frame.ball);
  notify(&MatchListener::setCameraByMatchEvent, live.previousEvent, taker);
  notify(&MatchListener::onMatchEvent, live.keyFrame, live.previousEvent);
  play(std::move(frame));
}

void Playback::play(MatchFrame frame) {
  framePlayer_.begin(std::move(frame));
  const MatchFrame shownFrame = framePlayer_.currentFrame();
  replays.record(shownFrame, framePlayer_.ballAction());
  if (shownFrame.isDeployed) notify(&MatchListener::onDeployed);
  for (const DefenceSuccessRates& rates : shownFrame.rates) notify(&MatchListener::onAthleteEffect, rates);
  for (const SkillCast& skill : shownFrame.skills) notify(&MatchListener::onAthleteSkill, skill);
  for (const BuffChange& buff : shownFrame.buffs) notify(&MatchListener::onAthleteBuff, buff);
  if (shownFrame.hasPlayerControlEnded) framePlayer_.playerControlledAthlete = {};
  if (shownFrame.cue) tellDirector(&MatchDirector::onCue, shownFrame.cue);
  for (const Prompt& prompt : shownFrame.prompts) ask(prompt);
}

void Playback::ask(const Prompt& prompt) {
  if (prompt.kind == PromptKind::Stoppage) return;  // needs no decision by the player
  const Character& athlete = characters[prompt.slot];
  if (prompt.kind == PromptKind::Shot) {
    live.shooter = prompt.slot;
    framePlayer_.playerControlledAthlete = {};
    isShotResultPending_ = athlete.action.shot.has_value();
    notify(&MatchListener::onShootStart, athlete.action);
    notify(&MatchListener::onShootViewStart, athlete.pose.position, ball.position);
    return tellDirector(&MatchDirector::onShotPrompt, athlete.action);
  }
  const auto& actions = framePlayer_.currentFrame().actions;
  const auto found = std::ranges::find_if(
      actions, [&](const Action& action) { return action.slot == prompt.slot && action.offer; });
  if (found == actions.end()) return;
  const Action offer = *found;
  framePlayer_.playerControlledAthlete = prompt.slot;
  notify(&MatchListener::onManualOperateStart, offer);
  notify(&MatchListener::onManualOperateViewStart, athlete.pose.position, offer);
  tellDirector(&MatchDirector::onChoicePrompt, offer);
}

// ---- The next frames ----

const MatchFrame* Playback::peekRestart() const {
  if (pendingRestartFrame_) return &*pendingRestartFrame_;
  const auto restart = std::ranges::find(framePlayer_.upcomingFrames, true, &MatchFrame::isRestart);
  return restart == framePlayer_.upcomingFrames.end() ? nullptr : &*restart;
}

Slot Playback::peekBallHandlerOnNormalPlayOn() const {
  const MatchFrame* restart = peekRestart();
  return restart ? takerIn(*restart) : Slot{};
}

}  // namespace club::playback
