#include "emulator/athlete/Playback.h"

#include "emulator/Match.h"

namespace emulator {

void playAnimation(Athlete&) {}           // TODO(P3)
void adjustCurrentAnimation(Athlete&) {}  // TODO(P3)

}  // namespace emulator
