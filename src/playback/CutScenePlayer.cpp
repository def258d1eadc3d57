#include "playback/CutScenePlayer.h"

#include "playback/MatchListener.h"

namespace club::playback {

void CutScenePlayer::addScene(DeadBallScene scene) {
  if (isIdle()) timeSinceLastScene_ = 0;
  scenes_.push_back(std::move(scene));
}

void CutScenePlayer::restoreNormalMatchInSeconds(double delay) {
  if (!isIdle()) secondsUntilMatchResumes_ = delay;
}

void CutScenePlayer::end() {
  scenes_.clear();
  isScenePlaying_ = false;
  secondsUntilMatchResumes_.reset();
  listeners_.notify(&MatchListener::onDeadBallTimeEnd);
}

void CutScenePlayer::advance(double seconds) {
  if (isIdle()) return;
  if (secondsUntilMatchResumes_) {
    *secondsUntilMatchResumes_ -= seconds;
    if (*secondsUntilMatchResumes_ <= 0) return end();
  }
  timeSinceLastScene_ += seconds;
  while (!isIdle()) {
    const double startsAt = scenes_.front().delay, endsAt = startsAt + scenes_.front().seconds;
    if (!isScenePlaying_) {
      if (timeSinceLastScene_ < startsAt) return;
      isScenePlaying_ = true;
      listeners_.notify(&MatchListener::onOneDeadBallTimeSceneStart);
    }
    if (timeSinceLastScene_ < endsAt) return;
    listeners_.notify(&MatchListener::onOneDeadBallTimeSceneEnd);
    isScenePlaying_ = false;
    timeSinceLastScene_ -= endsAt;
    scenes_.pop_front();
  }
  end();
}

}  // namespace club::playback
