// Money, dates and durations as players read them. Names of units come from the language tables, and the
// edition "lang_orv" counts and orders some of them its own way.
#pragma once

#include <string>
#include <utility>
#include <vector>

#include "libs/Value.h"

namespace club {

std::string formatNumberThousands(const Value& value);      // 1,234,567.5
std::string formatIntWithComma(const Value& value);         // 1,234,567
std::string formatIntWithTenThousands(const Value& value);  // every unit: 1 hundred million 2345 ten thousand
// The largest unit, cut off and never rounded
std::string formatNumWithUnit(const Value& value, int digits = 2);

// A moment in the device's time zone. Given as seconds since 1970; absent means now.
struct Date {
  int year, month, day, hour, minute, second;
};
Date dateOf(const Value& timestamp = {});
// As the language writes it: by a text that is a pattern of `strftime`, such as "calendar_time"
std::string formatTimestamp(const std::string& pattern, const Value& timestamp);
std::string formatTimestampBetweenYearAndDay(const Value& timestamp = {});
std::string formatTimestampNoYear(const Value& timestamp = {});
std::string convertSecondToMonth(const Value& timestamp = {});
std::vector<Date> convertSecondToMonthAndDayRange(double from, double to);  // one a day, of a year at most

struct Duration {
  double day, hour, minute, second;
};
Duration convertSecondToTimeTable(double seconds);
std::string convertSecondToTime(double seconds);       // 1 day 01:01:01, 01:01:01 or 01:01
std::string convertSecondToClock(double seconds);      // the same without the days
std::string convertSecondToTimeTrans(double seconds);  // 1 day 1 hour, without the units that are 0
std::string formatLoginTime(double seconds);           // since somebody was here: 2d ago
// The clock, and the days or ""
std::pair<std::string, std::string> convertSecondToTimeHighlightDay(double seconds);
std::string convertSecondToTimeString(double value);  // 12'50''
// The clock with hours and minutes only where there are any, or where `unit` (`secondsPerHour`, `secondsPerMinute`) asks for
// them.
std::string formatTimeClock(double seconds, int unit = 0, const std::string& separator = ":");

}  // namespace club
