// The client's clocks: real time, and game time, which can be slowed down
#pragma once

#include <cstdint>

namespace club {

enum class Clock : uint8_t { Game, Real };

struct Time {
  int64_t frame = 0;
  double game = 0;
  double unscaled = 0;
  double delta = 0, unscaledDelta = 0;
  double scale = 1;
  double epoch = 0;  // seconds since 1970 by the device's clock, which the player may change

  double now(Clock clock) const { return clock == Clock::Real ? unscaled : game; }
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
