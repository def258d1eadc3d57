// Plays an athlete's clip, one frame at a time.
#pragma once

namespace emulator {

struct Athlete;

void playAnimation(Athlete& athlete);           // at the start of a frame
void adjustCurrentAnimation(Athlete& athlete);  // at its end: ball touches, and the next clip when it is due

}  // namespace emulator
