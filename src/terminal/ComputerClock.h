// Runs the game in real time.
//
//   for (Moment last = now(), next;; last = next) {
//     next = now();
//     runFrame(host, last, next);
//   }
#pragma once

#include "host/Host.h"

namespace club::terminal {

struct Moment {
  double running;  // seconds since the computer was started, including sleep
  double date;
};

Moment now();
Moment withCorrectedDate(const Moment& measured, const Moment& earliest);
void runFrame(Host& host, const Moment& last, const Moment& next);

}  // namespace club::terminal
