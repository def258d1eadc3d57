// Units of time in seconds
#pragma once

namespace club {

inline constexpr int secondsPerMinute = 60, secondsPerHour = 60 * secondsPerMinute,
                     secondsPerDay = 24 * secondsPerHour;

}  // namespace club
