// Releases the input locks of hidden screens. Otherwise, a lock could wait forever for a paused animation.
#pragma once

namespace club {

void releaseLocksOfParkedScreens();

}  // namespace club
