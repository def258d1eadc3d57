// Guilds, their members and their challenges
#include <cmath>
#include <set>
#include <string>

#include "core/Tables.h"
#include "libs/Durations.h"
#include "trial/Managers.h"
#include "trial/ModeTest.h"
#include "trial/guild/Guilds.h"

namespace club {
namespace {

using GuildTest = ModeTest;

TEST_F(GuildTest, AGuildChallengeDropsEveryItemBeforeRepeatingOne) {
  joinGuild(club, 1);
  const size_t promised = tables()["GuildChallengeTeam"]["G101"]["eqsID"].size();
  std::set<std::string> won;
  for (size_t wins = 0; wins < promised; c.host().time.unixTime += secondsPerDay) {
    club.info.set("sp", 100);
    if (!ask(server, "guild/challengeStart", {{"qid", "G1"}, {"diff", 1}}).refusal.empty()) continue;
    planResult(club, 1, 0);
    won.insert(ask(server, "match/match").val["settlement"]["contents"]["equipPiece"][0]["pid"].text());
    ++wins;
  }
  EXPECT_EQ(won.size(), promised);
}

TEST_F(GuildTest, EnoughGuildSignInsUnlockTheBestRedPacket) {
  joinGuild(club, 1);
  const auto send = [&] { return ask(server, "guild/sendRedEnvelope", {{"id", 5}}).refusal; };
  double& now = c.host().time.unixTime;
  now = std::floor(now / secondsPerDay + 1) * secondsPerDay;
  EXPECT_EQ(send(), "More members have to sign in first.");
  now += 20 * secondsPerHour;
  EXPECT_EQ(send(), "");
}

TEST_F(GuildTest, TheGuildsMemberListShowsContributionsFromTheLastThreeDays) {
  joinGuild(club, 1);
  club.info.set("m", 1e7);
  const auto lately = [&] {
    for (const Value& member : ask(server, "guild/mlist").val.items())
      if (member["_id"] == club.info["_id"]) return member["cumulativeTotalLastThreeDay"].num();
    return -1.0;
  };
  for (const double counted : {10, 20, 30, 30}) {
    EXPECT_EQ(ask(server, "guild/sign", {{"id", 1}}).refusal, "");
    EXPECT_EQ(lately(), counted);
    c.host().time.unixTime += secondsPerDay;
  }
  c.host().time.unixTime += 20 * secondsPerDay;
  EXPECT_EQ(lately(), 0);
}

TEST_F(GuildTest, GuildsHaveNoMembersBelowTheirMinimumLevel) {
  bool isAnyStrict = false;
  for (const Value& guild : allGuilds(club)) {
    const double minimum = guild["minPlayerLvl"].num();
    isAnyStrict |= minimum > 1;
    for (const auto& [pid, member] : guild["members"].entries())
      EXPECT_GE(managerLevelOf(pid), minimum) << guild["name"].text();
  }
  EXPECT_TRUE(isAnyStrict);
}

TEST_F(GuildTest, AGuildsPowerIsTheTotalPowerOfItsMembers) {
  joinGuild(club, 4);
  double together = 0;
  for (const Value& member : ask(server, "guild/mlist").val.items()) together += member["power"].num();
  EXPECT_EQ(ask(server, "guild/index").val["base"]["power"], together);
  EXPECT_GT(together, managerRow(club)["power"].num());
}

}  // namespace
}  // namespace club
