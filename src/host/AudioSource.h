// Simulates one sound at a time. Nothing is heard, but `isPlaying` is true for the sound's length (see
// `Assets`).
#pragma once

#include <string>

#include "host/Motion.h"
#include "host/Node.h"

namespace club {

class AudioSource : public Node, public TimedObject {
 public:
  std::string clip;  // asset path
  std::string spokenText;
  double volume = 1;
  bool loop = false;

  void play() { playDelayed(0); }
  void playDelayed(double seconds);
  void pause() { isPaused_ |= isPlaying(); }
  void resume() { isPaused_ = false; }
  void stop() { secondsLeft_ = 0, isPaused_ = false; }
  bool isPlaying() const { return secondsLeft_ > 0 && !isPaused_; }
  bool isPaused() const { return isPaused_; }

 private:
  double secondsLeft_ = 0;
  bool isPaused_ = false, isRegisteredForFrames_ = false;

  bool advance(const Time& time) override;
};

}  // namespace club
