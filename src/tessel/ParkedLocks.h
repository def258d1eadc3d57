// Releases the input locks of hidden screens. Otherwise, the next screen could stay locked.
#pragma once

namespace club {

void releaseClickLocksOfHiddenScreens();

}  // namespace club
