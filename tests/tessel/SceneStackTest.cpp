#include <gmock/gmock.h>

#include <algorithm>

#include "support/Player.h"
#include "tessel/ClickGate.h"
#include "tessel/NewDay.h"
#include "tessel/Popups.h"

namespace club {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

std::vector<std::string> calls;
std::vector<std::string> called() { return std::exchange(calls, {}); }

constexpr Event<> Bell{"Bell"};

// Rooms and a drawer that log the calls of the scene stack. A room gets a number as its argument, and the
// number grows by one at every return.
struct RoomView : View {
  Ui<VmButton> btnNext{this, "btnNext"}, btnBack{this, "btnBack"}, btnDrawer{this, "btnDrawer"};
  Ui<Text> number{this, "number"}, given{this, "given"};
  void start() override { calls.push_back("start"); }
};
REGISTER_VIEW(RoomView, "tests/RoomView", "Assets/Tests/Room.prefab");

constexpr Route<void()> Away{"tests/AwayEntrance"};
Task<> goAway() { co_return; }
ROUTE(Away, goAway);

struct RoomCtrl : CtrlOf<RoomView> {
  double number = 0;
  virtual const char* name() const { return "room"; }

  void init() override {
    tell("Init");
    view->btnNext->onClick([] { scenes().push("tests/StudyCtrl", {5}); });
    view->btnBack->onClick([] { scenes().back(); });
    view->btnDrawer->onClick([] { scenes().pushDialog("tests/DrawerCtrl", {"socks"}); });
  }
  void refresh() override {
    number = savedStateOr(args[0]).num();
    view->number->set(number);
    view->given->set(args[0]);
  }
  Value stateToSave() override { return number + 1; }
  void onEnterScene() override {
    tell("enter " + Value(number).text());
    whileShown.on(Bell, [this] { tell("hears"); });
  }
  void onExitScene() override { tell("exit"); }
  void tell(const std::string& what) const { calls.push_back(std::string(name()) + ' ' + what); }
};
REGISTER_MODULE(RoomCtrl, "tests/RoomCtrl");

struct StudyCtrl : RoomCtrl {
  const char* name() const override { return "study"; }
};
REGISTER_MODULE(StudyCtrl, "tests/StudyCtrl");

struct HallCtrl : RoomCtrl {
  HallCtrl() { preventsGoingBack = true; }
  const char* name() const override { return "hall"; }
};
REGISTER_MODULE(HallCtrl, "tests/HallCtrl");

struct DrawerView : View {
  Ui<Text> content{this, "drawerContent"};
  Ui<VmButton> btnShut{this, "btnShut"};
};
REGISTER_VIEW(DrawerView, "tests/DrawerView", "Assets/Tests/Drawer.prefab");

struct DrawerCtrl : CtrlOf<DrawerView> {
  void refresh() override { view->content->set(args[0].text() + savedState.text()); }
  Value stateToSave() override { return " and shoes"; }
  void onExitScene() override { calls.push_back("drawer exit"); }
};
REGISTER_MODULE(DrawerCtrl, "tests/DrawerCtrl");

struct BoxCtrl : DrawerCtrl {
  BoxCtrl() { dialogStatus = {.closesOnOutsideTouch = false, .withShadow = false}; }
};
REGISTER_MODULE(BoxCtrl, "tests/BoxCtrl");

struct Scenes : testing::Test {
  Player c;
  Scenes() { calls.clear(); }
};

TEST_F(Scenes, TheOldScreensExitHandlerRunsBeforeTheNewScreenEnters) {
  c.open("tests.RoomCtrl", {1});
  EXPECT_THAT(called(), ElementsAre("start", "room Init", "room enter 1"));
  const auto room = scenes().getTopCtrl();
  c.tap("btnNext");
  EXPECT_THAT(called(), ElementsAre("room exit", "start", "study Init", "study enter 5"));
  EXPECT_EQ(c.text("number"), "5");
  EXPECT_EQ(scenes().getLastCtrlPath(), "tests/RoomCtrl");
  c.tap("btnBack");
  EXPECT_THAT(called(), ElementsAre("study exit", "room enter 2"));
  EXPECT_EQ(scenes().getTopCtrl(), room);
  EXPECT_EQ(room->getLoadType(), LoadType::Pop);
  EXPECT_EQ(c.text("given"), "1") << "the arguments must be restored, too";
  c.tap("btnBack");
  EXPECT_THAT(called(), IsEmpty()) << "there is nothing to go back to";
}

TEST_F(Scenes, OpeningAScreenTwiceCreatesTwoScreens) {
  c.open("tests/RoomCtrl", {1});
  const auto first = scenes().getTopCtrl();
  c.open("tests/StudyCtrl", {2});
  c.open("tests/RoomCtrl", {3});
  const auto second = scenes().getTopCtrl();
  EXPECT_NE(second, first) << "each opening must create a new screen";
  c.open("tests/StudyCtrl", {4});
  c.back();
  EXPECT_EQ(scenes().getTopCtrl(), second);
  EXPECT_EQ(c.text("given"), "3");
  c.back();
  c.back();
  EXPECT_EQ(scenes().getTopCtrl(), first);
}

TEST_F(Scenes, ReceiveEventsOnlyWhileTheyAreShown) {
  c.open("tests/RoomCtrl", {1});
  scenes().getTopCtrl()->redraw();
  c.open("tests/StudyCtrl", {2});
  const auto study = scenes().getTopCtrl();
  called();
  send(Bell);
  EXPECT_THAT(called(), ElementsAre("study hears"));
  c.back();
  called();
  send(Bell);
  EXPECT_THAT(called(), ElementsAre("room hears"));
}

TEST_F(Scenes, AreRebuiltWithTheirArgumentsAndStateIfNoLongerInMemory) {
  c.open("tests/RoomCtrl", {1});
  const auto room = scenes().getTopCtrl();
  c.tap("btnNext");
  scenes().clearSceneCache();
  called();
  c.tap("btnBack");
  EXPECT_THAT(called(), ElementsAre("study exit", "start", "room Init", "room enter 2"));
  EXPECT_NE(scenes().getTopCtrl(), room);
  EXPECT_EQ(c.text("given"), "1");
}

TEST_F(Scenes, GoingBackCanGiveTheEarlierScreenNewArguments) {
  c.open("tests/RoomCtrl", {1});
  c.open("tests/StudyCtrl", {2});
  scenes().back({9}, {.when = When::Now});
  EXPECT_EQ(c.text("number"), "9");
}

TEST_F(Scenes, GoingBackAfterASceneChangeRebuildsEarlierScreens) {
  c.open("tests/RoomCtrl", {1});
  c.open("tests/StudyCtrl", {2});
  called();
  scenes().change("tests/RoomCtrl", {3});
  c.frames(3);
  EXPECT_THAT(called(), ElementsAre("study exit", "start", "room Init", "room enter 3"));
  c.back();
  c.back();
  EXPECT_THAT(called(),
              ElementsAre("start", "study Init", "study enter 3", "start", "room Init", "room enter 2"));
}

TEST_F(Scenes, ThePlayerCannotGoBackFromARootScreen) {
  c.open("tests/RoomCtrl", {1});
  c.open("tests/HallCtrl", {1});
  EXPECT_FALSE(c.back());
  EXPECT_EQ(c.text("number"), "1");
}

TEST_F(Scenes, TheBackKeyClosesARestoredDialogBeforeItsScreen) {
  c.open("tests/RoomCtrl", {1});
  c.tap("btnDrawer");
  EXPECT_EQ(c.text("drawerContent"), "socks");
  c.open("tests/StudyCtrl", {2});
  EXPECT_EQ(dialogs().getCurrentDialogOrder(), 0);
  c.back();
  EXPECT_EQ(c.text("drawerContent"), "socks and shoes") << "opened again with its screen";
  EXPECT_EQ(dialogs().getCurrentDialogOrder(), 100);
  called();
  c.back();
  EXPECT_THAT(called(), ElementsAre("drawer exit"));
  EXPECT_THROW(c.find("drawerContent"), std::runtime_error);
  EXPECT_EQ(c.text("number"), "2");
}

TEST_F(Scenes, DoubleTappingBackDoesNotCloseADialogOnTheEarlierScreen) {
  c.open("tests/RoomCtrl", {1});
  c.tap("btnDrawer");
  c.open("tests/StudyCtrl", {2});
  c.seconds(1);
  c.tapNow("btnBack");
  c.tapNow("btnBack");  // outside the drawer
  c.seconds(1);
  EXPECT_TRUE(c.isVisible("drawerContent"));
}

TEST_F(Scenes, PressingBackTwiceQuicklyClosesADialogButNotItsScreen) {
  c.open("tests/RoomCtrl", {1});
  c.open("tests/StudyCtrl", {2});
  c.tap("btnDrawer");
  EXPECT_TRUE(c.back());
  EXPECT_TRUE(c.back());
  EXPECT_EQ(c.text("number"), "2");
  c.seconds(0.3);
  EXPECT_TRUE(c.back());
  EXPECT_EQ(c.text("number"), "2") << "must be the room's number";
  EXPECT_EQ(scenes().curSceneInfo()->path, "tests/RoomCtrl");
}

// Otherwise the screen below would load its data before the purchase is sent.
TEST_F(Scenes, TheBackKeyIsIgnoredWhileADialogCloses) {
  c.open("tests/RoomCtrl", {1});
  c.open("tests/StudyCtrl", {2});
  c.tap("btnDrawer");
  scenes().curSceneInfo()->dialogs.front().frame->closeDialog();
  EXPECT_TRUE(c.back());
  EXPECT_EQ(scenes().curSceneInfo()->path, "tests/StudyCtrl");
}

TEST_F(Scenes, TheSameControllerCanOpenAsAScreenAndAsADialog) {
  c.open("tests/RoomCtrl", {1});
  c.open("tests/DrawerCtrl", {"a screen"});
  c.open("tests/StudyCtrl", {2});
  scenes().pushDialog("tests/DrawerCtrl", {"a dialog"});
  c.frames(3);
  EXPECT_EQ(c.text("drawerContent"), "a dialog");
  c.back();
  c.seconds(1);
  c.back();
  EXPECT_EQ(c.text("drawerContent"), "a screen and shoes");
}

// Opens a drawer, a box inside it, and another drawer above both. The screen stays blurred while a dialog
// with a shadow is open.
TEST_F(Scenes, RestoreTheirDialogsInOrderWhenThePlayerReturns) {
  const auto open = [] {
    std::vector<std::string> dialogs;
    for (const DialogInfo& dialog : scenes().curSceneInfo()->dialogs)
      dialogs.push_back(Value(dialog.frame->order()).text() + ' ' + dialog.frame->canvas->camera);
    return dialogs;
  };
  for (const bool parked : {true, false}) {
    c.open("tests/RoomCtrl", {1});
    for (const char* path : {"tests/DrawerCtrl", "tests/BoxCtrl"}) scenes().pushDialog(path, {path});
    c.frames(3);
    EXPECT_THAT(open(), ElementsAre("100 DialogCamera", "200 DialogCamera"));
    c.open("tests/StudyCtrl", {2});
    EXPECT_FALSE(dialogs().isScreenBlurred());
    if (!parked) scenes().clearSceneCache();
    c.back();
    EXPECT_THAT(open(), ElementsAre("100 DialogCamera", "200 DialogCamera"));
    EXPECT_TRUE(dialogs().isScreenBlurred());
    EXPECT_EQ(c.text("drawerContent"), "tests/BoxCtrl and shoes");
    c.back();
    EXPECT_TRUE(dialogs().isScreenBlurred());
    c.back();
    EXPECT_FALSE(dialogs().isScreenBlurred());
  }
}

TEST_F(Scenes, RestoreTheirMessageBoxesWhenThePlayerReturns) {
  c.open("tests/RoomCtrl", {1});
  showBox({.content = "news"});
  c.open("tests/StudyCtrl", {2});
  c.back();
  EXPECT_EQ(c.text("content"), "news");
  c.back();
  EXPECT_EQ(c.text("number"), "2") << "the back key closed the box, and not its screen";
  EXPECT_THROW(c.find("content"), std::runtime_error);
}

// Boxes are above all dialogs that open later.
TEST_F(Scenes, TheBackKeyClosesTheTopmostDialogEvenIfAnotherIsNewer) {
  c.open("tests/RoomCtrl", {1});
  const Box news = showBox({.content = "news"});
  scenes().pushDialog("tests/DrawerCtrl", {"socks"});
  c.frames(3);
  EXPECT_EQ(dialogs().topDialog(), news);
  c.back();
  EXPECT_FALSE(isAlive(news));
  EXPECT_EQ(c.text("drawerContent"), "socks");

  dialogs().showDialog("Assets/Tests/Drawer.prefab");
  scenes().pushDialog("tests/BoxCtrl", {"shoes"});
  c.frames(3);
  const auto newest = scenes().getTopCtrl();
  c.back();
  EXPECT_NE(scenes().getTopCtrl(), newest) << "the dialog below must be closed";
}

TEST_F(Scenes, ADeviceWithLittleMemoryRebuildsScreensWhenThePlayerReturns) {
  Player weak({.nativeEventAnswers = {{"GetMemTotal", 1}}});
  weak.open("tests/RoomCtrl", {1});
  weak.open("tests/StudyCtrl", {2});
  called();
  weak.back();
  EXPECT_THAT(called(), ElementsAre("start", "room Init", "room enter 2"));
  EXPECT_EQ(stage().root().children().size(), 1) << weak.tree();
}

TEST_F(Scenes, OnlyTheMostRecentScreensStayInMemory) {
  for (int i = 0; i < 9; ++i) c.open(i % 2 ? "tests/RoomCtrl" : "tests/StudyCtrl", {i});
  c.frames();
  EXPECT_EQ(stage().root().children().size(), 6) << "one on display, five parked";
}

TEST_F(Scenes, OpeningAnUnknownPathKeepsTheCurrentScreen) {
  c.open("tests/RoomCtrl", {1});
  for (const char* path : {"tests/NowhereCtrl", Away.path}) {
    c.open(path);
    EXPECT_THAT(c.errors(), testing::HasSubstr(path));
    EXPECT_EQ(c.text("number"), "1");
  }
}

TEST_F(Scenes, GoingBackStillWorksAfterAScreenFailsToOpen) {
  c.open("tests/RoomCtrl", {1});
  c.open("config");
  EXPECT_THAT(c.errors(), testing::HasSubstr("config is no screen"));
  c.back();
  EXPECT_EQ(c.text("given"), "1");
}

TEST_F(Scenes, TapsWorkAgainAfterLoadingIsInterrupted) {
  c.open("tests/RoomCtrl", {1});
  scenes().push("tests/StudyCtrl", {7}, When::OverSeveralFrames);
  scenes().parkCurrentScreen();
  c.frames(4);
  struct Panel : View {
    Ui<VmButton> button{this, "button"};
  };
  const auto panel = c.open<Panel>();
  bool clicked = false;
  panel->button->onClick([&] { clicked = true; });
  c.tap("button");
  EXPECT_TRUE(clicked) << c.tree();
}

TEST_F(Scenes, TheOldScreenStaysVisibleWhileTheNextLoads) {
  c.open("tests/RoomCtrl", {1});
  const auto room = c.find("number");
  double opened = 0;
  launch([&]() -> Task<> {
    const auto study = co_await scenes().push("tests/StudyCtrl", {7}, When::OverSeveralFrames);
    opened = study != nullptr;
  });
  c.frames(1);
  EXPECT_TRUE(room->isVisible() && !opened);
  c.tapNow("btnNext");
  EXPECT_FALSE(room->isVisible()) << "taps must be ignored while a screen is loading";
  EXPECT_TRUE(opened);
  EXPECT_EQ(c.text("number"), "7") << c.tree();
}

// A shop that waits for the server when it opens, and closes itself before it continues.
Deferred<int> server;
struct ShopCtrl : CtrlOf<DrawerView> {
  int price = 0;
  std::shared_ptr<int> alive = std::make_shared<int>(0);
  Task<> requestData() override { price = co_await server; }
  void onLoadComplete() override { calls.push_back("shop stands"); }
  void init() override {
    view->btnShut->onClick([this] {
      scenes().back({}, {.closesDialogInstead = false, .callsOnExitScene = false, .when = When::Now});
      resources().destroyAll();
      calls.push_back("sold at " + Value(price).text());
      run(sellMore());
    });
  }
  Task<> sellMore() {
    co_await seconds(1);
    calls.push_back("again at " + Value(price).text());
  }
};
REGISTER_MODULE(ShopCtrl, "tests/ShopCtrl");

TEST_F(Scenes, ATapHandlerCanFinishAfterClosingItsScreen) {
  server = {};
  c.open("tests/RoomCtrl", {1});
  c.open("tests/ShopCtrl");
  const std::weak_ptr<int> alive = static_cast<ShopCtrl&>(*scenes().getTopCtrl()).alive;
  server.give(12);
  c.frames(3);
  called();
  c.tap("btnShut");
  EXPECT_EQ(calls.back(), "sold at 12");
  c.seconds(2);
  EXPECT_EQ(calls.back(), "again at 12");
  EXPECT_TRUE(alive.expired());
}

TEST_F(Scenes, OnLoadCompleteIsCalledWithoutWaitingForTheServer) {
  server = {};
  c.open("tests/ShopCtrl");
  EXPECT_EQ(std::ranges::count(called(), "shop stands"), 1);
  c.open("tests/RoomCtrl", {1});
  called();
  c.back();
  EXPECT_EQ(std::ranges::count(called(), "shop stands"), 1);
}

TEST_F(Scenes, RequestFreshDataWhenThePlayerComesBack) {
  server = {};
  c.open("tests/ShopCtrl");
  server.give(12);
  c.frames(3);
  c.open("tests/RoomCtrl", {1});
  server = {};
  c.back();
  server.give(15);
  c.frames(3);
  EXPECT_EQ(static_cast<ShopCtrl&>(*scenes().getTopCtrl()).price, 15);
}

TEST_F(Scenes, ANewDayReloadsScreensButNotDialogs) {
  for (const bool isDialog : {false, true}) {
    server = {};
    server.give(12);
    if (isDialog)
      scenes().pushDialog("tests/ShopCtrl");
    else
      c.open("tests/ShopCtrl");
    c.frames(3);
    server = {};
    server.give(15);
    sendSafely(NewDay);
    c.frames(3);
    EXPECT_EQ(static_cast<ShopCtrl&>(*scenes().getTopCtrl()).price, isDialog ? 12 : 15);
    EXPECT_FALSE(clickGate().isOpen()) << "touches must be ignored for a moment after new data";
    c.seconds(1);
  }
}

// A page that waits for the server.
struct LeafCtrl : CtrlOf<DrawerView> {
  std::string page;
  Task<> requestData() override { co_await server; }
  void refresh() override {
    page = savedStateOr(args[0]).text();
    view->content->set(page);
  }
  Value stateToSave() override { return page; }
};
REGISTER_MODULE(LeafCtrl, "tests/LeafCtrl");

TEST_F(Scenes, AScreenLeftWhileLoadingReopensWithItsOwnArguments) {
  server = {};
  server.give(1);
  c.open("tests/LeafCtrl", {"cards"});
  c.open("tests/RoomCtrl", {1});
  server = {};
  c.open("tests/LeafCtrl", {"news"});
  c.open("tests/StudyCtrl", {1});
  server.give(1);
  c.back();
  c.frames(3);
  EXPECT_EQ(c.text("drawerContent"), "news");
}

TEST_F(Scenes, ALateReplyDoesNotReopenAClosedScreen) {
  server = {};
  c.open("tests/RoomCtrl", {1});
  c.open("tests/ShopCtrl");
  c.back();
  called();
  server.give(1);
  c.frames(3);
  EXPECT_THAT(called(), IsEmpty());
  EXPECT_EQ(c.text("number"), "2");
}

// The screen's tasks may continue after it has left.
TEST_F(Scenes, AreNotRedrawnAfterThePlayerHasLeftThem) {
  c.open("tests/RoomCtrl", {1});
  const auto room = scenes().getTopCtrl();
  c.open("tests/StudyCtrl", {2});
  called();
  room->redraw();
  room->reloadData();
  c.frames(3);
  send(Bell);
  EXPECT_THAT(called(), ElementsAre("study hears"));
}

struct PassageCtrl : RoomCtrl {
  const char* name() const override { return "passage"; }
  void refresh() override {
    RoomCtrl::refresh();
    if (getLoadType() == LoadType::Pop) scenes().push("tests/StudyCtrl", {3});
  }
};
REGISTER_MODULE(PassageCtrl, "tests/PassageCtrl");

TEST_F(Scenes, AScreenCanRedirectAReturningPlayerToAnotherScreen) {
  c.open("tests/PassageCtrl", {1});
  c.open("tests/RoomCtrl", {2});
  scenes().back();
  c.frames(3);
  called();
  send(Bell);
  EXPECT_THAT(called(), ElementsAre("study hears"));
}

struct StadiumScene : LifecycleView {
  Ui<Text> seats{this, "seats"};
};
REGISTER_VIEW(StadiumScene, "tests/StadiumScene", "Assets/Tests/Stadium.tessel");
struct StadiumCtrl : CtrlOf<StadiumScene> {
  void refresh() override { view->seats->set(args[0]); }
};
REGISTER_MODULE(StadiumCtrl, "tests/StadiumCtrl");

TEST_F(Scenes, AScreenCanBeLoadedFromASceneFileInsteadOfAPrefab) {
  c.open("tests/StadiumCtrl", {40000});
  EXPECT_EQ(c.text("seats"), "40000");
  c.open("tests/RoomCtrl", {1});
  c.back();
  EXPECT_EQ(c.text("seats"), "40000") << c.tree();
}

}  // namespace
}  // namespace club
