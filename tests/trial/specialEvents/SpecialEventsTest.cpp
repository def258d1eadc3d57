// Special events
#include "trial/Managers.h"
#include "trial/ModeTest.h"

namespace club {
namespace {

using SpecialEventsTest = ModeTest;

TEST_F(SpecialEventsTest, ASpecialTournamentWinEarnsAStarCharm) {
  ask(server, "specific/saveTeam",
      Value::joinDisjointRecords(club.player["teams"]["teams"][0], {{"ptid", 1}}));
  for (const bool isWon : {false, true}) {
    const double before = club.info["bs"].num();
    EXPECT_EQ(ask(server, "specific/match", {{"matchId", "101"}}).refusal, "");
    planResult(club, isWon ? 1 : 0, isWon ? 0 : 1);
    EXPECT_EQ(ask(server, "match/match").refusal, "");
    EXPECT_EQ(club.info["bs"].num() - before, isWon ? 1 : 0);
  }
}

TEST_F(SpecialEventsTest, ManagersFieldWeakerTeamsInTheSpecialTournament) {
  const auto powerOn = [&](const char* path) {
    return ask(server, path, {{"pid", managerPid(1)}, {"matchId", "101"}}).val["player"]["power"].num();
  };
  EXPECT_GT(powerOn("specific/viewTeam"), 0);
  EXPECT_LT(powerOn("specific/viewTeam"), powerOn("friends/detail"));
}

}  // namespace
}  // namespace club
