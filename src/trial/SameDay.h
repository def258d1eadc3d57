// When a run begins that can be played again, and whose pages have the same dates every time: on a Sunday afternoon, so
// no day ends meanwhile.
#pragma once

namespace club {

inline constexpr double sameDay = 1'750'000'000;  // s since 1970

}  // namespace club
