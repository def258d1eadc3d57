// The date on which bots and screenshots start the game, so that every run shows the same dates. It is a
// Sunday afternoon, so that short runs end before midnight.
#pragma once

namespace club {

inline constexpr double repeatableStartDate = 1'750'000'000;  // seconds since 1970

}  // namespace club
