#include "core/Lang.h"
#include "core/Tables.h"
#include "features/medals/Medals.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Stock.h"
#include "game/card/CardMedals.h"
#include "game/items/GameItem.h"
#include "game/pay/Currency.h"
#include "support/Asked.h"
#include "support/ClubTest.h"
#include "support/PlannedUpgrade.h"

namespace club::medals {
namespace {

struct BadgesTest : ClubTest {
  const Value pcid;

  BadgesTest() : ClubTest({.level = 70}), pcid(club.card("Acudim4", {.lvl = 40, .upgrade = 4})["pcid"]) {
    logInAgain();
  }

  size_t inBag() const { return PlayerMedalsMapModel.getMap().size(); }
  double stardust() const { return balance("sd"); }
  CardModel card() const { return CardModel::owned(pcid); }
  Value first() const { return (*PlayerMedalsMapModel.getMap().entries().begin()).value; }
};

TEST_F(BadgesTest, AnUpgradeIsChargedOnlyOnceDespiteALostReply) {
  const Value pmid = first()["pmid"], before = first()["medalId"].clone();
  const double owned = stardust();
  planMedalUpgrade(club, first(), true);
  open(MedalStrengthening, first());
  tap("btnUpgrade");
  server.once("medal/upgrade", {.fault = ConnectionFault::ReplyLost});
  tap("btnConfirm");
  tap("button1");  // sends the request again
  const Value row = tables().row("Medal", before);
  EXPECT_EQ(PlayerMedalsMapModel.getData(pmid)["medalId"], row["medalAdvanced"]) << c.tree();
  EXPECT_EQ(stardust(), owned - row["medalAdvancedConsume"]["1"].num());
  EXPECT_EQ(stardust(), club.info["sd"].num());
  EXPECT_TRUE(c.isVisible("success"));
  c.errors();
}

TEST_F(BadgesTest, AFailedUpgradeBreaksTheBadge) {
  planMedalUpgrade(club, first(), false);
  open(MedalStrengthening, first());
  tap("btnUpgrade");
  tap("btnConfirm");
  EXPECT_TRUE(c.isVisible("failure")) << c.tree();
  EXPECT_TRUE(Medal{first()}.isBroken());
  EXPECT_FALSE(Medal{first()}.canUpgrade());
  tap("btnConfirm");  // closes the result
  tap("btnUpgrade");
  EXPECT_FALSE(c.has("costIcon")) << c.tree();
}

TEST_F(BadgesTest, UpgradingABadgeRequiresEnoughMaterial) {
  club.info.set("sd", 10);
  logInAgain();
  open(MedalStrengthening, first());
  tap("btnUpgrade");
  tap("btnConfirm");
  EXPECT_EQ(requestCount("medal/upgrade"), 0);
  EXPECT_EQ(stardust(), 10);
  c.back();
  waitUntilIdle();
  EXPECT_TRUE(c.isVisible("btnUpgrade"));
}

TEST_F(BadgesTest, ABadgeCanBePutOnAndTakenOff) {
  const size_t before = inBag();
  const int position = 1;
  open(MedalFitting, position, pcid);
  tap("medals/0/btnClick");
  tap("btnEquip");
  EXPECT_EQ(inBag(), before - 1) << c.tree();
  const Value worn = getMedalAt(card(), position);
  ASSERT_TRUE(worn.isRecord());
  open(MedalFitting, position, pcid);  // replaces it
  tap("medals/0/btnClick");
  tap("btnEquip");
  EXPECT_EQ(inBag(), before - 1);
  EXPECT_NE(getMedalAt(card(), position)["pmid"], worn["pmid"]);
  open(MedalFitting, position, pcid);
  tap("btnEquip");
  EXPECT_EQ(inBag(), before);
  EXPECT_FALSE(hasMedal(card()));
}

TEST_F(BadgesTest, TheBadgeDeterminesWhichCurrencyItsUpgradeCosts) {
  struct {
    const char *kind, *currency, *tooDear;
  } const prices[] = {{"1", "sd", "medal_upgrade_fail1"}, {"2", "bs", "medal_upgrade_fail2"}};
  for (const auto& [kind, currency, tooDear] : prices) {
    const Value medal = club.give({{"medal", makeItemList(3001)}})["medal"][0];
    tables()["Medal"]["3001"].set("medalAdvancedConsume", Value::record({{kind, 70}}));
    for (const double owned : {69, 70}) {
      for (const char* each : {"sd", "bs"}) club.info.set(each, 1000);
      club.info.set(currency, owned);
      logInAgain();
      open(MedalStrengthening, PlayerMedalsMapModel.getData(medal["pmid"]));
      tap("btnUpgrade");
      EXPECT_EQ(c.text("owned"), Value(owned).text());
      tap("btnConfirm");
      if (owned < 70) EXPECT_EQ(c.toast(), trans(tooDear));
      dialogs().closeScreenDialogs();
      waitUntilIdle();
    }
    EXPECT_EQ(club.info[currency], 0);
    EXPECT_EQ(balanceOf(currency), 0);
  }
}

TEST_F(BadgesTest, UpgradingABlessingPreviewsTheResultButReplacingItDoesNot) {
  const Value medal = club.give({{"medal", makeItemList(4101)}})["medal"][0];
  const std::string blessing = Medal{medal}.first("bless").key.text(),
                    effect = tables()["MedalSkill"][blessing]["desc"].text();
  logInAgain();
  open(MedalStrengthening, PlayerMedalsMapModel.getData(medal["pmid"]));
  tap("btnBenedictionUpgrade");
  EXPECT_EQ(c.text("currentTip"), effect);
  EXPECT_EQ(c.text("nextTip"), effect) << "only the level changes";
  EXPECT_EQ(c.text("current/attributes/0/level"), "Lv1");
  EXPECT_EQ(c.text("next/attributes/0/level"), "Lv2");
  c.back();
  waitUntilIdle();
  tap("btnBenedictionReplace");
  EXPECT_EQ(c.text("currentTip"), effect);
  EXPECT_EQ(c.text("nextTip"), trans("replace_benediction"));
  EXPECT_EQ(c.text("next/name"), c.text("current/name"));
  EXPECT_THROW(c.find("next/attributes/0"), std::runtime_error) << "the new blessing is unknown";
}

TEST_F(BadgesTest, DismantlingAllBadgesOfAGradeWarnsIfRareOnesWouldBeLost) {
  for (const int medalId : {4001, 5101}) club.give({{"medal", makeItemList(medalId)}});
  logInAgain();
  struct {
    std::vector<const char*> grades;
    std::string warning;
  } const cases[] = {{{"1"}, ""},
                     {{"1", "4"}, "You will lose these: S badges"},
                     {{"1", "4", "5"}, "You will lose these: SS、S、blessed badges"}};
  for (const auto& [grades, warning] : cases) {
    open(Medals);
    tap("btnAutoSplit");
    for (const char* grade : grades) tap(std::string("qualityArea/") + grade);
    tap("btnConfirm");
    EXPECT_EQ(c.text("content"), warning) << c.tree();
    tap("button1");
  }
}

TEST_F(BadgesTest, TheDismantlePromptShowsWhatIsGainedAndLost) {
  const std::pair<int, const char*> cases[] = {
      {1001, "Dismantle Tin Compass? You will get 20 Will Essence and lose the badge."},
      {4002,
       "Dismantle Gold Arrow? You will get 540 Will Essence and lose the badge.\nThis is a rare S-grade "
       "badge."},
      {3103,
       "Dismantle Silver Feather? You will get 180 Will Essence and lose the badge.\nYou will also "
       "lose its blessing."}};
  for (const auto& [medalId, question] : cases) {
    club.player["medal"].clear();
    club.give({{"medal", makeItemList(medalId)}});
    logInAgain();
    open(Medals);
    tap("btnSplit");
    EXPECT_EQ(c.text("content"), question);
    tap("button1");
  }
}

TEST_F(BadgesTest, ALostReplyDoesNotDismantleASecondBadge) {
  open(Medals);
  const size_t before = inBag();
  const double owned = stardust();
  tap("btnSplit");
  server.once("medal/decomposition", {.fault = ConnectionFault::ReplyLost});
  tap("button2");
  tap("button1");  // sends the request again
  EXPECT_EQ(inBag(), before - 1);
  EXPECT_EQ(club.player["medal"].size(), before - 1);
  EXPECT_EQ(stardust(), owned + 180);
  c.errors();
}

TEST_F(BadgesTest, TheUpgradePageWarnsThatABadgeCanBreak) {
  open(MedalStrengthening, first());
  tap("btnUpgrade");
  EXPECT_EQ(c.text("currentTip"), "One upgrade in five fails. Then this badge breaks for good.");
  for (const auto& [id, row] : tables()["Medal"].entries())
    if (const Value chance = row["medalAdvancedProbability"]; !chance.isAbsent())
      EXPECT_EQ(chance, 800) << id.text() << ": the page tells another chance";
}

// Badges that raise a skill, of each shape
TEST_F(BadgesTest, OnlyGoalkeeperBadgesRaiseGoalkeeperSkills) {
  for (int round = 0; round < 6; ++round)
    for (int place = 1; place <= 10; ++place) {
      const Value medal = club.give({{"medal", makeItemList(3000 + place)}})["medal"][0];
      const std::string skill = Medal{medal}.first("skill").key.text();
      EXPECT_EQ(skill.front() == 'E', place > 5) << place << ' ' << skill;
    }
}

TEST_F(BadgesTest, ABadgesExtraAttributeAddsOneToTwoPercent) {
  int highest = 0, lowest = 0;
  for (int i = 0; i < 22; ++i) {
    const double extra =
        Medal{club.give({{"medal", makeItemList(3001)}})["medal"][0]}.first("extraAttribute").value.num();
    highest += extra == 0.02;
    lowest += extra == 0.01;
    EXPECT_TRUE(0.01 <= extra && extra <= 0.02) << extra;
  }
  EXPECT_EQ(highest, 2);
  EXPECT_EQ(lowest, 2);
}

TEST_F(BadgesTest, AFootballersPageShowsTheRequirementsForWearingBadges) {
  const std::pair<CardLevels, const char*> cases[] = {
      {{.lvl = 30, .upgrade = 3},
       "To wear badges, this player must be fully advanced (3/4) and at the highest level (30/40)."},
      {{.lvl = 40, .upgrade = 4}, ""}};
  for (const auto& [growth, text] : cases) {
    const Value grown = club.card("Acudim4", growth)["pcid"];
    logInAgain();
    open(CardDetail, Value::list({grown}), 0);
    EXPECT_EQ(c.text("medalNeeds"), text) << c.tree();
  }
}

TEST_F(BadgesTest, AFootballersPageShowsEmptySlotsAndBrokenBadges) {
  Value medal = club.give({{"medal", makeItemList(3001)}})["medal"][0];
  ask(server, "medal/equip", {{"pmid", medal["pmid"]}, {"pcid", pcid}, {"position", 1}});
  club.requireCard(pcid)["medals"][0].set("broken", 1);
  logInAgain();
  open(CardDetail, Value::list({pcid}), 0, Value(), 4);
  EXPECT_TRUE(c.isVisible("slots/m1/broken")) << c.tree();
  EXPECT_FALSE(c.isVisible("slots/m2/broken"));
  EXPECT_EQ(c.text("slots/m2/name"), "Arrow");
}

TEST_F(BadgesTest, TheTrialServerReportsUnusedBadges) {
  const auto mark = [&] { return ask(server, "mail/").pushed["medal"].num(); };
  EXPECT_GT(mark(), 0);
  club.player["medal"].clear();
  EXPECT_EQ(mark(), 0);
}

TEST_F(BadgesTest, DismantlingAllBadgesOfAGradeResetsTheSearchFilter) {
  open(Medals);
  tap("btnSearch");
  tap("quality/0");
  tap("btnConfirm");
  EXPECT_EQ(c.text("searchText"), "Filter: On");
  const double owned = stardust();
  const size_t before = inBag();
  tap("btnAutoSplit");
  tap("qualityArea/1");
  tap("btnConfirm");
  tap("button2");
  c.seconds(1);
  EXPECT_EQ(inBag(), before - 10) << c.tree();
  EXPECT_EQ(stardust(), owned + 10 * tables()["Medal"]["1001"]["decompositionBase"].num());
  EXPECT_EQ(c.text("searchText"), "Filter");
}

// Otherwise, he would upgrade or dismantle another badge.
TEST_F(BadgesTest, ReadingTheRulesDoesNotSelectAnotherBadge) {
  open(Medals);
  tap("btnSearch");
  tap("quality/0");
  tap("btnConfirm");
  tap("medals/2/btnClick");
  const std::string selected = c.text("info/medal/name");
  tap("btnHelp");
  c.back();
  waitUntilIdle();
  EXPECT_EQ(c.text("info/medal/name"), selected) << c.tree();
  EXPECT_EQ(c.text("searchText"), "Filter: On");
}

TEST_F(BadgesTest, TheRulesPageShowsThePlayersPeakPoints) {
  club.info.set("pp", 37);
  logInAgain();
  open(MedalRules);
  EXPECT_EQ(c.text("txtPp"), "37");
}

TEST_F(BadgesTest, ABadgeNotYetOwnedShowsTheRangeOfItsRandomBonus) {
  open(MedalDetail, GameItem::offered("medal", {{"id", 3001}}));
  EXPECT_EQ(c.text("attributes/1/level"), "1%-2%") << c.tree();
  open(MedalDetail, GameItem::owned("medal", first()["pmid"]));
  EXPECT_EQ(c.text("attributes/0/level").substr(0, 1), "+");
}

}  // namespace
}  // namespace club::medals
