#include <gtest/gtest.h>

#include "support/Client.h"
#include "terminal/ComputerClock.h"
#include "tessel/control/Timer.h"

namespace club::terminal {
namespace {

constexpr double night = 8 * 3'600, evening = 20'000 * 86'400.0 + 22 * 3'600;

struct ComputerClock : testing::Test {
  Client c;
  Time& time = c.host().time;
  Moment last{.running = 1'000, .date = evening};

  ComputerClock() { time.unixTime = evening; }
  void frame(double running, double date) {
    const Moment next{.running = last.running + running, .date = last.date + date};
    runFrame(c.host(), std::exchange(last, next), next);
  }
};

TEST_F(ComputerClock, CountdownsContinueButMatchesPauseWhileTheComputerSleeps) {
  const Value end = endTimeAfter(night);
  const double game = time.gameTime;
  frame(night + 1, night + 1);
  EXPECT_EQ(time.unixTime, evening + night + 1);
  EXPECT_EQ(secondsUntil(end), 0);
  EXPECT_LT(time.gameTime - game, 1) << "a match must not continue without the player";
}

TEST_F(ComputerClock, AcceptsEveryClockChangeExceptSmallStepsBackwards) {
  const double real = time.realTime;
  frame(0.03, 3'600);
  EXPECT_EQ(time.unixTime, evening + 3'600) << "must follow a step forwards at once";
  frame(0.03, -5);
  EXPECT_GT(time.unixTime, evening + 3'600) << "must ignore a step back by a few seconds";
  frame(0.03, -7'200);
  EXPECT_EQ(time.unixTime, last.date);
  EXPECT_LT(time.realTime - real, 1) << "countdowns must not jump";
}

TEST(SystemDate, ADateEarlierThanTheLastSaveIsCorrected) {
  const Moment written{.running = 1'000, .date = evening};
  EXPECT_EQ(withCorrectedDate({.running = 1'040, .date = 1'045}, written).date, evening + 40)
      << "like a computer without a battery for its clock";
  EXPECT_EQ(withCorrectedDate({.running = 1'040, .date = evening + night}, written).date, evening + night);
}

}  // namespace
}  // namespace club::terminal
