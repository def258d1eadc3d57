#include "host/Animator.h"

#include <algorithm>

#include "host/Session.h"
#include "host/UnseenAnimations.h"
#include "libs/Debug.h"

namespace club {

Deferred<bool> Animator::play(std::string_view clipName, double from) {
  const Deferred<bool> finished;
  const auto clip = std::ranges::find(clips_, clipName, &Clip::name);
  if (clip == clips_.end()) echoError(objectName + " has no clip " + std::string(clipName));
  if (clip == clips_.end() || isDestroyed()) {
    finished.give(false);
    return finished;
  }
  playingClip_ = &*clip;
  clipTime_ = service<UnseenAnimations>().mustEndAtOnce ? clip->length : from;
  if (!std::exchange(isRegisteredForFrames_, true))
    motion().add(std::shared_ptr<TimedObject>(sharedThis(), this));
  resolve(std::exchange(clipFinished_, finished), false);
  return finished;
}

void Animator::stop() {
  playingClip_ = nullptr;
  resolve(std::exchange(clipFinished_, {}), false);
}

void Animator::resolve(const std::optional<Deferred<bool>>& deferred, bool isComplete) {
  if (deferred) deferred->give(isComplete);
}

bool Animator::advance(const Time& time) {
  if (isDestroyed()) stop();
  if (!playingClip_) return isRegisteredForFrames_ = false;
  if (!enabled || !isVisible()) return true;
  const Clip& clip = *playingClip_;
  clipTime_ += time.elapsed(clock) * speed;
  if (clip.loops || clipTime_ < clip.length) return true;
  playingClip_ = nullptr;
  const auto finished = std::exchange(clipFinished_, {});
  if (clip.onEnd) runSafely(objectName, clip.onEnd);  // may play another clip
  resolve(finished, true);
  return isRegisteredForFrames_ = playingClip_ != nullptr;
}

}  // namespace club
