// The computer's clock, which a game that is played by hand goes by. The computer may sleep for a night, or
// the player stop the game: then the date and all countdowns go on, while what was moving stands where it
// stood.
//
//   for (Moment last = now();; last = next) {
//     next = now();
//     playFrame(host, last, next);
//   }
#pragma once

#include "host/Host.h"

namespace club::terminal {

struct Moment {
  double running;  // seconds since the computer was started, with all its sleep
  double date;     // seconds since 1970, as it's set
};

Moment now();
// The program started when it had been written, or later: before that no date is right.
Moment corrected(const Moment& said, const Moment& earliest);
void playFrame(Host& host, const Moment& last, const Moment& next);

}  // namespace club::terminal
