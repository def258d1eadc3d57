// The profiles of managers
#include <algorithm>
#include <string>

#include "core/Tables.h"
#include "libs/Durations.h"
#include "trial/Managers.h"
#include "trial/ModeTest.h"

namespace club {
namespace {

using ProfilesTest = ModeTest;

TEST_F(ProfilesTest, AProfileShowsTheClubsLeagueRank) {
  const auto profile = [&] { return ask(server, "friends/detail", {{"pid", club.info["_id"]}}).val; };
  const Value before = profile(), player = before["player"];
  EXPECT_FALSE(before["league"]["base"].has("pos")) << "the player hasn't played in the league yet";
  EXPECT_GT(player["playerExp"].num(), player["exp"].num());
  EXPECT_NEAR(player["c_t"].num(), c.host().time.unixTime, 50 * secondsPerDay);
  ask(server, "league/index");
  const Value league = club.modeState("league");
  for (const Value& each : league["rounds"][0].items())
    for (const char* side : {"t1", "t2"})
      each[side].set("goal", each[side]["id"] == club.info["_id"] ? 9 : 0);
  league.set("round", 1);
  const Value now = profile()["league"]["base"];
  EXPECT_EQ(now["diff"], league["level"]);
  EXPECT_EQ(now["pos"], 1);
  EXPECT_GT(now["totalPos"].num(), 1);
}

TEST_F(ProfilesTest, AnArenaOpponentsProfileShowsHisArenaLineUp) {
  const auto bestOf = [&](const char* path) {
    double best = 0;
    const Value profile = ask(server, path, {{"pid", managerPid(1)}, {"zone", "silver"}}).val;
    for (const auto& [place, pcid] : profile["team"]["init"].entries())
      best = std::max(best, tables()["Card"][profile["card"][pcid.text()]["cid"]]["quality"].num());
    return best;
  };
  EXPECT_GT(bestOf("friends/detail"), 3);
  EXPECT_LE(bestOf("arena/viewTeam"), 3);
}

TEST_F(ProfilesTest, AManagersProfileShowsTheSameRanksInAllModes) {
  const Value pid = "manager3", known = Value::list({{{"pid", pid}}});
  ask(server, "friends/request", {{"pidArray", known}});
  const Value profile = ask(server, "friends/detail", {{"pid", pid}}).val;
  EXPECT_TRUE(profile["isFriend"].isTruthy());
  for (const char* path :
       {"arena/viewTeam", "specific/viewTeam", "guildWar/viewPlayer", "peak/viewOpponent"}) {
    const Value same = ask(server, path, {{"pid", pid}, {"zone", "gold"}, {"matchId", "101"}}).val;
    for (const char* field : {"isFriend", "friendsCount", "guild", "ladder", "league", "arena"})
      EXPECT_EQ(same[field], profile[field]) << path << ' ' << field;
  }
}

TEST_F(ProfilesTest, ProfilesOfManagersOnOtherLaddersShowNoLadderRank) {
  const auto rankOf = [&](const std::string& pid) {
    return ask(server, "friends/detail", {{"pid", pid}}).val["ladder"]["rank"];
  };
  EXPECT_EQ(rankOf(managerPid(3)), 3);
  EXPECT_TRUE(rankOf(managerPid(3, 1)).isAbsent());
}

}  // namespace
}  // namespace club
