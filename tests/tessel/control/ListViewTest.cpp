#include <gmock/gmock.h>

#include "support/Client.h"
#include "tessel/View.h"
#include "tessel/control/ListView.h"

namespace club {
namespace {

using testing::ElementsAre;

int rowsMade = 0;
struct NameRow : View {
  Ui<Text> label{this, "label"};
  Ui<VmButton> btnPick{this, "btnPick"};
  NameRow() { ++rowsMade; }
};

// Eight rows are visible, each 100 high.
struct Names : View {
  Ui<ListView<NameRow>> names{this, "names"};
  std::vector<size_t> picked;
  void start() override {
    names->fill = [this](NameRow& row, const Value& name, size_t index) {
      row.label->set(name);
      row.btnPick->onClick([this, index] { picked.push_back(index); });
    };
  }
};

struct List : testing::Test {
  Client c;
  std::shared_ptr<Names> view = c.open<Names>();
  ListView<NameRow>& names = *view->names;
  List() {
    c.frames(3);
    rowsMade = 0;
  }
  static Value numbers(int count) {
    const Value list = Value::list();
    for (int i = 0; i < count; ++i) list.push(i);
    return list;
  }
  std::vector<std::string> inView() {
    std::vector<std::string> texts;
    for (size_t i = names.getStartVisibleItemIndex(); i <= names.getEndVisibleItemIndex(); ++i)
      texts.push_back(names.getItem(i)->label->text());
    return texts;
  }
};

TEST_F(List, AppendingItemsLeavesVisibleRowsUnchanged) {
  names.refresh(numbers(10));
  EXPECT_FALSE(names.isLastItemVisible());
  names.scrollToPosImmediate(0);
  EXPECT_TRUE(names.isLastItemVisible());
  names.getItem(5)->label->set("untouched");
  names.addItems({10, 11});
  EXPECT_FALSE(names.isLastItemVisible());
  EXPECT_EQ(c.text("names/5/label"), "untouched");
  names.scrollToPosImmediate(0);
  EXPECT_EQ(c.text("names/11/label"), "11");
}

TEST_F(List, CreatesRowsOnlyForVisibleItems) {
  names.refresh(numbers(10000));
  EXPECT_EQ(rowsMade, 8);
  names.scrollToCellImmediate(5000);
  EXPECT_EQ(c.text("names/5003/label"), "5003");
  c.tap("names/5003/btnPick");
  EXPECT_THAT(view->picked, ElementsAre(5003));
  c.drag("names/5003/btnPick", {0, 150});
  EXPECT_THAT(inView(), ElementsAre("5001", "5002", "5003", "5004", "5005", "5006", "5007", "5008", "5009"));
  EXPECT_THAT(view->picked, ElementsAre(5003)) << "a drag is no click";
  names.scrollToCell(9999);
  c.seconds(1);
  EXPECT_EQ(inView().back(), "9999");
  EXPECT_LE(rowsMade, 10);
}

TEST_F(List, RefreshingCanRestoreAnEarlierScrollPosition) {
  names.refresh(numbers(100));
  EXPECT_EQ(names.getScrollNormalizedPos(), 1);
  names.scrollToCellImmediate(40);
  const double place = names.getScrollNormalizedPos();
  names.refresh(numbers(3));
  EXPECT_THAT(inView(), ElementsAre("0", "1", "2"));
  names.refresh(numbers(100), place);
  EXPECT_EQ(inView().front(), "40");
}

TEST_F(List, RefreshingWithoutDataEmptiesTheList) {
  names.refresh(numbers(3));
  names.refresh(Value());
  EXPECT_EQ(names.count(), 0);
}

TEST_F(List, RefreshingStopsScrollingAndReturnsToTheTop) {
  names.refresh(numbers(100));
  names.scrollToCell(50);
  c.seconds(0.1);
  names.refresh(numbers(100));
  c.seconds(1);
  EXPECT_EQ(inView().front(), "0");
}

TEST_F(List, IsntEmptyBeforeItsDataArrives) {
  names.reset({.view = {600, 200}, .cell = {600, 50}});
  EXPECT_FALSE(names.hasReceivedData()) << "a new layout isn't data";
  names.refresh(numbers(0));
  EXPECT_TRUE(names.hasReceivedData());
}

TEST_F(List, DrawsLinesBetweenItsRows) {
  names.reset({.view = {600, 200}, .cell = {600, 50}, .space = {0, 4}, .hasSeparators = true});
  names.refresh(numbers(3));
  EXPECT_EQ(c.find("H_Line")->position, (Vec2{0, -50}));
  EXPECT_EQ(c.find("H_Line")->size, (Vec2{600, 4}));

  const auto drawn = [&] {
    return std::ranges::count_if(
        names.children(), [](const auto& each) { return each->objectName == "H_Line" && each->isShown(); });
  };
  EXPECT_EQ(drawn(), 2);
  names.reset({.view = {600, 200}, .cell = {300, 50}, .hasSeparators = true});
  names.refresh(numbers(5));
  EXPECT_EQ(drawn(), 2) << "the last row has one cell";
}

TEST_F(List, CanArrangeAndScrollItemsHorizontally) {
  names.reset({.view = {300, 100}, .cell = {100, 100}, .isHorizontal = true, .hasSeparators = true});
  names.refresh(numbers(10));
  EXPECT_THAT(inView(), ElementsAre("0", "1", "2"));
  EXPECT_EQ(names.getItem(2)->position, (Vec2{200, 0}));
  EXPECT_EQ(names.getScrollNormalizedPos(), 0);
  EXPECT_EQ(c.find("V_Line")->position, (Vec2{100, 0}));
  names.scrollToNextGroup();
  c.seconds(1);
  EXPECT_THAT(inView(), ElementsAre("3", "4", "5"));
  names.refresh(numbers(10), 1);
  EXPECT_THAT(inView(), ElementsAre("7", "8", "9"));
}

TEST_F(List, ItemsCanBeAddedAndRemovedByIndex) {
  names.refresh(numbers(3));
  names.addItem("new", 1);
  names.removeItem(0);
  EXPECT_THAT(inView(), ElementsAre("new", "1", "2"));
  names.addItem("lost", 4);
  names.removeItem(3);
  EXPECT_THAT(c.errors(), testing::HasSubstr("Invalid index"));
  names.removeItems(1, 10);
  EXPECT_THAT(inView(), ElementsAre("new"));
  names.removeAll();
  names.removeAll();
  EXPECT_FALSE(c.isVisible("names/0"));
}

TEST_F(List, ArrangesCellsInAGrid) {
  names.reset({.view = {600, 200}, .cell = {100, 100}, .space = {10, 10}});
  names.refresh(numbers(50));
  EXPECT_EQ(names.getMaxPerLine(), 5);
  EXPECT_EQ(names.getItem(6)->position, (Vec2{110, -110}));
  EXPECT_EQ(inView().size(), 10);
}

struct Strip : View {
  Ui<ListView<NameRow>> rewards{this, "rewards",
                                ListLayout{.view = {600, 100}, .cell = {200, 100}, .isHorizontal = true}};
};

TEST(NestedLists, ADragScrollsOnlyTheListThatMatchesItsDirection) {
  Client c;
  const auto list = c.open<ListView<Strip>>(ListLayout{.view = {600, 200}});
  list->fill = [](Strip& row) { row.rewards->refresh(List::numbers(9)); };
  list->refresh(List::numbers(9));
  c.frames(3);
  const auto& strip = *list->getItem(1)->rewards;
  c.drag("1/rewards/1", {-30, 100});
  EXPECT_EQ(list->getStartVisibleItemIndex(), 1);
  EXPECT_EQ(strip.getStartVisibleItemIndex(), 0);
  c.drag("1/rewards/1", {-200, 30});
  EXPECT_EQ(list->getStartVisibleItemIndex(), 1);
  EXPECT_EQ(strip.getStartVisibleItemIndex(), 1);
}

TEST(MixedList, ShowsRowsOfDifferentKindsAndHeights) {
  Client c;
  struct Big : NameRow {};
  const auto list = c.open<MixedListView<>>();
  list->kind = [](const Value& value) { return value.isText() ? 1 : 0; };
  list->defineRowKind<NameRow>(0, 50, [](NameRow& row, const Value& value) { row.label->set(value); });
  list->defineRowKind<Big>(1, 300, [](Big& row, const Value& value) { row.label->set(value); });
  list->refresh(Value::list({1, "two", 3, "four", 5, "six"}));
  EXPECT_EQ(list->getEndVisibleItemIndex(), 5);
  EXPECT_EQ(c.find("3")->position, (Vec2{0, -400}));
  list->scrollToCellImmediate(5);
  EXPECT_EQ(list->getStartVisibleItemIndex(), 1) << "the end of the list";
  EXPECT_NE(std::dynamic_pointer_cast<Big>(c.find("5")), nullptr);
  list->scrollToCell(1000);
  c.seconds(1);
  EXPECT_EQ(list->getStartVisibleItemIndex(), 1) << "still there";
}

}  // namespace
}  // namespace club
