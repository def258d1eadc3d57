// Plays one sound at a time, in real time. There is nothing to hear; the length of a sound comes from the
// assets.
#pragma once

#include <string>

#include "host/Motion.h"
#include "host/Node.h"

namespace club {

class AudioSource : public Node, public Moving {
 public:
  std::string clip;   // asset path
  std::string words;  // what is said in it, as nobody hears it here
  double volume = 1;
  bool loop = false;

  void play() { playDelayed(0); }
  void playDelayed(double seconds);
  void pause() { isPaused_ |= isPlaying(); }
  void unPause() { isPaused_ = false; }
  void stop() { delayLeft_ = 0, isPaused_ = false; }
  bool isPlaying() const { return delayLeft_ > 0 && !isPaused_; }
  bool isPaused() const { return isPaused_; }

 protected:
  bool hasStarted_ = false;  // since its end was last looked for

 private:
  double delayLeft_ = 0;  // seconds to the end
  bool isPaused_ = false, isPlaying_ = false;

  void begin(double seconds);
  bool advance(const Time& time) override;
};

}  // namespace club
