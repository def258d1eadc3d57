#include "support/Client.h"
#include "tessel/View.h"
#include "tessel/control/PickList.h"

namespace club {
namespace {

struct MedalRow : View {
  Ui<VmButton> btnClick{this, "btnClick"};
  Ui<Node> border{this, "border"};
  void mark(bool chosen) { border->show(chosen); }
};

struct PickListTest : testing::Test {
  Client c;
  std::shared_ptr<PickList<MedalRow>> medals = c.open<PickList<MedalRow>>(ListLayout{.view = {600, 300}});
  std::string chosen = "-";  // the last value that `onChange` reported
  PickListTest() {
    medals->objectName = "medals";
    medals->onSelectionChange = [this](const Value& medal) { chosen = medal.text(); };
    medals->refresh(Value::list({"a", "b", "c", "d", "e"}));
    c.frames(3);
  }
};

TEST_F(PickListTest, SelectsTheTappedRow) {
  EXPECT_EQ(chosen, "");
  c.tap("medals/1/btnClick");
  EXPECT_TRUE(c.isVisible("medals/1/border"));
  EXPECT_FALSE(clickGate().isOpen()) << "the buttons must ignore touches for a moment";
  c.seconds(0.3);
  c.tap("medals/2/btnClick");
  EXPECT_EQ(chosen, "c");
  EXPECT_FALSE(c.isVisible("medals/1/border"));
  medals->scrollToCellImmediate(2);
  EXPECT_TRUE(c.isVisible("medals/2/border"));
  EXPECT_FALSE(c.isVisible("medals/4/border")) << "a reused row must lose its mark";
}

TEST_F(PickListTest, SelectsTheNextEntryWhenTheSelectedOneIsRemoved) {
  medals->select(3);
  medals->refresh(Value::list({"a", "b", "c", "e"}), Pick::Same);
  EXPECT_EQ(chosen, "e");
  medals->refresh(Value::list({"a", "b", "c"}), Pick::Same);
  EXPECT_EQ(chosen, "a");
  medals->refresh(Value::list({}), Pick::Same);
  EXPECT_EQ(chosen, "");
  EXPECT_FALSE(medals->hasSelection());
}

TEST_F(PickListTest, KeepsTheSelectedEntryWhenItsIndexChanges) {
  medals->idOf = [](const Value& medal) { return medal; };
  medals->select(1);
  medals->refresh(Value::list({"d", "c", "b", "a"}), Pick::Same);
  EXPECT_EQ(chosen, "b");
  EXPECT_TRUE(c.isVisible("medals/2/border"));
  EXPECT_FALSE(c.isVisible("medals/1/border"));
  medals->refresh(Value::list({"d", "c", "a"}), Pick::Same);
  EXPECT_EQ(chosen, "a") << "must select the entry after the removed one";
}

TEST_F(PickListTest, IgnoresTapsOnDisallowedEntries) {
  medals->refresh(Value::list({"a", "b"}), Pick::First);
  medals->canSelect = [](const Value& medal) { return medal != "b"; };
  c.tap("medals/1/btnClick");
  EXPECT_EQ(chosen, "a");
}

}  // namespace
}  // namespace club
