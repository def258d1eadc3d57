// Releases the input locks of parked screens. The animations of these screens are paused, so the screens
// would never release their locks, and the player would be stuck.
#pragma once

namespace club {

void releaseParkedLocks();  // releases every `InputLock` whose owner is hidden

}  // namespace club
