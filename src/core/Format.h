// Formats numbers, dates and durations. The edition "lang_orv" has its own money units and date order. The
// edition "trial" writes the names of months, because 3/5 is a day in May for some players and in March for
// others.
#pragma once

#include <string>
#include <vector>

#include "libs/Value.h"

namespace club {

std::string formatNumberThousands(const Value& value);              // 1,234,567.5
std::string formatIntWithComma(const Value& value);                 // 1,234,567
std::string formatIntWithUnits(const Value& value);                 // 123456789 becomes "123.45M"
std::string formatNumWithUnit(const Value& value, int digits = 2);  // 123456789 becomes "123M"

// In the device's time zone
struct DateTime {
  int year, month, day, hour, minute, second;
};
// `timestamp` is in seconds since 1970. The default is the current time.
DateTime dateTimeOf(const Value& timestamp = {});
// `patternKey` is the key of a text such as "%H:%M".
std::string formatTimestamp(const std::string& patternKey, const Value& timestamp);
// Returns "5 March 10:05" in the edition "trial", and `numericDate` in others.
std::string dateForEdition(const Value& timestamp, const std::string& numericDate);
std::string formatDate(const Value& timestamp = {});               // "5 March" or "2026/03/05"
std::string formatTimestampNoYear(const Value& timestamp = {});    // "5 March 10:05" or "03/05 10:05"
std::string formatTimestampUnpadded(const Value& timestamp = {});  // "5 March 10:05" or "3/5 10:05"
// Returns at most 366 dates.
std::vector<DateTime> datesBetween(double from, double to);

struct Duration {
  double day, hour, minute, second;
};
Duration toDuration(double seconds);
std::string formatTimeWithDays(double seconds);    // "1d 01:01:01", "01:01:01" or "01:01"
std::string formatTimeModuloDays(double seconds);  // "01:01:01" or "01:01"
std::string formatTimeWithUnits(double seconds);   // "1d 1h"; skips units that are 0
std::string formatLoginTime(double seconds);       // "2h ago"
std::string formatStopwatchTime(double value);     // 12.5 becomes 12'50''
// 5 seconds become "00:05" if `unit` is `secondsPerMinute`, and "00:00:05" if it is `secondsPerHour`.
std::string formatTimeClock(double seconds, int unit = 0, const std::string& separator = ":");

}  // namespace club
