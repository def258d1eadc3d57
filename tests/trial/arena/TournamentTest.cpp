// Matches of the Talmira League
#include <map>
#include <string>

#include "core/Tables.h"
#include "libs/Durations.h"
#include "trial/ModeTest.h"
#include "trial/arena/Arena.h"
#include "trial/arena/Cup.h"

namespace club {
namespace {

using TournamentTest = ModeTest;

// The club wins all matches, so it also plays the final.
TEST_F(TournamentTest, TournamentVideosNameTheStadiumOfTheHomeTeam) {
  for (size_t round = 0; round < cupRoundCount; ++round) planResult(club, 2, 0);
  ask(server, "arena/sign", {{"zone", "platinum"}});
  c.host().time.unixTime += secondsPerHour;
  std::map<std::string, int> counts;
  for (size_t round = 1; round <= cupRoundCount; ++round) {
    const Value match = ask(server, "arena/arenaVideo", {{"id", std::to_string(round)}}).val["video"];
    const std::string name = match["baseInfo"]["stadiumName"].text();
    ++counts[name == match["opponent"]["teamName"].text() + " Stadium" ? "away" : name];
  }
  EXPECT_EQ(counts, (std::map<std::string, int>{{"", 6}, {"away", 6}, {"Neutral ground", 1}}));
}

TEST_F(TournamentTest, AClubWithoutElevenEligiblePlayersDoesNotPlay) {
  ask(server, "arena/sign", {{"zone", "silver"}});
  const Value pcids = Value::list();
  for (const Value& card : club.player["cards"].items())
    if (tables()["Card"][card["cid"]]["quality"].num() <= requireTournament("silver").maxCardQuality)
      pcids.push(card["pcid"]);
  for (const Value& pcid : pcids.items()) club.take("card", pcid);
  c.host().time.unixTime += secondsPerHour;
  const Value season = ask(server, "arena/info").val["arena"];
  EXPECT_TRUE(season.has("rank")) << "the other matches of the season took place";
  EXPECT_NE(ask(server, "arena/arenaVideo", {{"id", "1"}}).refusal, "") << "a random result has no video";
  ask(server, "arena/arenaReceiveReward");
  ask(server, "arena/arenaQuit");
  EXPECT_NE(ask(server, "arena/sign", {{"zone", "silver"}}).refusal, "");
  EXPECT_EQ(ask(server, "arena/sign", {{"zone", "platinum"}}).refusal, "");
}

}  // namespace
}  // namespace club
