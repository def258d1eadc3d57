// The engine's clocks. They survive a restart, and tests advance them by hand.
#pragma once

#include <cstdint>

namespace club {

// Real time ignores `scale`.
enum class Clock : uint8_t { Game, Real };

struct Time {
  int64_t frame = 0;
  double game = 0;      // in seconds; stops while `scale` is 0
  double unscaled = 0;  // in seconds of real time
  double delta = 0, unscaledDelta = 0;
  double scale = 1;
  double epoch = 0;  // seconds since 1970 by the device's clock, which the player may change

  double now(Clock clock) const { return clock == Clock::Real ? unscaled : game; }
  // Seconds since the last frame
  double passed(Clock clock) const { return clock == Clock::Real ? unscaledDelta : delta; }

  void pass(double elapsed) {
    ++frame;
    unscaledDelta = elapsed;
    delta = elapsed * scale;
    unscaled += unscaledDelta;
    game += delta;
    epoch += elapsed;
  }
};

Time& hostTime();

}  // namespace club
