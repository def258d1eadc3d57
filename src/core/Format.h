// Formats money, dates and durations for players. Names of units come from the language tables. The edition
// "lang_orv" groups digits and orders dates its own way.
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "libs/Value.h"

namespace club {

std::string formatNumberThousands(const Value& value);  // 1,234,567.5
std::string formatIntWithComma(const Value& value);     // 1,234,567
// With every unit: 1 hundred million 2345 ten thousand
std::string formatIntWithTenThousands(const Value& value);
// In the largest unit that fits, rounded down
std::string formatNumWithUnit(const Value& value, int digits = 2);

// A date and time in the device's time zone, from seconds since 1970; absent means now
struct Date {
  int year, month, day, hour, minute, second;
};
Date dateOf(const Value& timestamp = {});
// Formats by a text of the language that is a `strftime` pattern, such as "calendar_time"
std::string formatTimestamp(const std::string& pattern, const Value& timestamp);
std::string formatTimestampBetweenYearAndDay(const Value& timestamp = {});
std::string formatTimestampNoYear(const Value& timestamp = {});
std::string convertSecondToMonth(const Value& timestamp = {});
// The dates of an event's days, each of which lasts 24 hours: from the day that begins at `from` to the one at `to`. A
// year at most.
std::vector<Date> convertSecondToMonthAndDayRange(double from, double to);

struct Duration {
  double day, hour, minute, second;
};
Duration convertSecondToTimeTable(double seconds);
std::string convertSecondToTime(double seconds);       // 1 day 01:01:01, 01:01:01 or 01:01
std::string convertSecondToClock(double seconds);      // the same without days
std::string convertSecondToTimeTrans(double seconds);  // 1 day 1 hour, without units that are 0
std::string formatLoginTime(double seconds);           // how long ago somebody was online: 2d ago
// The time of day, and the days or ""
std::pair<std::string, std::string> convertSecondToTimeHighlightDay(double seconds);
std::string convertSecondToTimeString(double value);  // 12'50''
// Hours and minutes appear if they aren't 0, or if `unit` (`secondsPerHour`, `secondsPerMinute`) asks for
// them.
std::string formatTimeClock(double seconds, int unit = 0, const std::string& separator = ":");

}  // namespace club
