// Runs the game in real time. While the computer sleeps or the game is suspended, countdowns continue, but
// nothing moves.
//
//   for (Moment last = now();; last = next) {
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
// Returns `said`. If its date is too early to be right, replaces it with the date of `earliest` plus the time
// since then.
Moment corrected(const Moment& said, const Moment& earliest);
void runFrame(Host& host, const Moment& last, const Moment& next);

}  // namespace club::terminal
