// The guild's challenge. `planResult` sets the results of matches.
#include <cmath>

#include "core/Lang.h"
#include "core/Tables.h"
#include "features/guild/GuildTest.h"
#include "features/guild/Pages.h"
#include "features/guild/challenge/ChallengeStage.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Stock.h"
#include "libs/Durations.h"
#include "rules/TableConstants.h"
#include "support/Asked.h"
#include "trial/Matches.h"
#include "trial/guild/Guilds.h"

namespace club::guild {
namespace {

struct GuildChallengeTest : GuildTest {
  std::string openCard() {
    for (int number = 1; number <= challengeStageCount; ++number)
      if (const std::string card = "stage" + std::to_string(number); c.isVisible(card + "/btnEntry"))
        return card;
    throw std::runtime_error("none is open in\n" + c.tree());
  }
  void expectAccount() {
    for (const char* held : {"d", "m", "sp", "gh", "fp"})
      EXPECT_EQ(PlayerInfoModel().data[held].num(), club.info[held].num()) << held;
  }
};

TEST_F(GuildChallengeTest, AWinShowsExperienceSeparatelyFromOtherRewards) {
  open(StarsWon, 2, Value{{"exp", {{"addExp", 30}, {"exp", 90}}}, {"m", 500}, {"d", 5}});
  EXPECT_EQ(c.text("expNum"), "30") << c.tree();
  EXPECT_TRUE(c.isVisible("rewardScrollerContent/1")) << "diamonds and money";
  EXPECT_FALSE(c.has("rewardScrollerContent/2")) << "experience must show only once";
}

TEST_F(GuildChallengeTest, OnlyWinningAChallengeUsesUpAnAttempt) {
  visit(EnterGuild);
  tap("btnCreate");
  c.type("nameInput", "Eleven");
  tap("btnCreate");
  tap("button2");
  EXPECT_EQ(c.text("name"), "Eleven") << c.tree();

  tap("btnSign");
  tap("btnMoneySign");
  dialogs().closeScreenDialogs();
  waitUntilIdle();
  c.back();
  waitUntilIdle();

  tap("btnChallenge");
  c.seconds(1);
  const std::string card = openCard();
  tap(card + "/btnEntry");
  planResult(club, 0, 1);
  tap("btnStart");
  c.seconds(2);
  EXPECT_EQ(c.text("leftCount"), "Attempts left today: 1") << "a defeat must not use up an attempt";
  planResult(club, 2, 0);
  tap("btnStart");
  c.seconds(2);
  EXPECT_TRUE(c.isVisible("confirmBtn")) << c.tree();
  expectAccount();
  tap("confirmBtn");
  EXPECT_TRUE(c.isVisible("star2"));
  EXPECT_FALSE(c.isVisible("star3"));
  EXPECT_FALSE(c.isVisible("diff2/notReached"));
  EXPECT_TRUE(c.isVisible("diff3/notReached"));
  EXPECT_EQ(c.text("leftCount"), "Attempts left today: 0");
  tap("btnStart");
  EXPECT_EQ(c.toast(), "You have no attempts left today.");
  c.back();
  c.seconds(1);
  EXPECT_FALSE(c.isVisible(card + "/redPoint"));
  EXPECT_EQ(requestCount("guild/challengeInfo"), 2);
}

TEST_F(GuildChallengeTest, ASweepUsesOnlyOneTicketDespiteALostReply) {
  joinGuild(club, 4);
  const Value won = club.modeState("guildChallenge");
  for (const char* stage : {"G1", "G2", "G3", "G4", "G5"}) won.set(stage, Value::record({{"1", 3}}));
  open(GuildChallenge);
  c.seconds(1);
  tap(openCard() + "/btnEntry");
  tap("menu/diff1");
  const Value ticket = CommonConstants::SweepItemId;
  const double tickets = ItemsMapModel.getNum(ticket);
  server.once("guild/challengeSweep", {.fault = ConnectionFault::ReplyLost});
  tap("btnSweep");
  tap("button1");
  c.errors();
  EXPECT_EQ(ItemsMapModel.getNum(ticket), tickets - 1);
  expectAccount();
  tap("confirmBtn");
  EXPECT_EQ(c.text("leftCount"), "Attempts left today: 0") << c.tree();
  EXPECT_TRUE(c.isVisible("star3")) << "a sweep must not change the stars";
}

TEST_F(GuildChallengeTest, ChallengesPayDoubleAtTheWeekend) {
  joinGuild(club, 4);
  const Value won = club.modeState("guildChallenge");
  for (const char* stage : {"G1", "G2", "G3", "G4", "G5"}) won.set(stage, Value::record({{"1", 3}}));
  club.give({{"item", makeItemList(CommonConstants::SweepItemId, 7)}});
  club.info.set("vip", {{"lvl", 10}});
  for (int day = 0; day < 7; ++day) {
    club.info.set("sp", 50);
    const Value info = ask(server, "guild/challengeInfo").val, stage = info["list"][0]["qid"];
    const Value swept = ask(server, "guild/challengeSweep", {{"qid", stage}, {"diff", 1}}).val;
    const double diamonds = tables()["GuildChallengeTeam"][stage.text() + "01"]["d"].num();
    EXPECT_EQ(swept["contents"]["d"], std::round(diamonds * (info["today"].num() > 5 ? 2.2 : 1.1)));
    c.host().runFrame(secondsPerDay);
  }
}

TEST_F(GuildChallengeTest, AStageKeepsItsBestStarRating) {
  const ChallengeStage stage{{{"star", {{"1", 2}}}, {"count", 3}}};
  for (const auto& [won, best] : {std::pair{1, 2}, {3, 3}, {2, 3}}) {
    stage.recordAttempt(1, won);
    EXPECT_EQ(stage.stars(1), best);
  }
  EXPECT_EQ(stage.attemptsLeft(), 0);
}

TEST_F(GuildChallengeTest, TheGameExplainsWhyAMatchOrSweepIsUnavailable) {
  const struct {
    int difficulty, tries;
    double energy;
    const char *start, *sweep;
  } cases[] = {{5, 1, 50, "challenge_diffLock", "challenge_sweepLock"},
               {2, 0, 50, "challenge_noneCount", "challenge_sweepLock"},
               {1, 0, 50, "challenge_noneCount", "challenge_noneCount"},
               {1, 1, 9, "", ""}};
  for (const auto& [difficulty, tries, energy, start, sweep] : cases) {
    PlayerInfoModel().setEnergy(energy);
    club.info.set("sp", energy);
    open(EnterStage,
         ChallengeStage{{{"qid", "G1"},
                         {"number", 1},
                         {"diff", 3},
                         {"count", tries},
                         {"sweep", true},
                         {"star", {{"1", 3}}}}},
         difficulty);
    for (const auto& [button, why] : {std::pair{"btnStart", start}, {"btnSweep", sweep}}) {
      tap(button);
      if (*why)
        EXPECT_EQ(c.toast(), trans(why)) << difficulty;
      else
        tap("button1");  // declines to buy energy
      c.seconds(3);
    }
  }
  EXPECT_EQ(requestCount("guild/challengeStart") + requestCount("guild/challengeSweep"), 0);
}

TEST_F(GuildChallengeTest, TheStageScreenUpdatesTheAttemptsAtMidnight) {
  c.host().time.unixTime = 2 * secondsPerDay;  // a Saturday: all challenges are open today and tomorrow
  joinGuild(club, 4);
  const auto hear = [this] {
    launch([]() -> Task<> { co_await challengeInfo(); });
    waitUntilIdle();
  };
  hear();
  today(club, "guildChallenge").set("G1", 1);
  visit(GuildChallenge);
  tap("stage1/btnEntry");
  EXPECT_EQ(c.text("leftCount"), "Attempts left today: 0") << c.tree();
  c.host().time.unixTime += secondsPerDay;
  hear();
  EXPECT_EQ(c.text("leftCount"), "Attempts left today: 1");
  open(Album);
  c.back();
  waitUntilIdle();
  EXPECT_EQ(c.text("leftCount"), "Attempts left today: 1") << "also after returning to it";
}

TEST_F(GuildChallengeTest, EachChallengeShowsItsOpeningDaysAndWhetherRewardsAreDoubled) {
  server.on(
      "guild/challengeInfo",
      {.val = {{"list", Value::list({{{"qid", "G2"}, {"diff", 2}, {"count", 0}, {"recommandDiff", "2"}}})},
               {"extraReward", {{"vip", 15}, {"war", {{"weeks", Value::list({3, "7"})}, {"level", 1}}}}},
               {"today", "3"}}});
  open(GuildChallenge);
  c.seconds(1);
  EXPECT_EQ(c.text("title"), "Double rewards: Wed/Sun (up to difficulty 1)") << c.tree();
  EXPECT_EQ(c.text("stage1/openDays"), "<i>Open on Mon/Wed/Sat/Sun only</i>");
  EXPECT_FALSE(c.isVisible("stage1/btnEntry"));
  EXPECT_FALSE(c.isVisible("stage1/double"));
  EXPECT_TRUE(c.isVisible("stage2/double"));
  EXPECT_FALSE(c.isVisible("stage2/redPoint"));
  tap("stage2/btnEntry");
  EXPECT_EQ(c.text("vipText"), "+15%");
  EXPECT_FALSE(c.isVisible("btnSweep"));
  EXPECT_TRUE(c.isVisible("menu/diff1/double"));
  EXPECT_FALSE(c.isVisible("menu/diff2/double"));
  EXPECT_EQ(c.text("power"), trans("guildChall_power", tables()["GuildChallengeTeam"]["G202"]["power"]));
}

TEST_F(GuildChallengeTest, RewardsAreNotDoubledOnOrdinaryDays) {
  server.on("guild/challengeInfo",
            {.val = {{"list", Value::list({{{"qid", "G2"}, {"diff", 2}, {"count", 1}}})},
                     {"extraReward", {{"war", {{"weeks", Value::list({3, "7"})}, {"level", 1}}}}},
                     {"today", 4}}});
  open(GuildChallenge);
  c.seconds(1);
  EXPECT_FALSE(c.isVisible("stage2/double")) << c.tree();
}

// A guild without a bonus from wars has no `war` in its `extraReward`.
TEST_F(GuildChallengeTest, StagesCanBeOpenedEvenIfTheGuildHasNoWarBonus) {
  server.on(
      "guild/challengeInfo",
      {.val = {{"list", Value::list({{{"qid", "G2"}, {"diff", 2}, {"count", 1}, {"recommandDiff", 2}}})},
               {"extraReward", {{"vip", 0}}},
               {"today", 3}}});
  open(GuildChallenge);
  c.seconds(1);
  EXPECT_FALSE(c.isVisible("stage1/btnEntry")) << c.tree();
  EXPECT_FALSE(c.isVisible("stage2/double"));
  tap("stage2/btnEntry");
  EXPECT_TRUE(c.isVisible("btnStart")) << c.tree();
}

}  // namespace
}  // namespace club::guild
