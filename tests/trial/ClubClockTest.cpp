#include <gtest/gtest.h>

#include <vector>

#include "trial/ClubClock.h"

namespace club {
namespace {

// What the computer says from one time to the next, and what time it is then for the club, in days
TEST(ClubClock, GoesOnWhateverDateTheComputerSays) {
  constexpr double day = 86'400, today = 20'000;
  const struct {
    const char* what;
    std::vector<double> says;
    double isNow;
  } cases[] = {
      {"an absence", {today, today + 1, today + 40}, today + 40},
      {"1970 at a start", {today, 0, 0.25}, today + 0.25},
      {"and right a minute later", {today, 0, 0.25, today + 0.5}, today + 0.5},
      {"wrong in one way after the other", {today, 0, 16'801, 16'801.25}, today + 0.25},
      {"a month behind", {today, today - 30, today - 29}, today + 1},
      {"an hour that is set back", {today, today - 1.0 / 24, today + 0.5}, today + 0.5},
      {"next year, and right again", {today, today + 365, today + 366, today + 1.5}, today + 1.5},
      {"wrong twice, and right again", {today, today + 365, today + 9'000, today + 1.5}, today + 1.5},
      {"a week ahead, then another one", {today, today + 8, today + 20, today + 1.5}, today + 1.5},
      {"right again in two steps", {today, today + 9'000, today + 365, today + 1}, today + 1},
      {"1970 from next year", {today, today + 365, 0, 1}, today + 366}};
  for (const auto& [what, says, isNow] : cases) {
    ClubClock clock;
    for (const double each : says) clock = clockFrom(toKeep(clock.at(each * day)));
    EXPECT_NEAR(clock.now() / day, isNow, 1e-6) << what;
  }
}

}  // namespace
}  // namespace club
