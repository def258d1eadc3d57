// A guild war from the first sign-up to the end. `planResult` sets the results of matches.
#include "core/Lang.h"
#include "features/guild/Guild.h"
#include "features/guildWar/GuildWar.h"
#include "game/Screens.h"
#include "rules/GameRules.h"
#include "support/Asked.h"
#include "support/ClubTest.h"
#include "tessel/NewDay.h"
#include "trial/Matches.h"
#include "trial/guildWar/GuildWars.h"

namespace club::guildWar {
namespace {

struct GuildWarTest : ClubTest {
  const War war{club, server};

  GuildWarTest() : ClubTest({.level = 40}) {
    join(GuildRole::Leader);
    visit();
  }

  void join(int role) {
    joinGuild(club, 4, role);
    logInAgain();
  }
  void visit() {
    go(EnterGuild);
    waitUntilIdle();
  }
  void enter() {
    visit();
    tap("btnWar");
  }
  void moveWar(double seconds) {  // moves the start of the war back
    war.state().add("signedAt", -seconds);
  }
  void fight(int round = 1) {
    war.signUp(2);
    moveWar(61 + (round - 1) * 300);
    enter();
    if (round > 1) {  // the result of the last round
      tap("btnNext");
      tap("btnConfirm");
    }
  }
};

TEST_F(GuildWarTest, WinningTwoAttacksOnAPostCapturesIt) {
  enter();
  EXPECT_EQ(c.text("levelChoice/numTxt"), "3") << c.tree();
  tap("levelChoice/plusBtn");
  EXPECT_EQ(c.text("condition"), "Locked. First places at level 3 so far: 1/3");
  tap("levelChoice/minusBtn");
  tap("btnSign");
  tap("button2");
  EXPECT_EQ(c.text("btnSign/label"), "Signed Up");
  EXPECT_TRUE(c.isVisible("(your association is signed up at this level)"))
      << "must show the level of the sign-up";
  tap("btnSign");
  EXPECT_FALSE(c.has("button2")) << "a second sign-up must be impossible";

  moveWar(65);
  enter();
  EXPECT_EQ(c.text("attacksLeft"), "Attacks left: 2") << c.tree();
  for (int match = 1; match <= 2; ++match) {
    planResult(club, 2, 0);
    tap("post1");
    EXPECT_EQ(c.text("state"), match == 1 ? "Attacks won on this post: 0" : "Attacks won on this post: 1")
        << c.tree();
    EXPECT_FALSE(c.isVisible("btnDetail")) << "a guard is unknown until he has been attacked twice";
    tap("btnChallenge");
    enter();
  }
  EXPECT_EQ(c.text("captured"), "1") << c.tree();
  EXPECT_TRUE(c.isVisible("post1/captureMark"));
  EXPECT_FALSE(c.isVisible("post2/captureMark"));
  EXPECT_EQ(c.text("attacksLeft"), "Attacks left: 0");
  tap("post1");
  EXPECT_TRUE(c.isVisible("finished"));
  EXPECT_FALSE(c.isVisible("btnChallenge"));
  EXPECT_TRUE(c.isVisible("history/1/btnReplay"));
  tap("btnDetail");  // shows the guard, who is known after two attacks
  EXPECT_EQ(lastRequest("guildWar/viewPlayer")["pid"], war.guards(1, true)["1"]["pid"]);
}

TEST_F(GuildWarTest, TheChosenLevelStaysAfterAVisitToTheStore) {
  enter();
  tap("levelChoice/minusBtn");
  tap("btnMoney");
  c.back();
  waitUntilIdle();
  send(NewDay);  // loads the page again
  waitUntilIdle();
  tap("btnSign");
  tap("button2");
  EXPECT_EQ(lastRequest("guildWar/sign")["level"], 2) << c.tree();
}

TEST_F(GuildWarTest, ThereAreNoResultsBeforeTheFirstWar) {
  const Value info = ask(server, "guildWar/info").val.clone();
  info.set("isFirst", true);
  server.once("guildWar/info", {.val = info});
  enter();
  tap("btnMyData");
  EXPECT_EQ(c.toast(), trans("guildwar_noData"));
}

TEST_F(GuildWarTest, TheBackKeyLeavesTheMapEvenIfTheServerIsBusy) {
  fight();
  const std::string map = scenes().curSceneInfo()->path;
  server.once("guild/index", {.val = "busy", .code = 9});
  c.back();
  tap("button2");  // closes the message "busy"
  EXPECT_NE(scenes().curSceneInfo()->path, map);
}

TEST_F(GuildWarTest, AnExpelledMemberCanLeaveTheMap) {
  open(Home);
  fight();
  leaveGuild(club);
  c.back();
  waitUntilIdle();
  EXPECT_TRUE(c.isVisible("btnCreate")) << "must open the guild search";
  c.back();
  waitUntilIdle();
  EXPECT_EQ(scenes().curSceneInfo()->path, Home.path);
}

TEST_F(GuildWarTest, SeizingAPostWithoutAMatchCountsTowardsRevealingItsGuard) {
  fight();
  server.on("guildWar/targetGuardDetail",
            {.val = {{"detail", {{"pid", "manager1"}, {"sid", 1}, {"seizeCnt", 2}}},
                     {"record", Value::list({{{"genre", 4}, {"atkName", "One"}},
                                             {{"genre", 1}, {"atkName", "Two"}, {"defName", "He"}}})}}});
  tap("post1");
  EXPECT_TRUE(c.isVisible("btnDetail")) << c.tree();
}

TEST_F(GuildWarTest, TheRechargeDialogStaysOpenWhenTheNextRoundBegins) {
  fight();
  tap("post1");
  go(Recharge);
  waitUntilIdle();
  c.host().runFrame(war.secondsUntilNextStep() + 1);
  waitUntilIdle();
  EXPECT_EQ(c.text("levelRound"), "Level 2, Round 2") << c.tree();
  EXPECT_TRUE(c.isVisible("chargeContent"));
  EXPECT_FALSE(c.has("btnChallenge")) << "the dialog belongs to the last round";
}

TEST_F(GuildWarTest, AGuardWhoHasLostHisPostCannotAttack) {
  war.state()["guards"].set("13", club.info["_id"]);
  fight();
  moveWar(45);
  enter();
  EXPECT_EQ(c.text("attacksLeft"), "Attacks left: 0") << c.tree();
  tap("post1");
  EXPECT_EQ(c.text("count"), "Attacks left in this round: 0/2");
  EXPECT_FALSE(c.isVisible("btnChallenge"));
  EXPECT_FALSE(c.isVisible("btnDetail"));
  tap("btnClose");
  tap("btnDetail");
  EXPECT_EQ(c.text("members/0/state"), "Post lost") << c.tree();
  tap("btnClose");
  tap("btnArrow");
  tap("post13");
  EXPECT_THAT(c.text("history/1/text"),
              testing::MatchesRegex("[0-9]+:[0-9]+: .* won an attack on your post"));
}

TEST_F(GuildWarTest, RoundAndWarResultsAreShownOnlyOnce) {
  war.signUp(3);
  moveWar(60 + 300);
  enter();
  EXPECT_EQ(c.text("battle/captured"), "Posts captured: 6") << c.tree();
  EXPECT_TRUE(c.isVisible("battle/lose"));
  tap("btnNext");
  EXPECT_EQ(c.text("battle/captured"), "Posts lost: 3");
  EXPECT_TRUE(c.isVisible("battle/win"));
  tap("btnConfirm");
  open(Rankings);
  c.back();
  waitUntilIdle();
  EXPECT_EQ(scenes().curSceneInfo()->path, AttackMap.path);
  EXPECT_TRUE(scenes().curSceneInfo()->dialogs.empty()) << "it is told once";

  moveWar(6 * 300);
  enter();
  c.seconds(1);
  EXPECT_EQ(c.text("rounds/0/round"), "Round 1") << c.tree();
  tap("rounds/1");
  tap("rounds/0");
  EXPECT_EQ(c.text("rounds/1/attack/captured"), "Posts captured: 6");
  EXPECT_EQ(c.text("rounds/2/round"), "Round 2");
  tap("rounds/0");
  EXPECT_EQ(c.text("rounds/2/defence/captured"), "Posts lost: 3") << "the other round must stay unfolded";
  tap("btnConfirm");
  EXPECT_EQ(c.text("btnSign/label"), "Sign Up");
  open(Rankings);
  c.back();
  c.seconds(2);
  EXPECT_EQ(scenes().curSceneInfo()->path, Enrolment.path);
  EXPECT_EQ(c.text("btnSign/label"), "Sign Up");
  EXPECT_TRUE(scenes().curSceneInfo()->dialogs.empty()) << "it is told once";
}

TEST_F(GuildWarTest, FinishingFirstThreeTimesAtLevelThreeUnlocksLevelFour) {
  war.state()["first"].set("3", 2);
  war.signUp(3);
  for (int round = 1; round <= roundCount; ++round)
    for (int post = 1; post <= guardPostCount; ++post)
      war.roundRecord(round)["seized"].set(std::to_string(post), wonAttacksPerCapture);
  moveWar(61 + 6 * 300);
  enter();
  c.seconds(1);
  tap("btnConfirm");
  EXPECT_EQ(c.text("levelChoice/numTxt"), "4") << c.tree();
  enter();
  int boxes = 0;
  for (const Value& mail : club.modeState("mail")["list"].items())
    if (mail["title"] == "The War Is Over") boxes += mail["contents"]["item"][0]["num"].toint();
  EXPECT_EQ(boxes, 19);
}

TEST_F(GuildWarTest, ABuffIsPaidForOnlyOnceDespiteALostReply) {
  guildOf(club).set("cumulativeTotal", 6'000);
  fight();
  tap("btnShop");
  tap("buffs/1/btnBuy");
  EXPECT_EQ(requestCount("guild/buyBuff"), 0) << "a defence buff doesn't help the attack";
  server.once("guild/buyBuff", {.fault = ConnectionFault::ReplyLost});
  tap("buffs/0/btnBuy");
  tap("button1");  // sends the request again
  EXPECT_EQ(guildOf(club)["cumulativeTotal"], 3'500);
  EXPECT_EQ(guild::ownGuild().buffBudget(), 3'500);
  EXPECT_TRUE(c.isVisible("buffs/0/bought")) << c.tree();
  tap("btnClose");
  EXPECT_EQ(c.text("atkBuff"), "ATK +10%");
}

TEST_F(GuildWarTest, OrdinaryMembersCannotBuyBuffs) {
  join(GuildRole::Member);
  fight();
  tap("btnShop");
  EXPECT_FALSE(c.isVisible("buffs/0/btnBuy")) << c.tree();
  EXPECT_TRUE(c.isVisible("buffs/0/disabled"));
}

TEST_F(GuildWarTest, BuffsForLaterRoundsCanBeBoughtFromTheSchedule) {
  guildOf(club).set("cumulativeTotal", 6'000);
  fight(2);
  tap("btnSchedule");
  EXPECT_TRUE(c.isVisible("ranks/0/place/num1")) << c.tree();
  tap("tabs/myWar");
  EXPECT_TRUE(c.isVisible("ownRounds/0/attack/battle/lose")) << c.tree();
  for (const char* running : {"attack/battle/win", "attack/battle/lose", "defence/battle/win"})
    EXPECT_FALSE(c.isVisible(std::string("ownRounds/1/") + running)) << running;
  EXPECT_EQ(c.text("ownRounds/2/attack/pending"), "Next round");
  EXPECT_FALSE(c.isVisible("ownRounds/2/attack/battle/lose"));
  tap("ownRounds/2/btnAtkBuff");
  EXPECT_EQ(c.text("title"), "War 1, Round 3: one attack buff and one defence buff");
  tap("buffs/0/btnBuy");
  EXPECT_EQ(war.roundRecord(3)["buffs"]["atkBuff"], "Atk10");
  tap("btnClose");
  tap("btnClose");
  EXPECT_FALSE(c.isVisible("atkBuff")) << "it doesn't help yet";
}

TEST_F(GuildWarTest, ThePlayerIsListedFirstAndMembersWithNoAttacksLeftLast) {
  const auto member = [](const Value& id, const char* name, int attacks, double power) -> Value {
    return {{"_id", id}, {"name", name}, {"remainCount", attacks}, {"power", power}};
  };
  server.on("guildWar/memberInfo", {.val = Value::record({{"1", member("a", "Idle", 0, 900)},
                                                          {"2", member("b", "Weak", 2, 100)},
                                                          {"3", member("c", "Strong", 2, 500)},
                                                          {"4", member(club.info["_id"], "Myself", 0, 1)}})});
  open(Fighters);
  std::string order;
  for (int row = 0; row < 4; ++row) order += c.text("members/" + std::to_string(row) + "/name") + ' ';
  EXPECT_EQ(order, "Myself Strong Weak Idle ");
}

TEST_F(GuildWarTest, TheLatestWarIsListedFirst) {
  server.on("guildWar/recentGuildWar", {.val = {{"list", Value::list({{{"period", 7}}, {{"period", 8}}})}}});
  open(RecentWars);
  EXPECT_EQ(c.text("wars/war/title"), trans("guildwar_period3", 8, trans("number_"))) << c.tree();
}

TEST_F(GuildWarTest, GuardsCanBeReplacedOnlyThreeTimesPerRound) {
  enter();
  const std::string first = c.text("post1/name"), second = c.text("post2/name");
  ASSERT_NE(first, second);
  tap("post1");
  EXPECT_EQ(c.text("guard/name"), first) << c.tree();
  tap("members/1/btnPlace");
  std::string now = c.text("guard/name");
  EXPECT_NE(now, first);
  tap("btnClose");
  EXPECT_EQ(c.text("post1/name"), now);

  fight();
  tap("btnArrow");
  for (int change = 1; change <= 3; ++change) {
    tap("post1");
    EXPECT_EQ(c.text("count"), "Guard changes left in this round: " + std::to_string(4 - change) + "/3")
        << c.tree();
    tap("btnChange");
    tap("members/1/btnPlace");
    now = c.text("guard/name");
    tap("btnClose");
    EXPECT_EQ(c.text("post1/name"), now);
  }
  tap("post1");
  EXPECT_FALSE(c.isVisible("btnChange")) << "all three changes are used up";
  tap("btnClose");
  join(GuildRole::Member);
  enter();
  tap("btnArrow");
  tap("post1");
  EXPECT_FALSE(c.isVisible("count")) << c.tree();
  EXPECT_FALSE(c.isVisible("disabled"));
}

TEST_F(GuildWarTest, AGuardPlacedOnAnEmptyPostAppearsThere) {
  const Value info = ask(server, "guildWar/info").val.clone();
  info.take("guard");  // nobody guards the post, and no post was seized
  server.once("guildWar/info", {.val = info});
  enter();
  EXPECT_TRUE(c.isVisible("post1/unguarded")) << c.tree();
  tap("post1");
  tap("members/1/btnPlace");
  const std::string now = c.text("guard/name");
  tap("btnClose");
  EXPECT_EQ(c.text("post1/name"), now);
}

TEST_F(GuildWarTest, GuardsAreIdentifiedByIdNotByName) {
  const Value one = {{"_id", "a"}, {"name", "Rovers"}, {"power", 2}},
              other = {{"_id", "b"}, {"name", "Rovers"}, {"power", 1}};
  server.on("guildWar/memberInfo", {.val = Value::record({{"1", one}, {"2", other}})});
  server.on("guildWar/deploy",
            {.val = {{"guards", Value::record({{"1", {{"pid", "b"}, {"name", "Rovers"}}}})}}});
  open(Deployment, 1);
  tap("members/1/btnPlace");
  EXPECT_EQ(c.text("guard/power"), "1") << c.tree();
  EXPECT_FALSE(c.isVisible("members/0/placed"));
}

TEST_F(GuildWarTest, TheRulesHighlightTheWarsCurrentPhase) {
  const auto stage = [this] {
    tap("btnDesc");
    tap("menu/flow");
    std::string lit;
    for (const char* each : {"first", "second", "third", "forth", "fifth", "sixth", "seventh", "eighth"})
      if (c.isVisible(std::string(each) + "/now")) lit += each;
    tap("btnClose");
    return lit;
  };
  enter();
  EXPECT_EQ(stage(), "first");
  war.signUp(1);
  enter();
  EXPECT_EQ(stage(), "second");
  moveWar(61);
  enter();
  EXPECT_EQ(stage(), "third");
}

TEST_F(GuildWarTest, TheWarButtonGlowsOnlyIfThePlayerCanSignUpOrAttack) {
  const auto calls = [this](int role) {
    join(role);
    visit();
    return c.isVisible("warEffect");
  };
  EXPECT_TRUE(calls(GuildRole::Leader)) << "a leader can sign up";
  EXPECT_FALSE(calls(GuildRole::Member));
  war.signUp(1);
  EXPECT_FALSE(calls(GuildRole::Leader));
  moveWar(61);
  EXPECT_TRUE(calls(GuildRole::Member)) << "every member can attack";
  war.roundRecord(1).set("attacks", War::attacksPerRound);
  EXPECT_FALSE(calls(GuildRole::Member));
}

}  // namespace
}  // namespace club::guildWar
