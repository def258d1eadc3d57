#include <gmock/gmock.h>

#include "support/Client.h"
#include "tessel/control/Timer.h"

namespace club {
namespace {

using testing::DoubleNear;
using testing::ElementsAre;
using testing::Pointwise;

struct Countdown : testing::Test {
  Client c;
  std::shared_ptr<Node> owner = c.open<Node>();
  std::vector<double> left;
  std::string end;
  Timer timer(double time) {
    return Timer(
        *owner, time, [this](double t) { left.push_back(t); },
        [this](bool destroyed) { end = destroyed ? "destroyed" : "over"; });
  }
};

TEST_F(Countdown, TicksOnceASecondInRealTime) {
  const Timer t = timer(3.5);
  c.seconds(4.9);
  EXPECT_THAT(left, Pointwise(DoubleNear(0.1), {3.5, 2.5, 1.5, 0.5, -0.5}));
  EXPECT_EQ(end, "");
  c.seconds(0.2);
  EXPECT_EQ(end, "over");
}

TEST_F(Countdown, CatchesUpAfterTheGameWasPaused) {
  const Timer t = timer(60);
  c.host().time.scale = 0;
  c.seconds(30);
  c.host().time.scale = 1;
  c.seconds(1.1);
  EXPECT_THAT(left, Pointwise(DoubleNear(0.1), {60.0, 29.0}));
}

TEST_F(Countdown, ReportsWhetherItRanOutOrWasCancelled) {
  Timer t = timer(60);
  t = timer(0);
  c.seconds(1.1);
  EXPECT_EQ(left.size(), 2);
  EXPECT_EQ(end, "over");
  t = timer(10);
  t.destroy();
  c.seconds(1.1);
  EXPECT_EQ(end, "destroyed");
}

TEST_F(Countdown, StopsWhenItsOwnerIsDestroyed) {
  const Timer t = timer(1);
  owner->destroy();
  c.seconds(5);
  EXPECT_EQ(left.size(), 1);
  EXPECT_EQ(end, "");
}

TEST_F(Countdown, ShowsTheSameTimeInEveryView) {
  const Value end = endTimeAfter(10);
  const auto look = [&] {
    owner->run(countDown(end, [this](double t) { left.push_back(t); }));
    return left.back();
  };
  EXPECT_EQ(look(), 10);
  c.seconds(4);
  EXPECT_EQ(look(), 6) << "a second view must not speed up the countdown";
  c.seconds(7);
  EXPECT_EQ(left.back(), 0);
  EXPECT_EQ(look(), 0) << "must show 0 after the end";
}

TEST_F(Countdown, RoundsTheRemainingSecondsUp) {
  owner->run(countDown(endTimeAfter(75), [this](double t) { left.push_back(t); }));
  c.frames(3);
  EXPECT_EQ(left.back(), 75);
  c.seconds(74.5);
  EXPECT_EQ(left.back(), 1) << "must show 1 during the last second";
}

// If the server's clock is slightly behind, the client would otherwise ask again in every frame.
TEST_F(Countdown, TheClientWaitsAtLeastFiveSecondsBeforeAskingTheServerAgain) {
  EXPECT_EQ(secondsUntil(refreshTimeAfter(0.01)), 5);
  EXPECT_EQ(secondsUntil(refreshTimeAfter(60)), 60);
  EXPECT_TRUE(refreshTimeAfter(0).isAbsent()) << "0 must mean that nothing follows";
}

}  // namespace
}  // namespace club
