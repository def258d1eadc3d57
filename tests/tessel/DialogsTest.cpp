#include <gmock/gmock.h>

#include "support/Player.h"
#include "tessel/Popups.h"

namespace club {
namespace {

using enum DialogMode;
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;

struct NoteView : DialogView {
  Ui<Text> note{this, "note"};
};
REGISTER_VIEW(NoteView, "tests/NoteView", "Assets/Tests/Note.prefab");

auto note(DialogMode mode, bool withShadow, bool closesOnOutsideTouch = false) {
  return dialogs().showDialog(
      "Assets/Tests/Note.prefab",
      {.mode = mode, .closesOnOutsideTouch = closesOnOutsideTouch, .withShadow = withShadow});
}

TEST(Dialogs, NewDialogsOpenAboveEarlierOnes) {
  Client c;
  const auto first = note(Overlay, false), second = note(Camera, false), third = note(Overlay, false);
  EXPECT_THAT((std::vector{first->order(), second->order(), third->order()}), ElementsAre(100, 200, 300));
  second->closeDialog();
  c.frames();
  EXPECT_EQ(dialogs().getCurrentDialogOrder(), 300);
  third->closeDialog();
  c.frames();
  EXPECT_EQ(dialogs().getCurrentDialogOrder(), 100);
  showBox({.content = "above all"}, {.mode = Overlay, .overlaySortingOrder = 10000});
  EXPECT_EQ(dialogs().getCurrentDialogOrder(), 100);
}

TEST(Dialogs, TheNewestDialogWithAShadowBlursEverythingBelowIt) {
  Client c;
  const auto cameras = [](const auto&... frames) { return std::vector{frames->canvas->camera...}; };
  const auto lower = note(Camera, true), plain = note(Camera, false), upper = note(Camera, true);
  EXPECT_THAT(cameras(lower, plain, upper), ElementsAre("UICamera", "UICamera", "DialogCamera"));
  upper->closeDialog();
  EXPECT_THAT(cameras(lower, plain), ElementsAre("DialogCamera", "DialogCamera"));
  EXPECT_TRUE(dialogs().isScreenBlurred());
  lower->closeDialog();
  EXPECT_THAT(cameras(plain), ElementsAre("UICamera"));
  EXPECT_FALSE(dialogs().isScreenBlurred());
}

TEST(Dialogs, DimTheScreenInsteadOfBlurringItOnSlowDevices) {
  Client c({.platform = "Android"});
  const auto frame = note(Camera, true);
  EXPECT_TRUE(frame->ImgShadow->isShown() && !dialogs().isScreenBlurred());
}

struct Below : View {
  Ui<VmButton> btnBelow{this, "btnBelow"};
  int clicks = 0;
  void start() override {
    btnBelow->onClick([this] { ++clicks; });
  }
};

TEST(Dialogs, BlockTapsOnTheScreenBelowButToastsDoNot) {
  Client c;
  const auto below = c.open<Below>();
  const auto frame = note(Overlay, false, true);
  c.tap("note");
  c.seconds(1);
  EXPECT_FALSE(frame->isDestroyed()) << "a touch inside must not close the dialog";
  club::tap(*c.find("btnBelow"));
  c.seconds(1);
  EXPECT_TRUE(frame->isDestroyed() && below->clicks == 0);
  showToast("saved");
  c.tap("btnBelow");
  EXPECT_EQ(below->clicks, 1) << "toasts let touches through";
}

TEST(Dialogs, CallTheirCloseCallbackOnceEvenIfClosedTwice) {
  Client c;
  const auto view = std::static_pointer_cast<NoteView>(note(Overlay, false)->content);
  int after = 0;
  view->close([&] { ++after; });
  view->close([&] { ++after; });
  c.seconds(0.1);
  EXPECT_TRUE(scenes().goBackInDialog());
  EXPECT_EQ(after, 0);
  c.seconds(0.2);
  EXPECT_EQ(after, 1);
  EXPECT_FALSE(isAlive(view) || scenes().goBackInDialog());
}

// ---- Boxes ----

TEST(DebugDialog, ShowsAllFieldsUntilThePlayerClosesIt) {
  Client c;
  dialogs().showDebugInfo({{"goals", {{"home", 3}}}});
  EXPECT_THAT(c.text("text"), AllOf(HasSubstr("goals"), HasSubstr("home"), HasSubstr("3")));
  c.seconds(1);
  club::tap(*dialogs().topDialog());
  c.seconds(1);
  c.tap("close");
  EXPECT_FALSE(dialogs().topDialog());
}

TEST(Popups, CloseBeforeRunningTheTappedButtonsAction) {
  Client c;
  std::string chosen;
  const auto ask = [&] {
    showConfirmPop("Sell", "Really?", [&] { chosen += "yes "; }, [&] { chosen += "no "; });
    c.frames(3);
    c.tap("button2");  // the second half of a double tap, which comes before the player can read the box
    c.seconds(0.3);
  };
  ask();
  EXPECT_EQ(c.text("content"), "Really?");
  EXPECT_EQ(c.text("button2Text"), "confirm");
  EXPECT_FALSE(c.isVisible("close"));
  c.tap("button2");
  EXPECT_EQ(chosen, "");
  c.seconds(0.3);
  ask();
  c.tap("button1");
  c.seconds(0.3);
  ask();
  scenes().goBackOneStep();
  c.seconds(0.3);
  EXPECT_EQ(chosen, "yes no ") << "the back key must not press a button";
}

TEST(Popups, TheBackKeyPressesTheButtonIfThereIsOnlyOne) {
  Client c;
  int retries = 0;
  showBox({.button1Text = "retry", .onButton1Clicked = [&] { ++retries; }});
  scenes().goBackOneStep();
  EXPECT_EQ(retries, 1);
  c.seconds(1);
  EXPECT_FALSE(scenes().goBackOneStep());
}

TEST(Popups, CloseAutomaticallyAfterTheGivenTime) {
  Client c;
  showBox({.content = "soon gone", .autoCloseTime = 2});
  c.seconds(1.9);
  EXPECT_EQ(c.text("content"), "soon gone");
  c.seconds(0.5);
  EXPECT_EQ(dialogs().getCurrentDialogOrder(), 0) << c.tree();
}

TEST(Popups, ClosingAQuestionWithoutAnAnswerCountsAsNo) {
  Client c;
  std::string answers;
  const auto ask = [&] {
    launch([&]() -> Task<> { answers += co_await askToConfirm("Sell", "Really?") ? "yes " : "no "; });
    c.seconds(0.4);
  };
  ask();
  c.tap("button2");
  c.seconds(0.3);
  ask();
  c.tap("button1");
  c.seconds(0.3);
  ask();
  resources().destroyAll();
  c.frames(2);
  EXPECT_EQ(answers, "yes no no ");
}

TEST(Popups, CloseWhenTheTaskThatOpenedThemStops) {
  Client c;
  TaskHandle asking = launch([]() -> Task<> { co_await askToConfirm("Sell", "Really?"); });
  c.frames(3);
  ASSERT_TRUE(dialogs().topDialog());
  asking.stop();
  EXPECT_FALSE(dialogs().topDialog()) << "the dialog must close with the task";
}

TEST(Popups, TheKoreanEditionAsksForASecondConfirmationBeforeAnExpense) {
  for (const bool twice : {false, true}) {
    Client c(HostOptions{.flags = twice ? std::vector<std::string>{"lang_kr"} : std::vector<std::string>{}});
    bool done = false;
    launch([&]() -> Task<> { done = co_await confirmExpenseAgainIfRequired("", ""); });
    c.frames();
    EXPECT_NE(done, twice);
  }
}

TEST(Toast, DisappearsByItself) {
  Player c;
  int left = 0;
  events().addEvent(ToastDestroy, [&] { ++left; });
  showToast("one");
  c.seconds(1.5);
  EXPECT_EQ(c.toast(), "one");
  c.seconds(0.2);
  EXPECT_EQ(c.toast(), "");
  EXPECT_EQ(left, 1);
}

TEST(Toast, IsReplacedByTheNextOne) {
  Player c;
  showToast("one");
  c.seconds(0.5);
  showToast("two");
  c.seconds(0.4);
  EXPECT_EQ(stage().root().children().size(), 1) << c.tree();
  c.seconds(0.8);
  EXPECT_EQ(c.toast(), "two");
}

}  // namespace
}  // namespace club
