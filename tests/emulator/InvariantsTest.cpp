// Plays many matches and asks after every frame what must always hold. Most of what goes wrong between the
// parts of the simulator shows here.
#include <gtest/gtest.h>

#include <cmath>

#include "emulator/MatchOperations.h"
#include "emulator/TestMatch.h"
#include "emulator/harness/VariedMatch.h"
#include "emulator/matchStates/MatchStates.h"

namespace emulator {
namespace {

constexpr int seeds = 200;
constexpr Time longestMatch = 270_s;      // without extra time
constexpr Time longestShootOut = 2000_s;  // with extra time and kicks until somebody misses
constexpr Time longestWait = 15_s;        // for a set piece to be played, or an outcome to come true
// m from the centre spot: some wait beyond the touch line in a shoot-out, and a shot flies on until play ends
constexpr double farthest = 1000;

bool isSound(Vec2 p) { return std::isfinite(p.x) && std::isfinite(p.y) && magnitude(p) < farthest; }

class Watch {
 public:
  explicit Watch(Match& match) : match_(match) {}

  // What is wrong after this frame; empty when all is well.
  std::string complaint() {
    const Ball& ball = match_.ball;
    if (!isSound(ball.position) || !std::isfinite(ball.height)) return "the ball is nowhere";
    int withBall = 0;
    std::string wrong;
    forAllAthletes(match_, [&](Athlete& athlete) {
      withBall += athlete.hasBall;
      if (!isSound(athlete.position)) wrong = athlete.name + " is nowhere";
      if (std::abs(magnitude(athlete.bodyDirection) - 1) > 1e-6) wrong = athlete.name + " has no direction";
      if (athlete.hasBall && &athlete != ball.owner) wrong = athlete.name + " has a ball that isn't his";
    });
    if (!wrong.empty()) return wrong;
    if (withBall > 1) return "two athletes have the ball";
    if (lasts(match_.isFrozen, frozenSince_)) return "a set piece is never played";
    if (lasts(ball.hasTask() && ball.nextTask.index() == task_, taskSince_))
      return "an outcome never comes true";
    task_ = ball.nextTask.index();
    if (match_.looseBallRescues > 0) return "nobody took the ball";
    if (match_.faults > 0) return "something that can't be happened";
    return {};
  }

 private:
  bool lasts(bool holds, Time& since) const {
    if (!holds) since = match_.currentTime;
    return match_.currentTime - since > longestWait;
  }

  Match& match_;
  Time frozenSince_ = 0, taskSince_ = 0;
  std::size_t task_ = 0;
};

// What went wrong first, and when; empty when nothing did.
template <class Meddle>
std::string playWatched(const Initializer& initializer, Time longest, Meddle meddle) {
  const auto match = makeMatch(initializer);
  Watch watch(*match);
  while (match->state != MatchState::GameOver) {
    meddle(*match);
    nextKeyFrame(*match);
    const std::string complaint = match->currentTime > longest ? "the match never ends" : watch.complaint();
    if (complaint.empty()) continue;
    return complaint + " at " + std::to_string(seconds(match->currentTime)) + " s, " +
           stateName(match->state);
  }
  return {};
}

}  // namespace

TEST(Invariants, HoldInEveryFrame) {
  for (int seed = 1; seed <= seeds; ++seed) {
    EXPECT_EQ(playWatched(sampleInitializer(seed), longestMatch, [](Match&) {}), "") << "seed " << seed;
    if (HasFailure()) return;
  }
}

TEST(Invariants, HoldWhateverTheUserDoes) {
  for (int seed = 1; seed <= seeds; ++seed) {
    RestlessManager manager(seed);
    const auto meddle = [&](Match& match) { applyOperation(match, manager.nextOperation(match)); };
    EXPECT_EQ(playWatched(variedInitializer(seed), longestShootOut, meddle), "") << "seed " << seed;
    if (HasFailure()) return;
  }
}

}  // namespace emulator
