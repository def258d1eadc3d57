// Whoever holds the input and is parked would lock the player in: his clips stand still, and so he never lets go.
#pragma once

namespace club {

void releaseParked();  // every `InputLock` whose owner no longer shows

}  // namespace club
