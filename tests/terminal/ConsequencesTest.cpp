// Tests which choices only continue, and which cost something.
#include <gtest/gtest.h>

#include "core/Lang.h"
#include "game/pay/Price.h"
#include "host/Labels.h"
#include "host/Stage.h"
#include "support/Client.h"
#include "terminal/Consequences.h"
#include "terminal/PageReader.h"
#include "tessel/BackButton.h"
#include "tessel/Popups.h"

namespace club::terminal {
namespace {

struct Working : VmButton {
  Working() {
    onClick([] {});
  }
};

struct Row : View {
  Ui<Price> price{this, "price"};
  Ui<PricedButton> btnBuy{this, "btnBuy", *price};
  Ui<Working> btnDetails{this, "btnDetails"};
  Row() {
    btnBuy->onClick([] {});
  }
};

struct Stall : View {
  Ui<Node> goods{this, "goods"};
  Ui<Row> milk{goods, "0"}, sample{goods, "1"};
  Ui<BackButton> btnDone{this, "btnDone"};
  Ui<Working> btnWatch{this, "btnWatch"}, btnPick{this, "btnPick"}, btnMore{this, "btnMore"};
  Stall() {
    objectName = "Stall";
    milk->price->set(50);
  }
};

ROLES({"Stall/btnWatch", continueRole}, {"Stall/btnPick", irreversibleRole});

std::string consequences(Client& c) {
  c.frames();
  std::string all;
  for (const Choice& choice : choicesOf(pageOf(stage().root())))
    if (choice.onlyContinues || choice.hasConsequences)
      all += choice.view->objectName + (choice.hasConsequences ? " costs  " : " leads on  ");
  return all;
}

TEST(Consequences, ChoicesThatHaveAPriceOrCannotBeUndoneCountAsCostly) {
  Client c;
  c.open<Stall>();
  EXPECT_EQ(consequences(c), "btnDone leads on  btnWatch leads on  btnPick costs  btnBuy costs  ")
      << "`btnDetails` is beside the price, but doesn't pay it";
}

TEST(Consequences, TheOnlyButtonOnAPageCountsAsContinueUnlessItHasAPrice) {
  struct Gate : View {
    Ui<Working> btnPass{this, "btnPass"};
    Ui<Price> toll{btnPass, "toll"};
  };
  Client c;
  const auto gate = c.open<Gate>();
  EXPECT_EQ(consequences(c), "btnPass leads on  ");
  gate->toll->set(50);
  EXPECT_EQ(consequences(c), "btnPass costs  ");
}

TEST(Consequences, EnterMaySpendEnergyButNeverDiamondsUnlessThePlayerSelectsTheButton) {
  struct Gate : View {
    Ui<Working> btnPlay{this, "btnPlay"}, btnBuy{this, "btnBuy"};
    Ui<Price> energy{btnPlay, "energy", "sp"}, price{btnBuy, "price"};
  };
  Client c;
  const auto gate = c.open<Gate>();
  gate->energy->set(10);
  gate->price->set(50);
  c.frames();
  std::string selectedFirst;
  for (const Choice& choice : choicesOf(pageOf(stage().root())))
    if (choice.mustBeSelected) selectedFirst += choice.view->objectName;
  EXPECT_EQ(selectedFirst, "btnBuy");
}

TEST(Consequences, AMatchThatCostsEnergyAndTicketsMustBeConfirmedUnlessItIsLocked) {
  struct Gate : View {
    Ui<Working> btnSweep{this, "btnSweep"}, btnStay{this, "btnStay"};
    Ui<Price> energy{btnSweep, "energy", "sp"}, tickets{btnSweep, "tickets", Price::ticket};
    Ui<TerminalLabel> locked{btnSweep, "(locked)"};
  };
  Client c;
  const auto gate = c.open<Gate>();
  const auto mustBeConfirmed = [&] {
    c.frames();
    return std::ranges::any_of(choicesOf(pageOf(stage().root())), &Choice::mustBeSelected);
  };
  gate->locked->hide();
  gate->energy->set(10);
  EXPECT_FALSE(mustBeConfirmed());
  gate->tickets->set(1);
  EXPECT_TRUE(mustBeConfirmed());
  gate->locked->show();
  EXPECT_FALSE(mustBeConfirmed());
}

TEST(Consequences, AClickMustBeConfirmedOnlyIfNoQuestionFollows) {
  struct Gate : View {
    Ui<Working> btnAsk{this, "btnAsk"}, btnBuy{this, "btnBuy"};
    Ui<AskedPrice> askedPrice{btnAsk, "askedPrice"};
    Ui<Price> price{btnBuy, "price"};
  };
  Client c;
  const auto gate = c.open<Gate>();
  gate->askedPrice->set(50);
  gate->price->set(50);
  c.frames();
  std::string confirmed;
  for (const Choice& choice : choicesOf(pageOf(stage().root())))
    if (choice.mustBeSelected && !choice.opensQuestion) confirmed += choice.view->objectName;
  EXPECT_EQ(confirmed, "btnBuy");
}

TEST(Consequences, AnsweringAQuestionCountsAsCostlyButClosingANoticeDoesNot) {
  Client c;
  const Box question = showConfirmPop("tips", "Buy it?", {});
  EXPECT_EQ(consequences(c), "button2 costs  ");
  question->closeDialog();
  showAlertPop("tips", "It costs 50 diamonds.");
  EXPECT_EQ(consequences(c), "button2 leads on  ");
}

}  // namespace
}  // namespace club::terminal
