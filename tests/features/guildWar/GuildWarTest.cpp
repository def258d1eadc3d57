// A war from its first sign-up to its end; `decideNext` says how matches end.
#include "features/guild/Guild.h"
#include "features/guildWar/GuildWar.h"
#include "game/Screens.h"
#include "support/ClubTest.h"
#include "trial/Guilds.h"
#include "trial/Matches.h"

namespace club::guildWar {
namespace {

struct GuildWarTest : ClubTest {
  GuildWarTest() : ClubTest({.level = 40}) {}

  void enter() {
    go(EnterGuild);
    settle();
    tap("btnWar");
  }
  void moveWar(double seconds) {  // as if it had begun earlier
    const Value war = club.remembered("guildWar");
    war.set("signedAt", war["signedAt"].num() - seconds);
  }
  void beginWar(int role) {
    joinGuild(club, 4, role);
    logInAgain();
    go(EnterGuild);
    settle();
  }
};

TEST_F(GuildWarTest, ALeaderSignsUpAndCapturesAPost) {
  joinGuild(club, 4, guild::Leader);
  logInAgain();
  enter();
  EXPECT_EQ(c.text("levelChoice/numTxt"), "3") << c.tree();
  tap("levelChoice/plusBtn");
  EXPECT_EQ(c.text("condition"), "First places at level 3: 1/1");
  tap("levelChoice/minusBtn");
  tap("btnSign");
  tap("button2");
  EXPECT_EQ(c.text("btnSign/label"), "Signed Up");

  moveWar(65);
  enter();
  EXPECT_EQ(c.text("attacksLeft"), "Attacks left: 2") << c.tree();
  for (int match = 1; match <= 2; ++match) {
    decideNext(club, 2, 0);
    tap("post1");
    EXPECT_EQ(c.text("state"), match == 1 ? "Seized: 0" : "Seized: 1") << c.tree();
    tap("btnChallenge");
    enter();
  }
  EXPECT_EQ(c.text("captured"), "1") << c.tree();
  EXPECT_EQ(c.text("attacksLeft"), "Attacks left: 0");
  tap("post1");
  EXPECT_TRUE(c.shown("finished"));
  EXPECT_FALSE(c.shown("btnChallenge"));
  EXPECT_TRUE(c.shown("history/1/btnReplay"));
}

TEST_F(GuildWarTest, ARoundAndTheWholeWarAreSettledOnce) {
  joinGuild(club, 4, guild::Leader);
  logInAgain();
  enter();
  tap("btnSign");
  tap("button2");
  moveWar(60 + 300);
  enter();
  EXPECT_EQ(c.text("battle/captured"), "Captured: 6") << c.tree();
  EXPECT_TRUE(c.shown("battle/lose"));
  tap("btnNext");
  EXPECT_EQ(c.text("battle/captured"), "Lost: 3");
  EXPECT_TRUE(c.shown("battle/win"));
  tap("btnConfirm");
  tap("btnArrow");
  tap("btnArrow");
  EXPECT_EQ(c.tree().find("RoundResultView"), std::string::npos) << "it is told once";

  moveWar(6 * 300);
  enter();
  c.seconds(1);
  EXPECT_EQ(c.text("rounds/0/round"), "Round 1") << c.tree();
  tap("rounds/0");
  EXPECT_EQ(c.text("rounds/1/attack/captured"), "Captured: 6");
  EXPECT_EQ(c.text("rounds/2/round"), "Round 2");
  tap("btnConfirm");
  EXPECT_EQ(c.text("btnSign/label"), "Sign Up");
}

TEST_F(GuildWarTest, ABuffIsPaidOnceByTheGuild) {
  joinGuild(club, 4, guild::Leader);
  ownGuild(club).set("cumulativeTotal", 5'000);
  logInAgain();
  enter();
  tap("btnSign");
  tap("button2");
  moveWar(65);
  enter();
  tap("btnShop");
  tap("buffs/1/btnBuy");
  EXPECT_EQ(asked("guild/buyBuff"), 0) << "a defence buff doesn't help the attack";
  server.once("guild/buyBuff", {.fault = Fault::Lost});
  tap("buffs/0/btnBuy");
  tap("button1");  // once more
  EXPECT_EQ(ownGuild(club)["cumulativeTotal"], 2'000);
  EXPECT_EQ(guild::own().contribution(), 2'000);
  EXPECT_TRUE(c.shown("buffs/0/bought")) << c.tree();
  tap("btnClose");
  EXPECT_EQ(c.text("atkBuff"), "ATK +10%");
}

TEST_F(GuildWarTest, GuardsAreSentWhereTheyAreNeeded) {
  joinGuild(club, 4, guild::Leader);
  logInAgain();
  enter();
  const std::string first = c.text("post1/name"), second = c.text("post2/name");
  ASSERT_NE(first, second);
  tap("post1");
  EXPECT_EQ(c.text("current/name"), first) << c.tree();
  tap("members/1/btnPlace");
  const std::string now = c.text("current/name");
  EXPECT_NE(now, first);
  tap("btnClose");
  EXPECT_EQ(c.text("post1/name"), now);
}

}  // namespace
}  // namespace club::guildWar
