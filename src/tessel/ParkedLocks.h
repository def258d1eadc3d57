// Releases the input locks of parked screens. Their animations are paused, so they would never release the
// locks themselves, and the player would be stuck.
#pragma once

namespace club {

void releaseParked();  // releases every `InputLock` whose owner isn't visible any more

}  // namespace club
