// Matches of the Talmira League
#include <map>
#include <string>

#include "libs/Durations.h"
#include "trial/ModeTest.h"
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

}  // namespace
}  // namespace club
