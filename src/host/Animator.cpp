#include "host/Animator.h"

#include <algorithm>

#include "libs/Debug.h"

namespace club {

void Animator::play(std::string_view state, double from) {
  if (gone()) return;
  const auto clip = std::ranges::find(clips_, state, &Clip::state);
  if (clip == clips_.end()) return echoError(name + " has no clip " + std::string(state));
  playing_ = &*clip;
  time_ = from;
  ++plays_;
  if (!std::exchange(moving_, true)) motion().add(std::shared_ptr<Moving>(held(), this));
}

// An event or the end may start another clip, or this one again, which then counts from there.
bool Animator::advance(double gameTime, double) {
  if (gone() || !playing_) return moving_ = false;
  if (!enabled || !live()) return true;
  const Clip& clip = *playing_;
  const int play = plays_;
  const double before = time_;
  time_ += gameTime * speed;
  const bool over = time_ >= clip.length;
  for (const Clip::Event& event : clip.events)
    if (event.at >= before && (event.at < time_ || over) && play == plays_) guarded(name, event.call);
  if (play != plays_ || !over) return true;
  if (clip.loops) {
    time_ -= clip.length;
    return true;
  }
  playing_ = nullptr;
  if (clip.atEnd) guarded(name, clip.atEnd);
  return moving_ = playing_ != nullptr;
}

}  // namespace club
