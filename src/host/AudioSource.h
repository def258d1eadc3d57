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
  void pause() { paused_ |= isPlaying(); }
  void unPause() { paused_ = false; }
  void stop() { left_ = 0, paused_ = false; }
  bool isPlaying() const { return left_ > 0 && !paused_; }
  bool isPaused() const { return paused_; }

 protected:
  bool begun_ = false;  // since its end was last looked for

 private:
  double left_ = 0;  // seconds to the end
  bool paused_ = false, moving_ = false;

  void begin(double seconds);
  bool advance(const Time& time) override;
};

}  // namespace club
