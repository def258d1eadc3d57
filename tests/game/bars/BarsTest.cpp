#include "core/Format.h"
#include "game/account/PlayerInfoModel.h"
#include "game/bars/InfoBar.h"
#include "game/bars/MenuBar.h"
#include "game/pay/Currency.h"
#include "support/Account.h"
#include "support/Player.h"
#include "trial/GameServer.h"
#include "trial/TrialClub.h"

namespace club {
namespace {

struct StreetView : View {
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<MenuBar> menuBar{this, "menuBar"};
};
struct StreetCtrl : CtrlOf<StreetView> {
  void refresh() override { view->menuBar->enter(getLoadType()); }
};
inline constexpr Scene<void()> Street{"test/StreetCtrl"};
SCREEN(Street, StreetCtrl, "Assets/Test/Street.prefab");

// Replaces every screen that the bars open, and shows its arguments.
struct PlaceView : View {
  Ui<Text> given{this, "given"};
};
REGISTER_VIEW(PlaceView, "", "Assets/Test/Place.prefab", "test_places");
struct PlaceCtrl : CtrlOf<PlaceView> {
  PlaceCtrl() { viewPath = "Assets/Test/Place.prefab"; }
  void refresh() override {
    std::string given = path.substr(path.rfind('/') + 1);
    for (const Value& argument : args) given += ' ' + argument.text();
    view->given->set(given);
  }
};
REGISTER_MODULE(PlaceCtrl, "ui/controllers/store/StoreCtrl", "test_places");
REGISTER_MODULE(PlaceCtrl, "ui/controllers/charge/ChargeAndVIPCtrl", "test_places");
REGISTER_MODULE(PlaceCtrl, "ui/controllers/formation/FormationPageCtrl", "test_places");

struct Bars : testing::Test {
  GameServer server;
  Player c{server.options({.flags = {"test_places"}})};
  TrialClub club{9};

  Bars() {
    club.info.set("sp", 150);
    club.info.set("m", 1234567);
    club.info.set("d", 100);
    applyAccount(club.reply());
    c.open(Street);
  }
};

TEST_F(Bars, ShowThePlayersBalances) {
  EXPECT_EQ(c.text("txtStrength"), "150/120") << c.tree();
  EXPECT_EQ(c.text("txtGold"), formatNumWithUnit(1234567));
  EXPECT_EQ(c.text("txtDiamond"), "100");
  EXPECT_FALSE(c.isVisible("luckyArea"));
  EXPECT_FALSE(c.isVisible("blackDiamond"));
  setBalance("d", balanceOf("d") - 40);
  EXPECT_EQ(c.text("txtDiamond"), "60");
}

TEST_F(Bars, ShowBlackDiamondsInsteadOfEnergyInTheStore) {
  struct Store : View {
    Ui<InfoBar> infoBar{this, "infoBar",
                        InfoBar::Options{.showsLuckyPoints = true, .replacesEnergyWithBlackDiamonds = true}};
  };
  const auto store = c.open<Store>();
  EXPECT_TRUE(store->infoBar->luckyArea->isShown() && store->infoBar->blackDiamond->isShown());
  for (const char* none : {"lucky", "bkd"}) PlayerInfoModel().data.take(none);
  send(PlayerInfo);
  EXPECT_EQ(store->infoBar->txtLucky->text() + store->infoBar->txtBlackDiamond->text(), "00");
  EXPECT_FALSE(store->infoBar->strength->isShown());
}

TEST_F(Bars, TappingABalanceOpensThePageToBuyMore) {
  c.tap("btnMoney");
  EXPECT_EQ(c.text("given"), "StoreCtrl item");
  c.back();
  c.tap("btnDiamond");
  EXPECT_EQ(c.text("given"), "ChargeAndVIPCtrl");
  c.back();
  c.tap("btnFormation");
  EXPECT_EQ(c.text("given"), "FormationPageCtrl");
}

TEST_F(Bars, AMenuLeftOpenIsStillOpenWhenThePlayerReturnsToItsScreen) {
  const auto panel = c.find("moveArea"), ball = c.find("btnBall");
  EXPECT_EQ(panel->position.y, -panel->size.y);
  c.tap("btnBall");
  c.seconds(1);
  EXPECT_EQ(panel->position.y, 0);
  EXPECT_EQ(ball->rotation, -179.9);
  c.tap("btnFormation");
  c.back();
  EXPECT_EQ(c.find("moveArea")->position.y, 0);
  c.open(Street);
  EXPECT_EQ(c.find("moveArea")->position.y, -panel->size.y) << "the menu must start closed on a new screen";
}

}  // namespace
}  // namespace club
