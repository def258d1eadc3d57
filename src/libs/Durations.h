// How many seconds a time has.
#pragma once

namespace club {

inline constexpr int aMinute = 60, anHour = 60 * aMinute, aDay = 24 * anHour;

}  // namespace club
