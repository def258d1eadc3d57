// Guild wars: posts, opponents and prizes
#include <vector>

#include "libs/Durations.h"
#include "rules/GameRules.h"
#include "trial/Managers.h"
#include "trial/ModeTest.h"
#include "trial/guild/Guilds.h"
#include "trial/guildWar/GuildWars.h"

namespace club {
namespace {

using GuildWarTest = ModeTest;

TEST_F(GuildWarTest, CapturingPostsCanTurnALostGuildWarIntoAWin) {
  joinGuild(club, 4, 1);
  const War war{club, server};
  const auto isWon = [&](std::vector<const char*> seized) {  // captures these posts in the first round
    war.signUp(1);
    war.state().add("signedAt", -60 - 10);  // at the start of the first round
    for (const char* post : seized) {
      const Value of = war.roundRecord(1)["seized"];
      of.add(post, 1);
    }
    war.state().add("signedAt", -300);
    return war.battle(1, 0)["ret"] == 1;
  };
  EXPECT_FALSE(isWon({}));
  EXPECT_FALSE(isWon({"13"}));
  for (const auto& seized : {std::vector{"13", "13"}, {"13", "12"}, {"9", "8"}, {"1", "1"}})
    EXPECT_TRUE(isWon(seized)) << seized[0] << ' ' << seized[1];
}

TEST_F(GuildWarTest, OpposingGuildsShareNoMembers) {
  joinGuild(club, 4, 1);
  const War war{club, server};
  const Value members = guildOf(club)["members"];
  for (const bool isOlder : {false, true}) {
    SCOPED_TRACE(isOlder ? "as a club that was saved when all associations had the same members" : "");
    for (int index = 1; isOlder && index <= 20; ++index) members.set(managerPid(index), {{"authority", 4}});
    war.signUp(1);
    for (int round = 1; round <= guildWar::roundCount; ++round)
      for (const auto& [pid, member] : war.rival(round, true)["members"].entries())
        EXPECT_FALSE(members.has(pid.text())) << pid.text();
  }
}

TEST_F(GuildWarTest, APlayerAloneInHisGuildMustCapturePostsHimself) {
  joinGuild(club, 4, 1);
  const War war{club, server};
  const auto captured = [&] {
    ask(server, "player");
    war.signUp(1);
    war.state().add("signedAt", -60 - 280);  // late in the first round
    return war.battle(1, 0)["captureCnt"].toint();
  };
  EXPECT_EQ(captured(), 6);
  const Value members = guildOf(club)["members"], me = club.info["_id"], own = members[me.text()];
  const Value colleague = managerPid(20), his = own.clone();
  members.clear();
  members.set(me.text(), own);
  EXPECT_EQ(captured(), 0);
  members.set(colleague.text(), his);
  EXPECT_EQ(captured(), 1);
  EXPECT_EQ(war.history(1, true, "13").size(), 2);
}

TEST_F(GuildWarTest, AnAttackThatBeganInTimeCountsForTheWarsPrizes) {
  joinGuild(club, 4, 1);
  const War war{club, server};
  ask(server, "player");
  war.signUp(1);
  war.state().add("signedAt", -60 - 6 * 300 + 10);  // 10 seconds before the end
  war.roundRecord(6)["seized"].set("1", 1);
  planResult(club, 1, 0);
  ask(server, "guildWar/startWar", {{"pos", 1}});
  war.state().add("signedAt", -60);
  const Value rankBefore = war.record()["reward"]["rank"];
  ask(server, "match/match");
  ask(server, "player");
  const Value rank = war.record()["reward"]["rank"];
  EXPECT_LT(rank.num(), rankBefore.num()) << "the attack must decide the last round";
  Value news;
  for (const Value& mail : club.modeState("mail")["list"].items())
    if (mail["title"] == "The War Is Over") news = mail["desc"];
  EXPECT_EQ(news, "Your association's final rank: " + rank.text() + ".");
}

TEST_F(GuildWarTest, AnInterruptedAttackDoesNotCostTheWarsPrize) {
  joinGuild(club, 4, 1);
  const War war{club, server};
  ask(server, "player");
  war.signUp(1);
  war.state().add("signedAt", -60 - 6 * 300 + 10);  // 10 seconds before the end
  ask(server, "guildWar/startWar", {{"pos", 1}});   // the match never ends
  war.state().add("signedAt", -60);
  EXPECT_EQ(ask(server, "guildWar/sign", {{"level", 1}}).refusal, "");
  int prizeCount = 0;
  for (const Value& mail : club.modeState("mail")["list"].items())
    prizeCount += mail["title"] == "The War Is Over";
  EXPECT_EQ(prizeCount, 1);
}

TEST_F(GuildWarTest, TheGuildWarRankingIncludesThePlayersGuild) {
  joinGuild(club, 5, 1);
  EXPECT_EQ(ask(server, "guild/powerRank").val["self"]["rank"], -1)
      << "the association hasn't fought a war yet";
  const War war{club, server};
  war.signUp(1);
  war.state().add("signedAt", -secondsPerDay);
  const Value all = ask(server, "guild/powerRank").val;
  EXPECT_EQ(all["self"]["bestWar"]["rank"], war.record()["reward"]["rank"]);
  for (const Value& guild : all["top"].items()) {
    const Value best = guild["bestWar"];
    EXPECT_GE(best["capCnt"].num(), 7 * best["sucCnt"].num()) << guild["name"].text();
    EXPECT_EQ(best["seiCnt"], 2 * best["capCnt"].num()) << guild["name"].text();
  }
}

TEST_F(GuildWarTest, TheLastWarsRankingStaysUntilTheNextGroupsAreDrawn) {
  joinGuild(club, 4, 1);
  const War war{club, server};
  const auto shownWar = [&] { return ask(server, "guildWar/scheduleInfo").val["period"]; };
  war.signUp(1);
  EXPECT_TRUE(ask(server, "guildWar/info").val["isFirst"].isTruthy()) << "there is no ranking yet";
  war.state().add("signedAt", -61 - 6 * 300);
  war.signUp(1);
  EXPECT_FALSE(ask(server, "guildWar/info").val["isFirst"].isTruthy());
  EXPECT_EQ(shownWar(), 1);
  war.state().add("signedAt", -41);
  EXPECT_EQ(shownWar(), 2);
}

TEST_F(GuildWarTest, ADefenceBuffProtectsPostsThatAreStillHeld) {
  joinGuild(club, 4, 1);
  guildOf(club).set("cumulativeTotal", 1'000'000);
  const War war{club, server};
  const auto lostPosts = [&](const char* buff, double boughtAfter) {
    war.signUp(1);
    war.state().add("signedAt", -60 - boughtAfter);
    if (buff) EXPECT_EQ(ask(server, "guild/buyBuff", {{"round", 1}, {"buffID", buff}}).refusal, "");
    war.state().add("signedAt", boughtAfter - 280);
    return war.battle(1, War::guildCount - 1)["captureCnt"].toint();
  };
  EXPECT_EQ(lostPosts(nullptr, 10), 3);
  EXPECT_EQ(lostPosts("Def10", 10), 2);
  EXPECT_EQ(lostPosts("Def70", 10), 0);
  EXPECT_EQ(lostPosts("Def70", 90), 2) << "two posts were captured before";
  war.state()["guards"].take(std::to_string(guildWar::guardPostCount));
  EXPECT_EQ(lostPosts("Def70", 130), 3) << "one of them had no guard";
  const Value unguarded = war.guards(1, false)[std::to_string(guildWar::guardPostCount)];
  EXPECT_EQ(unguarded["seizeCnt"], 2) << "the map must show the same number";
  EXPECT_FALSE(unguarded.has("name"));
}

}  // namespace
}  // namespace club
