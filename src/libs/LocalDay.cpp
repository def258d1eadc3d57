#include "libs/LocalDay.h"

#include <algorithm>
#include <cmath>

#include "libs/Durations.h"

namespace club {
namespace {

// About 3000 years in seconds, within the range of the system's date functions
constexpr double maxSeconds = 1e11;

std::time_t timeOf(double moment) {
  return static_cast<std::time_t>(std::clamp(moment, -maxSeconds, maxSeconds));
}

}  // namespace

std::tm localDate(double moment) {
  const std::time_t time = timeOf(std::floor(moment));
  std::tm date{};
  localtime_r(&time, &date);
  return date;
}

double localDayNumber(double moment) {
  std::tm date = localDate(moment);
  return std::floor(static_cast<double>(timegm(&date)) / secondsPerDay);
}

double startOfLocalDay(double dayNumber) {
  const std::time_t time = timeOf(dayNumber * secondsPerDay);
  std::tm date{};
  gmtime_r(&time, &date);
  date.tm_isdst = -1;
  return static_cast<double>(std::mktime(&date));
}

}  // namespace club
