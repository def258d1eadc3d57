// A screen requests its data before it opens, and the server refuses.
#include "support/Player.h"
#include "tessel/Request.h"
#include "tessel/control/PageHost.h"
#include "trial/GameServer.h"

namespace club {
namespace {

constexpr Endpoint today{"menu/today"};

struct MenuView : DialogView {
  Ui<Text> dish{this, "dish"};
};
struct MenuCtrl : CtrlOf<MenuView> {
  Value dish;
  Task<> requestData() override { dish = (co_await today()).val["dish"]; }
  void refresh() override { view->dish->set(dish); }
};

constexpr Scene<void()> Menu{"tests/MenuCtrl"};
SCREEN(Menu, MenuCtrl, "Assets/Tests/Menu.prefab");

constexpr Dialog<void()> MenuCard{"tests/MenuCardCtrl"};
struct MenuCardCtrl : MenuCtrl {};
SCREEN(MenuCard, MenuCardCtrl, "Assets/Tests/MenuCard.prefab");

constexpr Scene<void()> Blackboard{"tests/BlackboardCtrl"};  // needs no reply from the server
struct BlackboardCtrl : MenuCtrl {
  BlackboardCtrl() { opensIfRequestFails = true; }
};
SCREEN(Blackboard, BlackboardCtrl, "Assets/Tests/Blackboard.prefab");

constexpr Scene<void()> Cafe{"tests/CafeCtrl"};
struct CafeView : View {
  Ui<Text> sign{this, "sign"};
  Ui<Node> table{this, "table"};
};
struct CafeCtrl : CtrlOf<CafeView> {
  PageHost pages;
  void init() override { pages.slot = view->table; }
};
SCREEN(Cafe, CafeCtrl, "Assets/Tests/Cafe.prefab");

struct ScreensRefusedByTheServer : testing::Test {
  GameServer server;
  Player c{server.options()};

  ScreensRefusedByTheServer() {
    server.on(today.path, {.val = {{"dish", "soup"}}});
    c.open(Cafe);
  }
  void refuse() { server.once(today.path, {.val = "The cook is away.", .code = 9}); }
  void readWhy() {
    c.waitUntilIdle();
    EXPECT_EQ(c.text("content"), "The cook is away.") << c.tree();
    c.tap("button2");
  }
  static std::string here() { return scenes().curSceneInfo()->path; }
};

TEST_F(ScreensRefusedByTheServer, OpenOnlyIfTheyNeedNoDataFromTheServer) {
  refuse();
  c.open(Menu);
  readWhy();
  EXPECT_EQ(here(), Cafe.path);
  EXPECT_TRUE(c.isVisible("sign"));

  refuse();
  c.open(MenuCard);
  readWhy();
  EXPECT_FALSE(c.has("dish")) << c.tree();
  EXPECT_EQ(here(), Cafe.path);

  refuse();
  c.open(Blackboard);
  readWhy();
  EXPECT_EQ(here(), Blackboard.path) << "the screen must open without a reply";
}

TEST_F(ScreensRefusedByTheServer, ARefusedPageStaysHiddenButCanBeOpenedLater) {
  PageHost& pages = static_cast<CafeCtrl&>(*scenes().getTopCtrl()).pages;
  refuse();
  pages.show(Menu.path);
  readWhy();
  EXPECT_EQ(here(), Cafe.path) << "the screen must stay open";
  EXPECT_FALSE(c.has("dish")) << c.tree();
  pages.leave();
  pages.show(Menu.path);
  c.waitUntilIdle();
  EXPECT_EQ(c.text("dish"), "soup");
  EXPECT_TRUE(c.isVisible("dish"));
}

TEST_F(ScreensRefusedByTheServer, GoingBackToAScreenShowsItsOldDataIfTheServerRefusesNewData) {
  c.open(Menu);
  c.waitUntilIdle();
  c.open(Cafe);
  refuse();
  c.back();
  readWhy();
  EXPECT_EQ(here(), Menu.path);
  EXPECT_EQ(c.text("dish"), "soup");
}

}  // namespace
}  // namespace club
