// Plays many matches and checks the rules of `Watch` after every frame. Most faults between the parts of the
// simulator show here.
#include <gtest/gtest.h>

#include "emulator/Initializer.h"
#include "emulator/Watch.h"
#include "emulator/harness/VariedMatch.h"
#include "emulator/match/MatchOperations.h"

namespace emulator {
namespace {

constexpr int seeds = 200;
constexpr Time longestMatch = 270_s;      // without extra time
constexpr Time longestShootOut = 2000_s;  // with extra time and a shoot-out

// Returns the first broken rule with its time, or an empty text.
template <class Meddle>
std::string playWatched(const Initializer& initializer, Time longest, Meddle meddle) {
  const auto match = makeMatch(initializer);
  Watch watch(*match);
  while (match->state != MatchState::GameOver) {
    meddle(*match);
    nextKeyFrame(*match);
    const std::string complaint = match->currentTime > longest ? "the match never ends" : watch.complaint();
    if (!complaint.empty()) return complaint;
  }
  return {};
}

}  // namespace

TEST(Invariants, AMatchNeverReachesAnInvalidState) {
  for (int seed = 1; seed <= seeds; ++seed) {
    EXPECT_EQ(playWatched(exampleInitializer(seed), longestMatch, [](Match&) {}), "") << "seed " << seed;
    if (HasFailure()) return;
  }
}

TEST(Invariants, RandomUserActionsNeverCauseAnInvalidState) {
  for (int seed = 1; seed <= seeds; ++seed) {
    MatchBot manager(seed);
    const auto meddle = [&](Match& match) { applyOperation(match, manager.nextOperation(match)); };
    EXPECT_EQ(playWatched(randomInitializer(seed), longestShootOut, meddle), "") << "seed " << seed;
    if (HasFailure()) return;
  }
}

}  // namespace emulator
