#include "playback/CutScenePlayer.h"

#include "playback/MatchListener.h"

namespace club::playback {

void CutScenePlayer::addScene(DeadBallScene scene) {
  if (idle()) time_ = 0;
  scenes_.push_back(std::move(scene));
}

void CutScenePlayer::restoreNormalMatchInSeconds(double delay) {
  if (!idle()) restoreIn_ = delay;
}

void CutScenePlayer::end() {
  scenes_.clear();
  hasStarted_ = false;
  restoreIn_.reset();
  listeners_.notify(&MatchListener::onDeadBallTimeEnd);
}

void CutScenePlayer::advance(double seconds) {
  if (idle()) return;
  if (restoreIn_ && (*restoreIn_ -= seconds) <= 0) return end();
  time_ += seconds;
  while (!idle()) {
    const double begin = scenes_.front().delay, over = begin + scenes_.front().seconds;
    if (!hasStarted_) {
      if (time_ < begin) return;
      hasStarted_ = true;
      listeners_.notify(&MatchListener::onOneDeadBallTimeSceneStart);
    }
    if (time_ < over) return;
    listeners_.notify(&MatchListener::onOneDeadBallTimeSceneEnd);
    hasStarted_ = false;
    time_ -= over;
    scenes_.pop_front();
  }
  end();
}

}  // namespace club::playback
