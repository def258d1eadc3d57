// A light that sweeps across a picture
#pragma once

#include <cmath>

#include "tessel/View.h"

namespace club::match {

class SweepLight : public View {
 public:
  Ui<Image> maskImage{this, "maskImage"};
  Ui<Node> light{maskImage, "light"};

  void sweep(double from, double to, double speed) { sweepAnimation_ = run(repeatSweep(from, to, speed)); }

 private:
  TaskHandle sweepAnimation_;

  Task<> repeatSweep(double from, double to, double speed) {
    while (true) {
      light->position.x = from;
      co_await tween(*light, std::abs(to - from) / speed).withClock(Clock::Real).to(light->position.x, to);
    }
  }
};

}  // namespace club::match
