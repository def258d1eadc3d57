#include "host/AudioSource.h"

#include <algorithm>

#include "host/Assets.h"

namespace club {

void AudioSource::playDelayed(double seconds) {
  if (!clip.empty()) begin(std::max(0.0, seconds) + assets().soundLength(clip));
}

void AudioSource::begin(double seconds) {
  if (gone()) return;
  left_ = seconds;
  begun_ = true;
  paused_ = false;
  if (!std::exchange(moving_, true)) motion().add(std::shared_ptr<Moving>(held(), this));
}

bool AudioSource::advance(const Time& time) {
  if (!gone() && isPlaying()) {
    left_ -= time.unscaledDelta;
    if (left_ <= 0 && loop && !clip.empty()) left_ = assets().soundLength(clip);
  }
  return moving_ = !gone() && left_ > 0;
}

}  // namespace club
