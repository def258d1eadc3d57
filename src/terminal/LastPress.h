// Knows whether the player meant his last press: an Enter, a click or a typed line. Only then may the press pay or
// decide something. The second half of a double press isn't meant for the page that the first half has opened, and a
// key can be held down by accident. On a slow connection, the player may repeat a line before he sees its answer.
#pragma once

#include <string>
#include <utility>

#include "host/Time.h"
#include "tessel/PressTimes.h"

namespace club::terminal {

class LastPress {
 public:
  // Call this for each press, even without an effect. `line` is empty for an Enter or a click. A typed line can
  // wait for the effect of the previous one, so `pressedAt` may be earlier than now.
  void record(const std::string& line, double pressedAt) {
    const double interval = pressedAt - std::exchange(at_, hostTime().realTime);
    const bool isSameLine = std::exchange(line_, line) == line;
    isRepeated_ = interval < repeatTime && (line.empty() || isSameLine);
    mayBeRepetition_ = interval < longestDelay && line.empty() && !isRepeated_;
  }
  void markAsReleased() { mayBeRepetition_ = false; }
  bool isRepeated() const { return isRepeated_; }
  // Returns true until a key that is held down would have repeated once more.
  bool mayBeHeldDown() const { return mayBeRepetition_ && hostTime().realTime < at_ + repeatTime; }

 private:
  double at_ = -longestDelay;
  std::string line_;
  bool isRepeated_ = false, mayBeRepetition_ = false;
};

}  // namespace club::terminal
