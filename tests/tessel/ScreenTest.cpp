#include <gmock/gmock.h>

#include "support/Player.h"
#include "tessel/Popups.h"
#include "tessel/control/ScreenTransitions.h"

namespace club {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

// A desk that asks the player for a number.
constexpr Scene<void(std::string owner)> Desk{"tests/DeskCtrl"};
constexpr Dialog<int(int most)> HowMany{"tests/HowManyCtrl"};

struct HowManyView : DialogView {
  Ui<BackButton> btnBack{this, "btnBack"};
  Ui<VmButton> btnTake{this, "btnTake"};
};
struct HowManyCtrl : CtrlOf<HowManyView> {
  void init() override {
    view->btnTake->onClick([this] { close(HowMany.read(args) + 1); });
  }
};
SCREEN(HowMany, HowManyCtrl, "Assets/Tests/HowMany.prefab");

struct DeskView : View {
  Ui<BackButton> btnLeave{this, "btnLeave"};
  Ui<VmButton> btnAsk{this, "btnAsk"};
  Ui<Text> title{this, "title"}, taken{this, "taken"};
};
struct DeskCtrl : CtrlOf<DeskView> {
  bool holdsBackKey = false;
  void init() override {
    view->btnAsk->onClick(
        [this] { run([this]() -> Task<> { view->taken->set(co_await ask(HowMany, 4)); }); });
  }
  void refresh() override { view->title->set(Desk.read(args)); }
  bool onBack() override { return holdsBackKey; }
};
SCREEN(Desk, DeskCtrl, "Assets/Tests/Desk.prefab");

// A screen with animations for entering and leaving.
constexpr Scene<void()> Lobby{"tests/LobbyCtrl"};
struct LobbyView : View {
  Ui<BackButton> btnLeave{this, "btnLeave"};
  Ui<ScreenTransitions> clips{this, "animator", "Enter", "Leave"};
  Ui<Text> title{this, "title"};
};
struct LobbyCtrl : CtrlOf<LobbyView> {
  void refresh() override { view->title->set("lobby"); }
};
SCREEN(Lobby, LobbyCtrl, "Assets/Tests/Lobby.prefab");

// A drawer, and a lid that replaces it while it is open
constexpr Dialog<void()> Drawer{"tests/DeskDrawerCtrl"}, Lid{"tests/LidCtrl"};
struct DrawerView : DialogView {
  Ui<Text> opened{this, "opened"};
};
struct DrawerCtrl : CtrlOf<DrawerView> {
  int times = 0;
  void refresh() override { view->opened->set(++times); }
};
SCREEN(Drawer, DrawerCtrl, "Assets/Tests/DeskDrawer.prefab");
struct LidView : DialogView {
  Ui<BackButton> btnLift{this, "btnLift"};
};
struct LidCtrl : CtrlOf<LidView> {
  LidCtrl() { dialogStatus.hidesDialogBelow = true; }
};
SCREEN(Lid, LidCtrl, "Assets/Tests/Lid.prefab");

constexpr Route<void()> SlowWay{"tests/SlowWay"};
Task<> takeTime() {
  co_await seconds(1);
  go(HowMany, 4);
}
ROUTE(SlowWay, takeTime);

struct ScreenTest : testing::Test {
  Player c;
  std::vector<std::string> ready;
  explicit ScreenTest(HostOptions options = {}) : c(std::move(options)) {
    events().addEvent(ScreenReady, [this](const std::string& path) { ready.push_back(path); });
    c.open(Desk, "first");
  }
};

TEST_F(ScreenTest, ADialogReturnsThePlayersAnswerToItsCaller) {
  c.tap("btnAsk");
  c.tap("btnTake");
  c.seconds(0.5);
  EXPECT_EQ(c.text("taken"), "5");
  c.tap("btnAsk");
  c.tap("btnBack");
  c.seconds(0.5);
  EXPECT_EQ(c.text("taken"), "0") << "it closed without an answer";
}

TEST_F(ScreenTest, ADialogClosesWhenTheTaskThatOpenedItStops) {
  TaskHandle asking = launch([]() -> Task<> { co_await ask(HowMany, 4); });
  c.seconds(0.5);
  ASSERT_TRUE(c.isVisible("btnTake"));
  asking.stop();
  c.seconds(0.5);
  EXPECT_FALSE(c.has("btnTake")) << "the dialog must close with the task";
}

TEST_F(ScreenTest, ATaskStopsWaitingForADialogWhenItsScreenCloses) {
  bool hasHeard = false;
  scenes().curSceneInfo()->view->run([&]() -> Task<> {
    co_await ask(HowMany, 4);
    hasHeard = true;
  });
  c.seconds(0.5);
  ASSERT_TRUE(c.isVisible("btnTake"));
  change(Lobby);
  c.seconds(1);
  EXPECT_FALSE(hasHeard);
}

// The player has moved on, and wouldn't know why another screen opens.
TEST_F(ScreenTest, AScreenThatOpensSlowlyIsCancelledIfThePlayerOpensAnother) {
  go(SlowWay);
  c.frames(3);
  c.open(Lobby);
  c.seconds(2);
  EXPECT_FALSE(c.has("btnTake"));
  go(SlowWay);
  c.seconds(2);
  EXPECT_TRUE(c.isVisible("btnTake"));
}

TEST_F(ScreenTest, NewScreensIgnoreTapsForAMoment) {
  const struct {
    const char* what;
    std::function<void()> comes;
  } cases[] = {
      {"a screen", [] { go(Lobby); }},
      {"a dialog", [] { go(HowMany, 4); }},
      {"back from the dialog", [] { scenes().goBackOneStep(); }},
      {"a dialog without a controller", [] { showAlertPop("title", "told"); }},
      {"back from the dialog without a controller", [] { scenes().goBackOneStep(); }},
  };
  for (const auto& [what, comes] : cases) {
    c.waitUntilIdle();
    comes();
    c.seconds(0.28);
    EXPECT_FALSE(clickGate().isOpen()) << what;
    c.seconds(0.2);
    EXPECT_TRUE(clickGate().isOpen()) << what;
  }
}

TEST_F(ScreenTest, ATapOutsideADialogClosesOnlyTheDialog) {
  c.waitUntilIdle();
  c.tapNow("btnAsk");
  c.tapNow("btnLeave");
  c.seconds(0.5);
  ASSERT_TRUE(c.isVisible("btnTake")) << "a double tap opens it";
  c.tapNow("btnLeave");
  c.seconds(0.5);
  EXPECT_FALSE(c.has("btnTake"));
  EXPECT_EQ(c.text("title"), "first") << "the screen below must not get the same touch";
}

TEST_F(ScreenTest, PlaysItsExitAnimationBeforeGoingBack) {
  for (const bool byKey : {false, true}) {
    c.open(Lobby);
    c.waitUntilIdle();
    if (byKey)
      c.back();
    else
      c.tapNow("btnLeave");
    EXPECT_EQ(c.text("title"), "lobby") << "the leaving animation must play first";
    c.seconds(0.6);
    EXPECT_EQ(c.text("title"), "first");
  }
  c.open(Lobby);
  c.open(Desk, "second");
  c.back();
  EXPECT_EQ(c.text("title"), "lobby");
  c.tap("btnLeave");
  c.seconds(0.6);
  EXPECT_EQ(c.text("title"), "first") << "the animation must also play after the screen was parked";
}

struct ScreenWithoutPictures : ScreenTest {
  ScreenWithoutPictures() : ScreenTest({.rendersGraphics = false}) {}
};

TEST_F(ScreenWithoutPictures, OnlyAnimationsThatBlockTouchesEndAtOnce) {
  c.open(Lobby);
  c.waitUntilIdle();
  c.tapNow("btnLeave");
  EXPECT_EQ(c.text("title"), "first");
  c.tap("btnAsk");
  c.tapNow("btnBack");
  EXPECT_FALSE(c.has("btnTake"));
  const Deferred<bool> goal = c.open<Animator>(Clips{{"Goal", 1}})->play("Goal");
  c.seconds(0.9);
  EXPECT_FALSE(goal.hasValue()) << "a terminal describes the goal in words";
}

TEST_F(ScreenTest, AHiddenDialogReappearsWhenTheDialogAboveItCloses) {
  go(Drawer);
  c.seconds(0.5);
  const auto drawer = c.find("opened");
  go(Lid);
  c.seconds(0.5);
  EXPECT_FALSE(drawer->isVisible());
  c.open(Desk, "second");
  c.back();
  EXPECT_FALSE(drawer->isVisible()) << "both came back with their screen";
  c.tap("btnLift");
  c.seconds(0.5);
  EXPECT_TRUE(drawer->isVisible());
  EXPECT_EQ(c.text("opened"), "3") << "the dialog must be redrawn";
}

TEST_F(ScreenTest, AScreenCanRefuseToCloseWhenThePlayerGoesBack) {
  c.open(Desk, "second");
  c.tap("btnLeave");
  EXPECT_EQ(c.text("title"), "first");
  c.open(Desk, "second");
  auto& desk = static_cast<DeskCtrl&>(*scenes().getTopCtrl());
  desk.holdsBackKey = true;
  EXPECT_TRUE(c.back());
  EXPECT_EQ(c.text("title"), "second");
  c.tap("btnLeave");
  EXPECT_EQ(c.text("title"), "second");
  desk.holdsBackKey = false;
  EXPECT_TRUE(c.back());
  EXPECT_EQ(c.text("title"), "first");
}

TEST_F(ScreenTest, ScreenReadyIsSentWheneverAScreenOrDialogComesToTheTop) {
  EXPECT_THAT(std::exchange(ready, {}), ElementsAre("tests/DeskCtrl"));
  c.tap("btnAsk");
  EXPECT_THAT(std::exchange(ready, {}), ElementsAre("tests/HowManyCtrl"));
  showAlertPop("", "news");
  showToast("more news");
  c.seconds(2);
  EXPECT_THAT(ready, IsEmpty());
  c.tap("button2");
  c.seconds(0.5);
  EXPECT_THAT(std::exchange(ready, {}), ElementsAre("tests/HowManyCtrl"));
  c.back();
  c.seconds(0.5);
  EXPECT_THAT(ready, ElementsAre("tests/DeskCtrl"));
}

TEST_F(ScreenTest, AnInputLockLastsUntilItsOwnerIsDestroyed) {
  ready.clear();
  const auto holder = c.open<View>();
  holder->lifetime = Lifetime::UntilDestroyAll;  // survives changes of the screen
  holder->run([&holder]() -> Task<> {
    const ClickLock entering{holder.get()};
    co_await seconds(1000);
  });
  c.open(Desk, "second");
  c.tap("btnAsk");
  EXPECT_TRUE(c.back());
  EXPECT_EQ(c.text("title"), "second");
  EXPECT_THAT(ready, IsEmpty());
  holder->destroy();
  c.frames(3);
  EXPECT_THAT(ready, ElementsAre("tests/DeskCtrl"));
  EXPECT_TRUE(c.back());
  EXPECT_EQ(c.text("title"), "first");
}

TEST_F(ScreenTest, LeavingAScreenReleasesItsInputLock) {
  const auto holder = c.open<View>();
  holder->run([&holder]() -> Task<> {
    const ClickLock moving{holder.get()};
    co_await seconds(1000);
  });
  c.open(Desk, "second");
  c.tap("btnLeave");
  EXPECT_EQ(c.text("title"), "first");
}

TEST_F(ScreenTest, AHiddenObjectCannotLockTheInput) {
  const auto holder = c.open<View>();
  holder->hide();
  const ClickLock moving{holder.get()};
  c.tap("btnAsk");
  EXPECT_TRUE(c.has("btnTake")) << c.tree();
}

}  // namespace
}  // namespace club
