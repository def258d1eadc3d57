#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include "emulator/Initializer.h"
#include "emulator/Sampler.h"
#include "emulator/match/states/MatchStates.h"

namespace emulator {
namespace {

// Records new states, first frames of open play, and pauses.
struct Host : SamplerCallbacks {
  using Moments = std::vector<std::pair<double, std::string>>;
  Moments stoppages, pauses;
  std::vector<double> playBegins, firstPlayFrames, deployments;
  double deployedAt = 0, latest = 0;

  void operationCallback(Match& match) override {
    if (seconds(match.nextTime) == deployedAt) match.playerTeam.isDeployed = true;
  }
  void outputMovementFrameCallback(const Match& match, bool isFirstPlayFrame) override {
    if (isFirstPlayFrame) firstPlayFrames.push_back(seconds(match.currentTime));
  }
  void outputMatchKeyFrameCallback(Match& match) override {
    const double time = seconds(match.currentTime);
    if (match.state == MatchState::NormalPlayOn) return playBegins.push_back(time);
    if (time > 0.2) stoppages.emplace_back(time, stateName(match.state));
  }
  void outputDeployedEventCallback(double time) override { deployments.push_back(time); }
  void outputLatestTimeCallback(double time) override { latest = time; }
  void pauseCallback(Match& match) override {
    pauses.emplace_back(seconds(match.currentTime), stateName(match.state));
  }
};

}  // namespace

TEST(Sampler, PausesOnceAtEachStoppage) {
  Host host;
  host.deployedAt = 30;
  Sampler(host, exampleInitializer(1)).main();
  EXPECT_GT(host.pauses.size(), 5u);
  EXPECT_EQ(host.pauses, host.stoppages);
  EXPECT_EQ(host.pauses.back(), std::pair(host.latest, std::string("GameOver")));
  EXPECT_EQ(host.playBegins.front(), 0.2);
  EXPECT_EQ(host.firstPlayFrames, host.playBegins);
  EXPECT_THAT(host.deployments, testing::ElementsAre(30));
}

TEST(Sampler, CanBeStoppedBeforeTheFirstFrame) {
  struct : Host {
    bool needStopCallback() override { return true; }
  } host;
  Sampler(host, exampleInitializer(1)).main();
  EXPECT_EQ(host.latest, 0);
}

}  // namespace emulator
