// The engine's clocks. They outlive a restart, and a test turns them by hand.
#pragma once

#include <cstdint>

namespace club {

// What a clip, a tween or a wait goes by. Real time goes on whatever the time scale.
enum class Clock : uint8_t { Game, Real };

struct Time {
  int64_t frame = 0;
  double game = 0;      // seconds, scaled: stands still while the scale is 0
  double unscaled = 0;  // seconds
  double delta = 0, unscaledDelta = 0;
  double scale = 1;
  double epoch = 0;  // seconds since 1970 by the device's clock, which its owner may set

  double now(Clock clock) const { return clock == Clock::Real ? unscaled : game; }
  double passed(Clock clock) const { return clock == Clock::Real ? unscaledDelta : delta; }  // this frame

  void pass(double elapsed) {
    ++frame;
    unscaledDelta = elapsed;
    delta = elapsed * scale;
    unscaled += unscaledDelta;
    game += delta;
    epoch += elapsed;
  }
};

Time& gameClock();

}  // namespace club
