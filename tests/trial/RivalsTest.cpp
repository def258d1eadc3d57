// Opponents are neither too strong nor too weak. `rival-odds` measures how often the player wins.
#include <gtest/gtest.h>

#include <cmath>
#include <string>

#include "core/Tables.h"
#include "support/Client.h"
#include "trial/Managers.h"
#include "trial/Matches.h"
#include "trial/Rivals.h"
#include "trial/Serve.h"
#include "trial/league/LeagueSeason.h"

namespace club {
namespace {

TEST(Rivals, AreAboutAsStrongAsThePlayerAtEveryLevel) {
  const Client c;
  for (const int level : {10, 15, 20, 40, 60})
    for (const MatchSource& mode : matchSources()) {
      Manager manager(level, 0);
      const auto matches = mode.matches(manager);
      if (matches.empty()) continue;  // locked for this club
      double sum = 0;
      for (const Value& match : matches)
        sum += std::log(totalPowerOf(match["opponent"]) / totalPowerOf(match["player"]));
      EXPECT_NEAR(std::exp(sum / static_cast<double>(matches.size())), 1, 0.45)
          << mode.name << " at level " << level;
    }
}

// A new player meets young rivals in the arena. A club that begins at a higher level is ready for its matches.
TEST(Rivals, YoungRivalsGetStrongerStepByStep) {
  const Client c;
  double last = 0;
  for (const int level : {4, 5, 6, 7}) {
    const double power = managerRow(TrialClub(level, 1))["power"].num();
    EXPECT_GT(power, 1.02 * last) << level;
    EXPECT_LT(power, managerRow(TrialClub(level))["power"].num()) << level;
    last = power;
  }
}

// The player may enter the league with the cards of his first day.
TEST(Rivals, InTheLeagueAreAboutAsStrongAsThePlayer) {
  const Client c;
  for (const int clubLevel : {1, 8, 40})
    for (const bool hasRisen : {false, true}) {
      const TrialClub club(clubLevel);
      const Value league = leagueStateOf(club), own = managerRow(club)["power"];
      if (hasRisen) beginSeason(club, league, league["level"].toint() + 1);
      double sum = 0;
      for (const Value& round : league["rounds"].items()) {
        const Value fixture = fixtureOf(round, clubIdOf(club)), row = opponentOf(club, fixture),
                    shown = fixture[isOwnClub(club, fixture["t1"]["id"]) ? "t2" : "t1"]["power"];
        EXPECT_NEAR(totalPowerOf(matchAgainst(club, row, "league")["opponent"]) / shown.num(), 1, 0.02);
        sum += shown.num() / own.num();
      }
      EXPECT_GT(sum / leagueRoundCount, 0.84) << clubLevel;
      EXPECT_LT(sum / leagueRoundCount, hasRisen ? 1.11 : 1.01) << clubLevel;
    }
}

TEST(Rivals, AreNeverTwiceAsStrongAsThePlayerInFinalDuels) {
  const Client c;
  for (const int level : {5, 10, 20, 40, 60}) {
    Manager manager(level, 0);
    for (int draw = 0; draw < 4; ++draw)
      for (const auto& [slot, rival] : manager.server.ask("peak/newOpponent")["opponents"].entries())
        EXPECT_LT(rival["power"].num(), 2 * managerRow(manager.club)["power"].num()) << level;
  }
}

TEST(Rivals, FromTheFourthStageStoryOpponentsAreAboutAsStrongAsANewClub) {
  const Client c;
  const double power = managerRow(TrialClub(1))["power"].num();
  for (const Value& stage : tables()["QuestBase"]["Q1"]["questList"].items())
    if (stage.text() >= "Q104")
      EXPECT_NEAR(tables()["QuestTeam"][stage]["power"].num() / power, 1.15, 0.25) << stage.text();
}

TEST(Rivals, TheLastOpponentOfAChapterSuitsAClubOfItsLevel) {
  constexpr int forLearning = 3;  // chapters for beginners
  const Client c;
  for (const auto& [chapter, row] : tables()["QuestBase"].entries()) {
    const int number = std::stoi(chapter.text().substr(1));
    const Value stages = row["questList"];
    if (number <= forLearning || stages.size() == 0) continue;
    const Value last = tables()["QuestTeam"][stages[stages.size() - 1]],
                club = managerRow(TrialClub(3 * number));
    const double advantage = club["power"].num() / last["power"].num();
    EXPECT_GT(advantage, 0.85) << chapter.text();
    EXPECT_LT(advantage, 1.4) << chapter.text();
  }
}

}  // namespace
}  // namespace club
