// Releases the input locks of parked screens. Their animations are paused, so the locks would never end.
#pragma once

namespace club {

void releaseLocksOfParkedScreens();

}  // namespace club
