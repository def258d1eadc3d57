#include "host/AudioSource.h"

#include <algorithm>

#include "host/Assets.h"

namespace club {

void AudioSource::playDelayed(double seconds) {
  if (clip.empty() || isDestroyed()) return;
  secondsLeft_ = std::max(0.0, seconds) + assets().soundLength(clip);
  isPaused_ = false;
  if (!std::exchange(isRegisteredForFrames_, true))
    motion().add(std::shared_ptr<TimedObject>(sharedThis(), this));
}

bool AudioSource::advance(const Time& time) {
  if (!isDestroyed() && isPlaying()) {
    secondsLeft_ -= time.realDelta;
    if (secondsLeft_ <= 0 && loop && !clip.empty()) secondsLeft_ = assets().soundLength(clip);
  }
  isRegisteredForFrames_ = !isDestroyed() && secondsLeft_ > 0;
  return isRegisteredForFrames_;
}

}  // namespace club
