#include "support/Client.h"
#include "tessel/control/Timer.h"

namespace club {
namespace {

struct Countdown : testing::Test {
  Client c;
  std::shared_ptr<Node> owner = c.open<Node>();
  std::vector<double> left;

  void start(double seconds) {
    owner->run(countDown(endTimeAfter(seconds), [this](double t) { left.push_back(t); }));
    c.frames();
  }
};

TEST_F(Countdown, ContinuesWhileTheGameIsPaused) {
  start(60);
  c.host().time.scale = 0;
  c.seconds(30);
  EXPECT_EQ(left.back(), 30);
}

TEST_F(Countdown, StopsWhenItsOwnerIsDestroyed) {
  start(60);
  owner->destroy();
  c.seconds(5);
  EXPECT_EQ(left.back(), 60);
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
