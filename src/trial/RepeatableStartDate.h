// Repeatable runs start on a Sunday afternoon, so that no day ends during a run and all dates on pages stay
// the same.
#pragma once

namespace club {

inline constexpr double repeatableStartDate = 1'750'000'000;  // seconds since 1970

}  // namespace club
