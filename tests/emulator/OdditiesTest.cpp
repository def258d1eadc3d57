// Counts odd-looking events over many matches. A single match can contain a few.
#include <gtest/gtest.h>

#include <algorithm>

#include "emulator/Initializer.h"
#include "emulator/harness/Oddities.h"
#include "emulator/match/MatchFrame.h"
#include "emulator/match/MatchSetup.h"

namespace emulator {

TEST(UnrealisticPlay, IsRareInSimulatedMatches) {
  constexpr int matches = 60;
  OddityCounts all;
  int goals = 0, fromFreeKicks = 0;
  for (int seed = 1; seed <= matches; ++seed) {
    const auto match = makeMatch(exampleInitializer(seed));
    OddityDetector watch;
    while (match->state != MatchState::GameOver) {
      nextKeyFrame(*match);
      watch.look(*match);
    }
    all.longCarries += watch.counts().longCarries;
    all.overlappingTeammates += watch.counts().overlappingTeammates;
    all.spins += watch.counts().spins;
    all.overlyFastPasses += watch.counts().overlyFastPasses;
    for (const Team* team : {&match->playerTeam, &match->opponentTeam}) {
      goals += team->score;
      fromFreeKicks +=
          int(std::ranges::count(team->event, FrozenType::CenterDirectFreeKick, &GoalEvent::reason));
    }
  }
  // The limits are about three times the average counts.
  EXPECT_LT(all.longCarries, 0.3 * matches);
  EXPECT_LT(all.overlappingTeammates, 0.45 * matches);
  EXPECT_LT(all.spins, 0.2 * matches);
  EXPECT_LT(all.overlyFastPasses, 0.05 * matches);
  EXPECT_LT(fromFreeKicks, 0.2 * goals);
  EXPECT_GT(goals, 2 * matches);
  EXPECT_LT(goals, 3.3 * matches);
}

}  // namespace emulator
