#include "core/Lang.h"
#include "core/Tables.h"
#include "features/medals/Rules.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/account/Stock.h"
#include "game/card/CardMedals.h"
#include "game/items/GameItem.h"
#include "game/pay/Currency.h"
#include "support/ClubTest.h"

namespace club::medals {
namespace {

struct MedalsTest : ClubTest {
  const Value pcid;

  MedalsTest() : ClubTest({.level = 70}), pcid(club.card("Acudim4", {.lvl = 40, .upgrade = 4})["pcid"]) {
    logInAgain();
  }

  size_t inBag() const { return PlayerMedalsMapModel.getMap().size(); }
  double stardust() const { return balance("sd"); }
  CardModel card() const { return CardModel::own(pcid); }
  Value first() const { return (*PlayerMedalsMapModel.getMap().entries().begin()).value; }
};

TEST_F(MedalsTest, AMedalGrowsOnceAndIsPaidForOnce) {
  const Value pmid = first()["pmid"], before = first()["medalId"].clone();
  const double owned = stardust();
  open(MedalStrengthening, first());
  tap("btnUpgrade");
  server.once("medal/upgrade", {.fault = Fault::ReplyLost});
  tap("btnConfirm");
  tap("button1");  // sends the request again
  const Value row = tables().row("Medal", before);
  EXPECT_EQ(PlayerMedalsMapModel.getData(pmid)["medalId"], row["medalAdvanced"]) << c.tree();
  EXPECT_EQ(stardust(), owned - row["medalAdvancedConsume"]["1"].num());
  EXPECT_EQ(stardust(), club.info["sd"].num());
  EXPECT_TRUE(c.isVisible("success"));
  c.errors();
}

TEST_F(MedalsTest, AnUpgradeMayBreakIt) {
  club.modeState("medals", {{"tries", 0}}).set("tries", 4);
  open(MedalStrengthening, first());
  tap("btnUpgrade");
  tap("btnConfirm");
  EXPECT_TRUE(c.isVisible("failure")) << c.tree();
  EXPECT_TRUE(Medal{first()}.isBroken());
  EXPECT_FALSE(Medal{first()}.canUpgrade());
  tap("btnConfirm");  // he has seen it
  tap("btnUpgrade");
  EXPECT_FALSE(c.has("costIcon")) << c.tree();
}

TEST_F(MedalsTest, WhoHasTooLittleKeepsWhatHeHas) {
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

TEST_F(MedalsTest, AMedalGoesOnACardAndComesBack) {
  const size_t before = inBag();
  const int position = 1;
  open(MedalFitting, position, pcid);
  tap("medals/0/btnClick");
  tap("btnEquip");
  EXPECT_EQ(inBag(), before - 1) << c.tree();
  const Value worn = getPosMedal(card(), position);
  ASSERT_TRUE(worn.isRecord());
  open(MedalFitting, position, pcid);  // another in its place
  tap("medals/0/btnClick");
  tap("btnEquip");
  EXPECT_EQ(inBag(), before - 1);
  EXPECT_NE(getPosMedal(card(), position)["pmid"], worn["pmid"]);
  open(MedalFitting, position, pcid);
  tap("btnEquip");
  EXPECT_EQ(inBag(), before);
  EXPECT_FALSE(hasMedal(card()));
}

// Two currencies, of which a medal asks for one
TEST_F(MedalsTest, AnUpgradeIsPaidInItsOwnCurrency) {
  struct {
    const char *kind, *currency, *tooDear;
  } const prices[] = {{"1", "sd", "medal_upgrade_fail1"}, {"2", "bs", "medal_upgrade_fail2"}};
  for (const auto& [kind, currency, tooDear] : prices) {
    const Value medal = club.give({{"medal", goods(3001)}})["medal"][0];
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
      dialogs().closeAll();
      waitUntilIdle();
    }
    EXPECT_EQ(club.info[currency], 0);
    EXPECT_EQ(balanceOf(currency), 0);
  }
}

TEST_F(MedalsTest, ABlessingsDialogsTellOfTheBlessingAlone) {
  const Value medal = club.give({{"medal", goods(4101)}})["medal"][0];
  const std::string blessing = Medal{medal}.first("bless").key.text(),
                    effect = tables()["MedalSkill"][blessing]["desc"].text();
  logInAgain();
  open(MedalStrengthening, PlayerMedalsMapModel.getData(medal["pmid"]));
  tap("btnBenedictionUpgrade");
  EXPECT_EQ(c.text("currentTip"), effect);
  EXPECT_EQ(c.text("nextTip"), effect) << "only its level changes";
  EXPECT_EQ(c.text("current/attributes/0/level"), "Lv1");
  EXPECT_EQ(c.text("next/attributes/0/level"), "Lv2");
  c.back();
  waitUntilIdle();
  tap("btnBenedictionReplace");
  EXPECT_EQ(c.text("currentTip"), effect);
  EXPECT_EQ(c.text("nextTip"), trans("replace_benediction"));
  EXPECT_EQ(c.text("next/name"), c.text("current/name"));
  EXPECT_THROW(c.find("next/attributes/0"), std::runtime_error) << "which one nobody knows yet";
}

TEST_F(MedalsTest, WhatIsPreciousIsNamedBeforeManyAreSplit) {
  for (const int medalId : {4001, 5101}) club.give({{"medal", goods(medalId)}});
  logInAgain();
  struct {
    std::vector<const char*> grades;
    std::string warning;
  } const cases[] = {{{"1"}, ""},
                     {{"1", "4"}, "Among them are S badges"},
                     {{"1", "4", "5"}, "Among them are SS、S、blessed badges"}};
  for (const auto& [grades, warning] : cases) {
    open(Medals);
    tap("btnAutoSplit");
    for (const char* grade : grades) tap(std::string("qualityArea/") + grade);
    tap("btnConfirm");
    EXPECT_EQ(c.text("content"), warning) << c.tree();
    tap("button1");
  }
}

TEST_F(MedalsTest, AWholeGradeIsSplitAndTheSearchEnds) {
  open(Medals);
  tap("btnSearch");
  tap("quality/0");
  tap("btnConfirm");
  EXPECT_EQ(c.text("searchText"), "Filter on");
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

TEST_F(MedalsTest, TheRulesShowThePeakPoints) {
  club.info.set("pp", 37);
  logInAgain();
  open(MedalRules);
  EXPECT_EQ(c.text("txtPp"), "37");
}

TEST_F(MedalsTest, OneThatNobodyHasTellsWhatItMayGive) {
  open(MedalDetail, GameItem::offered("medal", {{"id", 3001}}));
  EXPECT_EQ(c.text("attributes/1/level"), "1%-2%") << c.tree();
  open(MedalDetail, GameItem::owned("medal", first()["pmid"]));
  EXPECT_EQ(c.text("attributes/0/level").substr(0, 1), "+");
}

}  // namespace
}  // namespace club::medals
