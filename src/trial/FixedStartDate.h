// A fixed start date for bots and tests, so that every run shows the same dates.
#pragma once

namespace club {

inline constexpr double fixedStartDate = 1'750'000'000;  // seconds since 1970

}  // namespace club
