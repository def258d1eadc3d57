// League seasons and matches
#include <set>
#include <string>
#include <vector>

#include "core/Tables.h"
#include "trial/Managers.h"
#include "trial/ModeTest.h"
#include "trial/league/LeagueSeason.h"
#include "trial/lineup/LineUps.h"

namespace club {
namespace {

struct LeagueTest : ModeTest {
  void enterLeague() {
    ask(server, "league/index");
    const Value sponsors = tables().row("SponsorLvl", club.modeState("league")["level"]);
    ask(server, "league/sponsor", {{"id", (*sponsors.entries().begin()).value["ID"]}});
  }
};

TEST_F(LeagueTest, AGrownClubHasALeagueLevelBeforeItOpensTheLeague) {
  const Value rain = {{"matchType", "Ladder"}, {"type", "Rain"}};
  EXPECT_EQ(ask(server, "build/setMatchWeatherTech", rain).refusal, "");
  EXPECT_GT(ask(server, "player").val["leagueDiff"].num(), 1);
}

TEST_F(LeagueTest, ThePlayerMeetsEveryClubOfALeagueLevelWithinTwoSeasons) {
  constexpr int level = 3;
  const Value league = leagueStateOf(club), clubs = tables().row("LeagueTeamLvl", level);
  std::set<std::string> opponents;
  for (int season = 0; season < 2; ++season) {
    beginSeason(club, league, level);
    for (const Value& id : leagueClubIds(league))
      if (!isOwnClub(club, id)) opponents.insert(id.text());
  }
  EXPECT_EQ(opponents.size(), clubs.size());
}

TEST_F(LeagueTest, RivalsKeepUpWithAClubThatGrowsDuringTheSeason) {
  enterLeague();
  const Value round = club.modeState("league")["rounds"][0];
  for (const Value& fixture : round.items())
    for (const char* side : {"t1", "t2"})
      if (!isOwnClub(club, fixture[side]["id"])) fixture[side].set("power", 1);
  ask(server, "league/enter");
  for (const Value& fixture : round.items())
    EXPECT_NEAR(fixture["t2"]["power"].num() / managerRow(club)["power"].num(), 0.85, 0.15);
}

TEST_F(LeagueTest, NobodyAppearsTwiceAmongTheLeaguesTopScorers) {
  ask(server, "league/index");
  const Value rounds = club.modeState("league")["rounds"];
  for (const Value& round : rounds.items())
    for (const Value& fixture : round.items())
      for (const char* side : {"t1", "t2"}) fixture[side].set("goal", 2);
  for (const char* type : {"shoot", "assist"}) {
    std::set<std::string> names;
    const Value board = ask(server, "league/board", {{"type", type}}).val;
    for (const Value& one : board[type == std::string("shoot") ? "shooter" : "assister"].items())
      EXPECT_TRUE(names.insert(one["tid"].text() + one["cid"].text()).second) << one["name"].text();
    EXPECT_GT(names.size(), 0u);
  }
}

TEST_F(LeagueTest, LeagueClubsPlayEachOtherHomeAndAway) {
  ask(server, "league/index");
  std::set<std::string> matches;
  for (const Value& round : club.modeState("league")["rounds"].items())
    for (const Value& fixture : round.items()) {
      const bool isFirstHome = fixture["h"] == 1;
      const std::string home = fixture[isFirstHome ? "t1" : "t2"]["id"].text(),
                        away = fixture[isFirstHome ? "t2" : "t1"]["id"].text();
      EXPECT_TRUE(matches.insert(home + " receives " + away).second)
          << home << " receives " << away << " again";
    }
  EXPECT_EQ(matches.size(), 8u * 7);
}

TEST_F(LeagueTest, FreeTrainingGoesToADifferentStarterEachTime) {
  enterLeague();
  std::set<std::string> trained;
  for (int wins = 0; wins < 7; ++wins) {
    club.modeState("league").set("free", 4);
    planResult(club, 1, 0);
    ask(server, "league/start");
    for (const Value& earned : ask(server, "match/match").val["settlement"]["freeAdvance"].items())
      EXPECT_TRUE(trained.insert(earned["pcid"].text()).second) << "must not train the same footballer again";
  }
  EXPECT_EQ(trained.size(), 3u);
}

TEST_F(LeagueTest, OnlyCardsWithEnoughUpgradesGetFreeTraining) {
  enterLeague();
  Value able;
  for (const auto& [place, pcid] : activeLineUp(club)["init"].entries())
    club.requireCard(able = pcid).set("upgrade", 2);
  for (const int upgrade : {3, 2}) {
    club.requireCard(able).set("upgrade", upgrade);
    std::vector<Value> earned;
    for (int wins = 0; wins < 3; ++wins) {
      club.modeState("league").set("free", 4);
      planResult(club, 1, 0);
      ask(server, "league/start");
      for (const Value& each : ask(server, "match/match").val["settlement"]["freeAdvance"].items())
        earned.push_back(each["pcid"]);
    }
    EXPECT_EQ(earned, upgrade == 3 ? std::vector{able} : std::vector<Value>());
    for (const Value& pcid : earned) EXPECT_EQ(ask(server, "card/advance", {{"pcid", pcid}}).refusal, "");
  }
}

TEST_F(LeagueTest, AnAbandonedLeagueMatchCanBeRestartedForFree) {
  enterLeague();
  const auto left = [&] { return ask(server, "league/index").val["base"]["free"].num(); };
  const double free = left();
  for (const int round : {1, 2}) {
    for (int tries = 0; tries < 5; ++tries) EXPECT_EQ(ask(server, "league/start").refusal, "");
    EXPECT_EQ(left(), free - round + 1) << "this one is still to be played";
    planResult(club, 1, 0);
    ask(server, "match/match");
    EXPECT_EQ(left(), free - round);
  }
}

TEST_F(LeagueTest, LeagueMatchesCanBePlayedWithAnIncompleteLineUp) {
  enterLeague();
  const Value starters = activeLineUp(club)["init"];
  starters.set((*starters.entries().begin()).key, 0);
  for (int round = 1; round <= 3; ++round) {
    planResult(club, 1, 0);
    ask(server, "league/start");
    EXPECT_EQ(ask(server, "match/match").refusal, "");
    EXPECT_EQ(club.modeState("league")["round"], round);
  }
}

}  // namespace
}  // namespace club
