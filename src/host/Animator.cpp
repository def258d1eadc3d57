#include "host/Animator.h"

#include <algorithm>
#include <cmath>

#include "libs/Debug.h"

namespace club {

Deferred<bool> Animator::play(std::string_view clipName, double from) {
  const Deferred<bool> finished;
  const auto clip = std::ranges::find(clips_, clipName, &Clip::name);
  if (clip == clips_.end()) echoError(name + " has no clip " + std::string(clipName));
  if (clip == clips_.end() || isDestroyed()) {
    finished.give(false);
    return finished;
  }
  playingClip_ = &*clip;
  clipTime_ = from;
  ++playbackId_;
  if (!std::exchange(isRegisteredForFrames_, true))
    motion().add(std::shared_ptr<TimedObject>(sharedThis(), this));
  resolve(std::exchange(clipFinished_, finished), false);
  return finished;
}

void Animator::stop() {
  playingClip_ = nullptr;
  ++playbackId_;
  resolve(std::exchange(clipFinished_, {}), false);
}

void Animator::resolve(const std::optional<Deferred<bool>>& deferred, bool isComplete) {
  if (deferred) deferred->give(isComplete);
}

// A callback may stop or restart the clip, or destroy the animator.
bool Animator::advance(const Time& time) {
  if (isDestroyed()) stop();
  if (!playingClip_) return isRegisteredForFrames_ = false;
  if (!enabled || !isVisible()) return true;
  const Clip& clip = *playingClip_;
  const auto isStillPlaying = [this, id = playbackId_] { return id == playbackId_ && !isDestroyed(); };
  const double oldTime = clipTime_;
  clipTime_ += time.elapsed(clock) * speed;
  const bool isOver = clipTime_ >= clip.length;
  for (const Clip::Event& event : clip.events)
    if (event.time >= oldTime && (event.time < clipTime_ || isOver) && isStillPlaying())
      runSafely(name, event.callback);
  if (!isStillPlaying() || !isOver) return true;
  if (clip.loops) {
    clipTime_ = std::fmod(clipTime_, clip.length);
    return true;
  }
  playingClip_ = nullptr;
  const auto finished = std::exchange(clipFinished_, {});
  if (clip.onEnd) runSafely(name, clip.onEnd);
  resolve(finished, true);
  return isRegisteredForFrames_ = playingClip_ != nullptr;
}

}  // namespace club
