// The client's clocks: real time, and game time, which can be slowed down
#pragma once

#include <cstdint>

namespace club {

enum class Clock : uint8_t { Game, Real };

struct Time {
  int64_t frame = 0;
  double gameTime = 0;
  double realTime = 0;
  double gameDelta = 0, realDelta = 0;
  double scale = 1;
  double unixTime = 0;  // seconds since 1970 on the device's clock

  double now(Clock clock) const { return clock == Clock::Real ? realTime : gameTime; }
  double elapsed(Clock clock) const { return clock == Clock::Real ? realDelta : gameDelta; }

  void advance(double elapsed) {
    ++frame;
    realDelta = elapsed;
    gameDelta = elapsed * scale;
    realTime += realDelta;
    gameTime += gameDelta;
    unixTime += elapsed;
  }
};

Time& hostTime();

}  // namespace club
