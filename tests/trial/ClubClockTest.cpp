#include <gtest/gtest.h>

#include <algorithm>
#include <vector>

#include "libs/Durations.h"
#include "libs/LocalDay.h"
#include "libs/Random.h"
#include "trial/ClubClock.h"

namespace club {
namespace {

// Compares the computer's dates with the club's time, in days.
TEST(ClubClock, IgnoresImplausibleDatesAndNeverRunsBackwards) {
  constexpr double day = 86'400, today = 20'000.5, hour = 1.0 / 24, minute = hour / 60;
  const struct {
    const char* what;
    std::vector<double> says;
    double isNow;
  } cases[] = {{"an absence", {today, today + 1, today + 170}, today + 170},
               {"1970 at a start, and right a minute later", {today, 0, today + minute}, today + minute},
               {"the same, and then an absence", {today, 0, today + minute, today + 1, today + 3}, today + 3},
               {"1970 at a start, and right the day after", {today, 0, today + 1}, today + 1},
               {"two different wrong dates", {today, 0, 16'801, today + 1}, today + 1},
               {"next year, and right after an absence", {today, today + 365, today + 9}, today + 9},
               {"1970 from one day to the next", {today, 0.5, 1.5, 2.5}, today + 2},
               {"the same date at each start", {today, 0, 0.1, 0, 0.1, 0}, today + 1.5},
               {"months ago at each start", {today, today - 100, today - 99.9, today - 100}, today + 1},
               {"days ago at each start",
                {today, today - 5, today - 4.9, today - 5, today - 4.9, today - 5},
                today + 2},
               {"next week, and right again", {today, today + 7, today + 1, today + 2}, today + 8},
               {"the same, and then a longer absence", {today, today + 7, today + 1, today + 11}, today + 11},
               {"an hour that is set back", {today, today - hour, today}, today},
               {"the same, and then the next day", {today, today - hour, today + 1}, today + 1},
               {"next week, and then an hour that is set back",
                {today, today + 7, today + 1, today + 3, today + 3 - hour},
                today + 9},
               {"a year of absence, at the first start afterwards", {today, today + 365}, today + 1},
               {"a year of absence, a day later", {today, today + 365, today + 366}, today + 366}};
  for (const auto& [what, says, isNow] : cases) {
    Value clock;
    for (const double each : says) clock = clubClockAt(each * day, clock);
    EXPECT_NEAR(clock["now"].num() / day, isNow, 1e-6) << what;
  }
}

// Computers correct their clocks by minutes each day, and by hours if two operating systems share a clock.
TEST(ClubClock, SmallCorrectionsNeverStartANewDay) {
  Random chance(1);
  for (int history = 0; history < 2'000; ++history) {
    double date = 20'000.0 * secondsPerDay;
    Value clock = clubClockAt(date, {});
    for (int start = 0; start < 8; ++start) {
      const double jump = chance.coin(0.5) ? chance.real(-40, 400) * secondsPerDay : chance.real(0, 20'000);
      clock = clubClockAt(date = std::max(0.0, date + jump), clock);
      clock = clubClockAt(date += 1, clock);
      const double day = localDayNumber(clock["now"].num()), correction = chance.real(1, 600);
      clock = clubClockAt(date -= correction, clock);
      ASSERT_EQ(localDayNumber(clock["now"].num()), day) << "history " << history << ", start " << start;
      const double now = clock["now"].num();
      clock = clubClockAt(date += 1, clock);
      ASSERT_LE(clock["now"].num(), now + 10 * secondsPerMinute)
          << "history " << history << ", start " << start;
    }
  }
}

TEST(ClubClock, AfterOneWrongDateTheLeadStaysTheSame) {
  constexpr double today = 20'000.8 * secondsPerDay, none = 0, year1970 = 30,
                   year2020 = 18'262 * secondsPerDay;
  for (const double emptyBattery : {none, year1970, year2020}) {
    Value clock;
    for (const double date : {today, today + 3 * secondsPerDay, today + secondsPerHour})
      clock = clubClockAt(date, clock);
    for (int day = 1; day <= 30; ++day) {
      const double date = today + day * secondsPerDay - day * secondsPerMinute;
      clock = clubClockAt(emptyBattery != none ? emptyBattery : date + secondsPerHour, clock);
      clock = clubClockAt(date, clock);
    }
    EXPECT_LE(clock["now"].num() - clock["date"].num(), 4 * secondsPerDay) << emptyBattery;
  }
}

TEST(ClubClock, TimeCanPassWhileTheClubIsAheadOfTheComputer) {
  const double date = 20'000.2 * secondsPerDay, correction = 8 * secondsPerHour;
  Value clock = clubClockAt(date - correction, clubClockAt(date, {}));
  EXPECT_EQ(clock["now"], date);
  clock = clubClockAt(date - correction + secondsPerMinute, clock);
  EXPECT_EQ(clock["now"], date + secondsPerMinute) << "countdowns must end on time";
  clock = clubClockAt(date - correction + secondsPerMinute + secondsPerHour, clock);
  EXPECT_EQ(clock["now"], date + secondsPerMinute + secondsPerHour / 2);
  clock = clubClockAt(date + 2 * correction, clock);
  EXPECT_EQ(clock["now"], date + 2 * correction) << "the computer must have caught up";
}

}  // namespace
}  // namespace club
