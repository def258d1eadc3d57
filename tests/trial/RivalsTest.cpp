// Whom a manager meets is neither out of his reach nor no match for him. How often he wins tells
// `rival-odds`.
#include <gtest/gtest.h>

#include <cmath>
#include <string>

#include "core/Tables.h"
#include "support/Client.h"
#include "trial/Rivals.h"
#include "trial/Serve.h"

namespace club {
namespace {

TEST(Rivals, AreAboutAsStrongAsTheManagerWhateverHisLevel) {
  const Client c;
  for (const int level : {10, 15, 20, 40, 60})
    for (const RivalMode& mode : rivalModes()) {
      Manager manager(level, 0);
      const auto matches = mode.matches(manager);
      double sum = 0;
      for (const Value& match : matches)
        sum += std::log(powerOf(match["opponent"]) / powerOf(match["player"]));
      EXPECT_NEAR(std::exp(sum / static_cast<double>(matches.size())), 1, 0.45)
          << mode.name << " at level " << level;
    }
}

TEST(Rivals, OfThePeakSeriesAreEachWithinReach) {
  const Client c;
  for (const int level : {5, 10, 20, 40, 60}) {
    Manager manager(level, 0);
    for (int draw = 0; draw < 4; ++draw)
      for (const auto& [slot, rival] : manager.ask("peak/newOpponent")["opponents"].entries())
        EXPECT_LT(powerGap(rival["power"].num(), lineOf(manager.club)["power"].num()), std::log(2)) << level;
  }
}

TEST(Rivals, OfAChapterEndWithOneWhoIsAsStrongAsAClubThatHasComeSoFar) {
  constexpr int forLearning = 3;  // chapters
  const Client c;
  for (const auto& [chapter, row] : tables()["QuestBase"].entries()) {
    const int number = std::stoi(chapter.text().substr(1));
    const Value stages = row["questList"];
    if (number <= forLearning || stages.size() == 0) continue;
    const Value last = tables()["QuestTeam"][stages[stages.size() - 1]],
                club = lineOf(SampleAccount(3 * number));
    EXPECT_NEAR(club["power"].num() / last["power"].num(), 1, 0.15) << chapter.text();
  }
}

}  // namespace
}  // namespace club
