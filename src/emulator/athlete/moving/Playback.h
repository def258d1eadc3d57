// Plays an athlete's animation clips: moves him and the ball, and starts the next clip.
#pragma once

namespace emulator {

struct Athlete;

void playAnimation(Athlete& athlete);  // called at the start of a frame
// Called at the end of a frame. Handles ball contacts, and starts the next clip.
void adjustCurrentAnimation(Athlete& athlete);

}  // namespace emulator
