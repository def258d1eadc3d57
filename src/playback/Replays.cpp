#include "playback/Replays.h"

#include <utility>

namespace club::playback {

// ---- Recording ----

void Replays::startRecording(double startTime, double length, MatchState startEvent) {
  recording_ = {.clip = {.startTime = startTime, .startEvent = startEvent}, .frames = {}};
  startEvent_ = startEvent;  // unlike `clip.startEvent`, stays the same when `record` drops the oldest frames
  maxRecordingLength_ = length;
  isRecording_ = true;
}

void Replays::record(const MatchFrame& frame, const BallAction& ballAction) {
  if (!isRecording_) return;
  recording_.frames.push_back(frame);
  recording_.toAthleteId = scene_.live.keyFrame.toAthleteId;
  while (recording_.frames.front().time < frame.time - maxRecordingLength_ - tolerance) {
    recording_.frames.pop_front();
    recording_.clip.startEvent = MatchState::NormalPlayOn;
  }
  recording_.clip.startTime = recording_.frames.front().time;
  if (ballAction.type == BallActionType::Pass && ballAction.pass) recording_.clip.lastPass = ballAction.pass;
  if (ballAction.shot) recording_.clip.shootStartTime = ballAction.startTime;
}

void Replays::stopRecording(bool asHighlight) {
  isRecording_ = false;
  if (asHighlight) highlights_.push_back(recording_);
}

// ---- Playing ----

void Replays::prepare(Recording recording) {
  if (recording.frames.empty()) return;
  shownRecording_ = std::move(recording);
  if (!isPlaying_) ballHandlerBeforeReplay_ = scene_.live.ballHandler;
  isPlaying_ = true;
  isClipAnnounced_ = isLoopRunning_ = false;
  nextLoopFromTime_.reset();
  pendingStop_.reset();
}

void Replays::start() { prepare(recording_); }

void Replays::playHighlight(int index) {
  if (index >= 0 && index < static_cast<int>(highlights_.size()))
    prepare(highlights_[static_cast<std::size_t>(index)]);
}

void Replays::scheduleLoop(double fromTime) {
  if (!isPlaying_) return;
  pendingStop_.reset();
  nextLoopFromTime_ = fromTime;
}

void Replays::beginLoop(double fromTime) {
  framePlayer_.clear();
  for (const MatchFrame& frame : shownRecording_.frames)
    if (frame.time >= fromTime - tolerance) framePlayer_.upcomingFrames.push_back(frame);
  if (framePlayer_.upcomingFrames.empty()) return;
  isLoopRunning_ = true;
  scene_.ball.isInFreeFlight = false;
  scene_.listeners.notify(&MatchListener::onPlaybackStarts);

  MatchFrame firstFrame = std::move(framePlayer_.upcomingFrames.front());
  framePlayer_.upcomingFrames.pop_front();
  scene_.ball.place(firstFrame.ball);  // must come first, because the cameras look at the ball
  const MatchState restart = shownRecording_.clip.startEvent;
  if (firstFrame.isRestart && restart != MatchState::NormalPlayOn) {
    scene_.listeners.notify(&MatchListener::setPlayBackCameraByMatchEvent, restart, takerIn(firstFrame));
  } else {
    scene_.listeners.notify(&MatchListener::setNormalPlayBackBroadcast);
  }
  framePlayer_.begin(std::move(firstFrame));
}

void Replays::stop(double delay, bool isLastLoop) {
  if (isPlaying_) pendingStop_ = Stop{delay, isLastLoop};
}

void Replays::end(bool isLastLoop) {
  pendingStop_.reset();
  nextLoopFromTime_.reset();
  isLoopRunning_ = false;
  if (!isLastLoop) return scene_.listeners.notify(&MatchListener::onPlaybackClipEnds);
  isPlaying_ = false;
  framePlayer_.clear();
  scene_.live.ballHandler = ballHandlerBeforeReplay_;
  scene_.listeners.notify(&MatchListener::onPlaybackEnds);
}

void Replays::advance(double seconds, double realSeconds) {
  if (!isClipAnnounced_) {
    isClipAnnounced_ = true;
    scene_.listeners.notify(&MatchListener::initPlaybackClip, shownRecording_.clip);
  }
  if (pendingStop_) {
    pendingStop_->secondsLeft -= realSeconds;
    if (pendingStop_->secondsLeft <= 0) end(pendingStop_->isLastLoop);
  }
  if (nextLoopFromTime_) beginLoop(*std::exchange(nextLoopFromTime_, {}));
  if (!isLoopRunning_) return;

  const double time = framePlayer_.time() + seconds;
  while (!framePlayer_.upcomingFrames.empty() && framePlayer_.upcomingFrames.front().time <= time) {
    framePlayer_.moveTo(framePlayer_.upcomingFrames.front().time);
    if (!isLoopRunning_ || framePlayer_.upcomingFrames.empty())
      return;  // a listener has started another replay
    MatchFrame frame = std::move(framePlayer_.upcomingFrames.front());
    framePlayer_.upcomingFrames.pop_front();
    framePlayer_.begin(std::move(frame));
  }
  framePlayer_.moveTo(time);
  if (framePlayer_.upcomingFrames.empty() && !pendingStop_) {
    scene_.listeners.notify(&MatchListener::onPlaybackOutOfFrames);
    if (isPlaying_ && !pendingStop_ && framePlayer_.upcomingFrames.empty()) end(true);
  }
}

}  // namespace club::playback
