#include <gmock/gmock.h>

#include "support/Player.h"
#include "tessel/control/ButtonGroup.h"
#include "tessel/control/PageHost.h"

namespace club {
namespace {

using testing::ElementsAre;

std::vector<std::string> calls;
std::vector<std::string> called() { return std::exchange(calls, {}); }

struct PageView : View {
  Ui<Text> topic{this, "topic"};
};
REGISTER_VIEW(PageView, "tests/PageView", "Assets/Tests/Page.prefab");

struct PageCtrl : CtrlOf<PageView> {
  void init() override { calls.push_back("Init"); }
  void refresh() override { view->topic->set(args[0].text() + savedState.text()); }
  Value stateToSave() override { return ", page 2"; }
  void onEnterScene() override { calls.push_back("enter " + view->topic->text()); }
  void onExitScene() override { calls.push_back("exit " + view->topic->text()); }
};
struct NewsCtrl : PageCtrl {};
REGISTER_MODULE(PageCtrl, "tests/PageCtrl");
REGISTER_MODULE(NewsCtrl, "tests/NewsCtrl");

struct BookView : View {
  Ui<ButtonGroup> tabs{this, "tabs", ButtonGroup::Names{"cards", "news", "locked"}};
  Ui<Node> slot{this, "slot"};
};
REGISTER_VIEW(BookView, "tests/BookView", "Assets/Tests/Book.prefab");

struct BookCtrl : CtrlOf<BookView> {
  PageHost pages;
  void init() override {
    pages.slot = view->slot;
    view->tabs->bindMenuItem("cards", [this] { pages.show("tests/PageCtrl", {"cards"}); });
    view->tabs->bindMenuItem("news", [this] { pages.show("tests/NewsCtrl", {"news"}); });
    view->tabs->bindMenuItem("locked", [] { return true; });
  }
  void refresh() override {
    if (pages.current()) pages.show("tests/PageCtrl", {"cards"}, pages.currentPageState());
  }
  void onExitScene() override { pages.leave(); }
};
REGISTER_MODULE(BookCtrl, "tests/BookCtrl");

TEST(Tabs, TappingATabOpensItsPageUnlessTheTabIsLocked) {
  Player c;
  c.open("tests/BookCtrl");
  auto& tabs = static_cast<ButtonGroup&>(*c.find("tabs"));
  EXPECT_TRUE(tabs.currentMenuTag().isAbsent());
  c.tap("cards");
  EXPECT_THAT(called(), ElementsAre("Init", "enter cards"));
  c.tap("cards");
  EXPECT_THAT(called(), ElementsAre()) << "the selected tab must ignore taps";
  c.tap("news");
  EXPECT_THAT(called(), ElementsAre("exit cards", "Init", "enter news"));
  c.tap("cards");
  EXPECT_THAT(called(), ElementsAre("exit news", "enter cards"));
  const auto pressed = make<Node>();
  tabs.button("locked")->setLook({.down = {pressed}});
  c.tap("locked");
  EXPECT_EQ(tabs.currentMenuTag(), "cards");
  EXPECT_FALSE(pressed->isShown()) << "a refused tab must not look selected";
  tabs.unbindMenuItem("locked");
  tabs.bindMenuItem("locked", [] {});
  c.tap("locked");
  EXPECT_EQ(tabs.currentMenuTag(), "locked");
  c.open("tests/BookCtrl");
  EXPECT_THAT(called(), ElementsAre("exit cards")) << "the second book is closed";
  c.back();
  EXPECT_THAT(called(), ElementsAre("enter cards, page 2")) << "pages must return with their screen";
}

TEST(Tabs, SelectingATabChangesItsTextColoursUntilAnotherTabIsSelected) {
  Player c;
  c.open("tests/BookCtrl");
  auto& tabs = static_cast<ButtonGroup&>(*c.find("tabs"));
  const auto label = make<Text>();
  label->shadow = Color{0, 0, 0, 1};
  tabs.button("cards")->setLook({.txt = {label}});
  c.tap("cards");
  EXPECT_EQ(label->color, (Color{0, 0, 0, 1}));
  c.tap("news");
  EXPECT_EQ(label->color, Color{});
  tabs.selectMenuItem("cards");
  EXPECT_EQ(label->color, (Color{0, 0, 0, 1})) << "a tab must look the same if it was selected without a tap";
}

// The back key ends the screen without calling `onExitScene`.
TEST(Tabs, ClosingAScreenWithTheBackKeyAlsoClosesItsCurrentPage) {
  Player c;
  c.open("tests/BookCtrl");
  c.open("tests/BookCtrl");
  c.tap("cards");
  called();
  EXPECT_TRUE(c.back());
  EXPECT_THAT(called(), ElementsAre("exit cards"));
}

TEST(Tabs, TabsThatUseTheSameControllerHaveSeparatePages) {
  Client c;
  PageHost pages;
  pages.slot = c.open<Node>();
  const auto daily = pages.showAs("daily", "tests/PageCtrl", {"daily"});
  EXPECT_NE(pages.showAs("weekly", "tests/PageCtrl", {"weekly"}), daily);
  EXPECT_EQ(pages.showAs("daily", "tests/PageCtrl", {"daily"}), daily);
  called();
}

// Otherwise a tab would be selected without having a page, and couldn't be tapped again.
TEST(Tabs, AreSelectedOnlyAfterTheirPageHasLoaded) {
  Client c;
  const auto tabs = c.open<ButtonGroup>(ButtonGroup::Names{"home", "ranks"});
  tabs->selectMenuItem("home");
  Deferred<bool> told;
  tabs->bindLoadTask("ranks", [&]() -> Task<bool> { co_return co_await told; });
  for (const bool success : {false, true}) {
    told = {};
    c.frames(3);
    c.tap("ranks");
    EXPECT_EQ(tabs->currentMenuTag(), "home") << "not yet";
    told.give(success);
    c.frames(3);
    EXPECT_EQ(tabs->currentMenuTag(), success ? "ranks" : "home");
  }
}

TEST(Tabs, CanBeRebuiltFromAListOfNames) {
  Client c;
  const auto tabs = c.open<ButtonGroup>();
  std::vector<std::string> chosen;
  struct Tab : VmButton {
    Ui<Text> label{this, "label"};
  };
  const auto build = [&](const std::vector<std::string>& names) {
    tabs->createMenuItems<Tab>(
        names, [](Tab& tab, const std::string& name) { tab.objectName = name, tab.label->set(name); },
        [&](const std::string& name) { chosen.push_back(name); });
    c.seconds(0.5);
  };
  build({"one", "two"});
  c.tap("two");
  build({"three"});
  EXPECT_EQ(tabs->children().size(), 1);
  c.tap("three");
  EXPECT_THAT(chosen, ElementsAre("two", "three"));
  EXPECT_EQ(tabs->currentMenuTag(), 0);
}

}  // namespace
}  // namespace club
