#include "core/Format.h"

#include <algorithm>
#include <cmath>
#include <span>

#include "core/Edition.h"
#include "core/Lang.h"
#include "host/Host.h"
#include "libs/Durations.h"
#include "libs/LocalDay.h"
#include "libs/Number.h"
#include "libs/Text.h"

namespace club {
namespace {

struct Unit {
  double size;
  const char* name;
};
constexpr Unit baseUnits[] = {{1e8, "logogramMoneyHundredMillon"}, {1e4, "logogramMoneyTenThousand"}};
constexpr Unit westernUnits[] = {
    {1e9, "logogramMoneyBillon"}, {1e6, "logogramMoneyMillon"}, {1e3, "logogramMoneyThousand"}};

std::span<const Unit> units() {
  return Edition().usesWesternFormats ? std::span<const Unit>(westernUnits) : baseUnits;
}

std::string twoDigits(double number) { return format("%02.0f", std::floor(number)); }

}  // namespace

std::string formatNumberThousands(const Value& value) { return formatWithCommas(value.num()); }

std::string formatIntWithComma(const Value& value) {
  return value.optionalNumber() ? formatNumberThousands(std::floor(value.num())) : value.text();
}

std::string formatIntWithUnits(const Value& value) {
  if (!value.optionalNumber()) return value.text();
  const double number = value.num();
  if (!Edition().combinesUnits && number >= baseUnits[0].size) return formatNumWithUnit(value, 4);
  const auto allUnits = units();
  for (size_t i = 0; i < allUnits.size(); ++i) {
    if (number < allUnits[i].size) continue;
    if (i + 1 == allUnits.size())
      return trans(allUnits[i].name, std::floor(number / (allUnits[i].size / 100)) / 100);
    // Large numbers combine two units, such as billions and millions.
    const std::string text = trans(allUnits[i].name, std::floor(number / allUnits[i].size));
    const double rest = std::floor(std::fmod(number, allUnits[i].size) / allUnits[i + 1].size);
    return rest > 0 ? trans(allUnits[i + 1].name, text + formatNumber(rest)) : text;
  }
  return value.text();
}

std::string formatNumWithUnit(const Value& value, int digits) {
  const double number = value.num(), fraction = std::pow(10, digits);
  for (const Unit& unit : units())
    if (number >= unit.size) return trans(unit.name, std::floor(number / (unit.size / fraction)) / fraction);
  return formatNumber(number);
}

namespace {

std::tm localTime(const Value& timestamp) {
  return localDate(timestamp.isAbsent() ? host().time.unixTime : timestamp.num());
}

// The text "day_1" follows the day in a date. In some languages, it is only a space.
std::string dateSeparator() {
  const std::string word = trans("day_1");
  return word.starts_with(' ') ? word : ' ' + word;
}

}  // namespace

DateTime dateTimeOf(const Value& timestamp) {
  const std::tm local = localTime(timestamp);
  return {local.tm_year + 1900, local.tm_mon + 1, local.tm_mday, local.tm_hour, local.tm_min, local.tm_sec};
}

std::string formatTimestamp(const std::string& patternKey, const Value& timestamp) {
  const std::tm local = localTime(timestamp);
  char text[64];
  return {text, std::strftime(text, sizeof text, trans(patternKey).c_str(), &local)};
}

std::string dateForEdition(const Value& timestamp, const std::string& numericDate) {
  return Edition().writesMonthNames ? formatTimestamp("calendar_time3", timestamp) : numericDate;
}

std::string formatDate(const Value& timestamp) {
  if (Edition().writesMonthNames) return formatTimestamp("calendar_time5", timestamp);
  const DateTime d = dateTimeOf(timestamp);
  if (Edition().usesWesternFormats) return format("%02d/%02d/%04d", d.day, d.month, d.year);
  const std::string day = trans("day");  // in English, this is the unit in "3d 10:05"
  return format("%04d%s%02d%s%02d%s", d.year, trans("year").c_str(), d.month, trans("month").c_str(), d.day,
                day.ends_with(' ') ? "" : day.c_str());
}

std::string formatTimestampNoYear(const Value& timestamp) {
  const DateTime d = dateTimeOf(timestamp);
  if (Edition().usesWesternFormats)
    return format("%02d:%02d%s%02d/%02d", d.hour, d.minute, dateSeparator().c_str(), d.day, d.month);
  return dateForEdition(timestamp, format("%02d%s%02d%s%02d:%02d", d.month, trans("month").c_str(), d.day,
                                          trans("day_1").c_str(), d.hour, d.minute));
}

std::string formatTimestampUnpadded(const Value& timestamp) {
  const DateTime d = dateTimeOf(timestamp);
  if (Edition().usesWesternFormats)
    return format("%d:%02d%s%d/%d", d.hour, d.minute, dateSeparator().c_str(), d.day, d.month);
  return dateForEdition(timestamp, format("%d%s%d%s%d:%02d", d.month, trans("month").c_str(), d.day,
                                          trans("day_1").c_str(), d.hour, d.minute));
}

// Adds calendar days rather than 24 hours at a time, because the clocks may change in between.
std::vector<DateTime> datesBetween(double from, double to) {
  constexpr double maxDays = 366;
  const double count = std::clamp(std::floor((to - from) / secondsPerDay) + 1, 0.0, maxDays);
  const std::tm first = localTime(from);
  std::vector<DateTime> days;
  for (int day = 0; day < count; ++day) {
    std::tm date = first;
    date.tm_mday += day;
    date.tm_isdst = -1;
    const auto start = static_cast<double>(std::mktime(&date));
    if (start > to) break;  // one of the days has 25 hours
    days.push_back(dateTimeOf(start));
  }
  return days;
}

Duration toDuration(double seconds) {
  const double wholeSeconds = rounded(seconds);
  const auto remainder = [wholeSeconds](double unit) {
    return wholeSeconds - std::floor(wholeSeconds / unit) * unit;
  };
  return {std::floor(wholeSeconds / secondsPerDay), std::floor(remainder(secondsPerDay) / secondsPerHour),
          std::floor(remainder(secondsPerHour) / secondsPerMinute), remainder(secondsPerMinute)};
}

std::string formatTimeWithDays(double seconds) {
  const double days = toDuration(seconds).day;
  return (days > 0 ? formatNumber(days) + trans("day") + ' ' : "") + formatTimeModuloDays(seconds);
}

std::string formatTimeModuloDays(double seconds) {
  const Duration d = toDuration(seconds);
  return (d.day > 0 || d.hour > 0 ? twoDigits(d.hour) + ':' : "") + twoDigits(d.minute) + ':' +
         twoDigits(d.second);
}

std::string formatTimeWithUnits(double seconds) {
  const Duration d = toDuration(seconds);
  std::string text;
  for (const auto& [count, unit] :
       {std::pair(d.day, "day"), {d.hour, "hour"}, {d.minute, "minute"}, {d.second, "second"}})
    if (count > 0) text += formatNumber(count) + trans(unit);
  return text;
}

std::string formatLoginTime(double seconds) {
  for (const auto& [unit, text] : {std::pair(secondsPerDay, "friends_loginTime_day_2"),
                                   {secondsPerHour, "friends_loginTime_hour_2"},
                                   {secondsPerMinute, "friends_loginTime_minute_2"}})
    if (seconds >= unit) return trans(text, std::trunc(seconds / unit));
  return trans("friends_loginTime_second_2", std::trunc(seconds));
}

std::string formatStopwatchTime(double value) { return join(split(format("%.2f", value), "."), "'") + "''"; }

std::string formatTimeClock(double seconds, int unit, const std::string& separator) {
  const double hours = std::max(0.0, std::floor(seconds / secondsPerHour));
  const double minutes = std::max(0.0, std::floor((seconds - hours * secondsPerHour) / secondsPerMinute));
  std::string clock;
  if (unit == secondsPerHour || hours > 0) clock += twoDigits(hours) + separator;
  if (unit >= secondsPerMinute || hours > 0 || minutes > 0) clock += twoDigits(minutes) + separator;
  return clock + twoDigits(seconds - hours * secondsPerHour - minutes * secondsPerMinute);
}

}  // namespace club
