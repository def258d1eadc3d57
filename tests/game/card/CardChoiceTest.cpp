#include "game/Screens.h"
#include "support/Account.h"
#include "support/Player.h"
#include "support/Texts.h"
#include "trial/TrialClub.h"

namespace club {
namespace {

struct TableView : View {};
struct TableCtrl : CtrlOf<TableView> {};
constexpr Scene<void()> Table{"tests/CardTableCtrl"};
SCREEN(Table, TableCtrl, "Assets/Tests/CardTable.prefab");

struct CardChoiceTest : testing::Test {
  Player c;
  TrialClub club;
  Value cards = Value::list(), answer = "none yet";
  CardChoiceTest() {
    c.host().texts.setTable(english());
    const Value account = club.reply();
    applyAccount(account);
    c.open(Table);
    for (size_t i = 0; i < 3; ++i) cards.push(account["cards"][i]["pcid"]);
  }
  void choose(const Value& current, const Value& whyNot = {}) {
    launch(
        [this, current, whyNot]() -> Task<> { answer = co_await ask(CardChoice, cards, current, whyNot); });
    c.seconds(0.5);
  }
};

TEST_F(CardChoiceTest, ReturnsTheSelectedCard) {
  choose({});
  c.tap("btnConfirm");
  EXPECT_EQ(c.toast(), "Select a player first.");
  c.tap("cards/1/btnClick");
  c.tap("btnConfirm");
  c.seconds(0.5);
  EXPECT_EQ(answer, cards[1]);
}

TEST_F(CardChoiceTest, ExplainsWhyACardCannotBeSelected) {
  choose(cards[2], {{cards[0].text(), "player_sell_tip7"}, {cards[1].text(), ""}});
  EXPECT_TRUE(c.isVisible("cards/2/checkMark"));
  const auto& locked = static_cast<VmButton&>(*c.find("cards/1/btnClick"));
  EXPECT_FALSE(locked.accepts(View::Click)) << "a card without an explanation must ignore taps";
  c.tap("cards/0/btnClick");
  EXPECT_EQ(c.text("content"), "This player is wearing a badge. Take it off first.") << c.tree();
  c.back();
  c.seconds(0.5);
  c.tap("btnClose");
  c.seconds(0.5);
  EXPECT_TRUE(answer.isAbsent());
}

}  // namespace
}  // namespace club
