// A real match of a guild war, which is played and then watched again.
#include "features/guild/Guild.h"
#include "features/guildWar/GuildWar.h"
#include "game/Screens.h"
#include "support/ClubTest.h"
#include "support/PlayThrough.h"
#include "trial/guildWar/GuildWars.h"

namespace club::guildWar {
namespace {

struct GuildWarMatch : ClubTest {
  const War war{club, server};

  GuildWarMatch() : ClubTest({.level = 40}) {
    joinGuild(club, 4, GuildRole::Leader);
    logInAgain();
    open(Home);
    war.signUp(1);
    war.state().add("signedAt", -65);
    war.roundRecord(1)["buffs"].set("atkBuff", "Atk70");
    go(EnterGuild);
    waitUntilIdle();
    tap("btnWar");
  }
};

TEST_F(GuildWarMatch, CountsOnlyOnceEvenIfWatchedAgain) {
  tap("post1");
  tap("btnChallenge");
  ASSERT_TRUE(playThrough(c, AttackMap.path)) << c.tree();
  waitUntilIdle();
  EXPECT_EQ(requestCount("match/match"), 1);
  EXPECT_EQ(c.text("attacksLeft"), "Attacks left: 1") << c.tree();

  const Value event = war.roundRecord(1)["events"]["1"][0];
  const bool isWon = event["atkScore"].num() > event["defScore"].num();
  if (!isWon) {
    c.back();  // closes the advice
    waitUntilIdle();
  }
  tap("post1");
  EXPECT_EQ(c.text("state"), isWon ? "Attacks won on this post: 1" : "Attacks won on this post: 0")
      << c.tree();
  EXPECT_THAT(c.text("history/0/text"),
              testing::HasSubstr(event["atkScore"].text() + "-" + event["defScore"].text()));
  tap("history/0/btnReplay");
  ASSERT_TRUE(playThrough(c, AttackMap.path)) << c.tree();
  waitUntilIdle();
  EXPECT_EQ(requestCount("match/match"), 1) << "a replay must not count as another match";
  EXPECT_TRUE(c.isVisible("history/0/btnReplay")) << "the page of the post must open again\n" << c.tree();
}

TEST_F(GuildWarMatch, IsNotInterruptedByTheNextRound) {
  tap("post1");
  server.replyDelay = [this] { return server.last().path == "guildWar/info" ? 1.5 : 0.5; };
  c.host().runFrame(war.secondsUntilNextStep() - 0.2);
  c.tapNow("btnChallenge");
  EXPECT_TRUE(playThrough(c, AttackMap.path)) << c.tree();
  EXPECT_EQ(requestCount("match/match"), 1) << "the result of the attack must be sent";
  EXPECT_EQ(war.roundRecord(1)["events"]["1"].size(), 1) << "the attack must count for the round it began in";
}

}  // namespace
}  // namespace club::guildWar
