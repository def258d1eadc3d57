#include <gtest/gtest.h>

#include <algorithm>

#include "core/Device.h"
#include "core/Format.h"
#include "support/Client.h"
#include "support/Texts.h"
#include "support/TimeZone.h"

namespace club {
namespace {

TEST(Format, ShortensLargeAmountsOfMoney) {
  Client c;
  const struct {
    double value;
    const char *all, *largest;
  } cases[] = {{9999, "9999", "9999"},
               {10000, "logogramMoneyTenThousand(1)", "logogramMoneyTenThousand(1)"},
               {12345, "logogramMoneyTenThousand(1.23)", "logogramMoneyTenThousand(1.23)"},
               {100000000, "logogramMoneyHundredMillon(1)", "logogramMoneyHundredMillon(1)"},
               {123456789, "logogramMoneyTenThousand(logogramMoneyHundredMillon(1)2345)",
                "logogramMoneyHundredMillon(1.23)"}};
  for (const auto& each : cases) {
    EXPECT_EQ(formatIntWithUnits(each.value), each.all);
    EXPECT_EQ(formatNumWithUnit(each.value), each.largest);
  }
  // Servers may send numbers as texts
  EXPECT_EQ(formatIntWithUnits("20000"), formatIntWithUnits(20000));
  EXPECT_EQ(formatIntWithComma("20000"), "20,000");
  EXPECT_EQ(formatNumWithUnit(12345, 0), "logogramMoneyTenThousand(1)");
  EXPECT_EQ(formatNumWithUnit("many"), "0");
  EXPECT_EQ(formatNumberThousands(-1234567.5), "-1,234,567.5");
  EXPECT_EQ(formatNumberThousands(-123), "-123");
}

TEST(Format, TheOrvEditionShortensAmountsOverAThousand) {
  Client c({.flags = {"lang_orv"}});
  EXPECT_EQ(formatIntWithUnits(1500), "logogramMoneyThousand(1.5)");
  EXPECT_EQ(formatIntWithUnits(2500000), "logogramMoneyThousand(logogramMoneyMillon(2)500)");
  EXPECT_EQ(formatIntWithUnits(1500000000), "logogramMoneyMillon(logogramMoneyBillon(1)500)");
}

TEST(Format, TheTrialEditionWritesDatesAndAmountsInEnglish) {
  Client c({.flags = {"trial"}});
  c.host().texts.setTable(english());
  const TimeZone utc("UTC");
  constexpr double fifthOfMarch = 1'772'705'100;
  EXPECT_EQ(formatDate(fifthOfMarch), "5 March");
  EXPECT_EQ(formatTimestampNoYear(fifthOfMarch), "5 March 10:05");
  EXPECT_EQ(formatTimestampUnpadded(fifthOfMarch), "5 March 10:05");
  EXPECT_EQ(formatIntWithUnits(123456789), "123.45M");
  EXPECT_EQ(formatIntWithUnits(100000000), "100M");
  EXPECT_EQ(formatIntWithUnits(12345678), "12,345.6K");
}

// The English text for "day" is only a space.
TEST(Format, EnglishDatesHaveNoDoubleSpaces) {
  Client c({.flags = {"lang_orv"}});
  c.host().texts.setTable({{"day_1", " "}});
  for (const std::string& text : {formatTimestampNoYear(0), formatTimestampUnpadded(0)})
    EXPECT_EQ(std::ranges::count(text, ' '), 1) << text;
}

TEST(Format, DurationsUnderAnHourOmitTheHoursByDefault) {
  Client c;
  EXPECT_EQ(formatTimeWithDays(90061), "1day 01:01:01");
  EXPECT_EQ(formatTimeWithDays(61), "01:01");
  EXPECT_EQ(formatTimeModuloDays(86461), "00:01:01") << "whole days must be left out";
  EXPECT_EQ(formatTimeModuloDays(61), "01:01");
  EXPECT_EQ(formatTimeWithUnits(90061), "1day1hour1minute1second");
  EXPECT_EQ(formatTimeWithUnits(0), "");
  EXPECT_EQ(formatStopwatchTime(12.5), "12'50''");
  const struct {
    double seconds;
    int unit;
    const char* clock;
  } clocks[] = {{3725, 0, "01:02:05"}, {65, 0, "01:05"},      {5, 0, "05"},   {5, 60, "00:05"},
                {5, 3600, "00:00:05"}, {3600, 0, "01:00:00"}, {59.9, 0, "59"}};
  for (const auto& each : clocks) EXPECT_EQ(formatTimeClock(each.seconds, each.unit), each.clock);
}

TEST(Format, LongDateRangesAreCutOffAfter366Days) {
  Client c;
  EXPECT_EQ(datesBetween(0, 3 * 86400).size(), 4);
  for (const double end : {1e17, 1e300}) EXPECT_EQ(datesBetween(0, end).size(), 366);
  EXPECT_EQ(datesBetween(-1e300, 0).size(), 366);
}

// In most of Europe, one day in October has 25 hours, and one in March has 23.
TEST(Format, DateRangesListEachDayOnceWhenTheClocksChange) {
  Client c;
  const TimeZone berlin("Europe/Berlin");
  constexpr struct {
    double midnight;
    int days[4];
  } weeks[] = {{1'792'792'800, {24, 25, 26, 27}}, {1'774'652'400, {28, 29, 30, 31}}};
  for (const auto& [midnight, days] : weeks) {
    const std::vector<DateTime> range = datesBetween(midnight, midnight + 4 * 86'400 - 3'601);
    ASSERT_EQ(range.size(), 4u);
    for (size_t i = 0; i < range.size(); ++i) EXPECT_EQ(range[i].day, days[i]);
  }
  const double monday = 1'792'360'800, nextMonday = monday + 7 * 86'400 + 3'600;
  EXPECT_EQ(datesBetween(monday, nextMonday - 1).size(), 7u);
}

TEST(Device, TheHardwareDeterminesThePerformanceLevel) {
  const struct {
    const char *platform, *model;
    double memory, width, height;
    PerformanceLevel level;
  } cases[] = {{"Android", "", 4, 1920, 1080, PerformanceLevel::Medium},
               {"Android", "", 2, 1920, 1080, PerformanceLevel::Low},
               {"Android", "", 3, 960, 1080, PerformanceLevel::Low},
               {"Android", "Nexus 7", 8, 1920, 1080, PerformanceLevel::Low},
               {"iOS", "iphone 4,1", 0, 0, 0, PerformanceLevel::Medium},
               {"iOS", "iPhone4,1", 0, 0, 0, PerformanceLevel::High},
               {"Linux", "", 0, 0, 0, PerformanceLevel::High}};
  for (const auto& each : cases) {
    HostOptions options;
    options.platform = each.platform;
    options.nativeEventAnswers = {{"GetPhoneType", each.model},
                                  {"GetMemTotal", each.memory},
                                  {"GetRatio", Value::list({each.width, each.height})},
                                  {"GetMaxCpuFreq", "1:2"}};
    Client c(std::move(options));
    EXPECT_EQ(device().performanceLevel, each.level) << each.platform << each.model;
    EXPECT_EQ(device().maxCpuFreq, Value::list({"1", "2"}));
  }
}

}  // namespace
}  // namespace club
