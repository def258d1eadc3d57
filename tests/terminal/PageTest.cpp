#include <gmock/gmock.h>

#include "host/Ui.h"
#include "support/Client.h"
#include "terminal/Layout.h"
#include "terminal/Numbers.h"
#include "terminal/Page.h"
#include "tessel/VmButton.h"
#include "tessel/control/ButtonGroup.h"

namespace club::terminal {
namespace {

using testing::ElementsAre;
using testing::HasSubstr;

struct Offer : View {
  Ui<Text> price{this, "price"}, name{this, "name"};
  Ui<VmButton> btnBuy{this, "btnBuy"}, btnGive{this, "btnGive"};
};

struct InfoBar : View {
  Ui<VmButton> btnBack{this, "btnBack"}, btnMoney{this, "btnMoney"}, btnDiamond{this, "btnDiamond"};
  Ui<Text> txtGold{this, "txtGold"};
};

struct Shop : View {
  Ui<InfoBar> infoBar{this, "infoBar"};
  Ui<ButtonGroup> tabs{this, "tabs", ButtonGroup::Names{"cards", "milk"}};
  Ui<Text> welcome{this, "welcome"}, hidden{this, "hidden"}, visitors{this, "visitorNum"};
  Ui<VmButton> btnQuickSale{this, "btnQuickSale"};
  Ui<InputField> teamName{this, "teamName"};
  Ui<Node> offers{this, "offers"};
  Ui<Offer> first{offers, "0"}, second{offers, "1"};

  Shop() {
    name = "Shop";
    txt(*infoBar->txtGold, "500");
    txt(*welcome, "<b>The</b> best of today");
    txt(*visitors, "7");
    txt(*hidden, "not yet");
    hidden->hide();
    teamName->set("Ann");
    txt(*first->name, "Milk");
    txt(*first->price, "50");
    txt(*second->name, "Old bread");
    txt(*second->price, "5");
    second->btnGive->hide();
    tabs->selectMenuItem("milk");
  }
  static void txt(Text& text, const char* words) { text.set(words); }
};

struct PageOfShop : testing::Test {
  Client c;
  std::shared_ptr<Shop> shop = c.open<Shop>();
  PageOfShop() { c.frames(); }

  std::string lines(Window window) const {
    Page page = pageOf(stage().root());
    Numbers().give(page);
    const auto [shown, bars] = layOut(page, window);
    return join(shown, "\n") + "\n~\n" + join(bars, "\n");
  }
};

TEST_F(PageOfShop, HasItsPartsInTheirPlaces) {
  EXPECT_EQ(lines({23, 79}), R"(ONE MOMENT
Tabs:  1 cards  2 milk (chosen)
The best of today  visitor 7  3 quick sale  4 team name: "Ann"
Offers:
5   Milk       price 50  5a buy  5b give
6   Old bread  price 5   buy
~
b back  7 money 500  8 diamond)");
}

TEST_F(PageOfShop, PutsChoicesFirstWhereItHasNoRoomForAll) {
  EXPECT_THAT(lines({6, 40}),
              HasSubstr("1 of 2, n: next\nTabs:  1 cards  2 milk (chosen)\n3 quick sale  4 team name"));
}

TEST_F(PageOfShop, LeavesOutWhatNoTouchReaches) {
  shop->btnQuickSale->onPointEventHandle(false);
  EXPECT_EQ(choicesOf(pageOf(stage().root())).size(), 9);
  c.open<View>()->canvas = std::make_unique<Canvas>(Canvas{.order = 5, .covers = true});
  EXPECT_TRUE(isEmpty(pageOf(stage().root())));
}

TEST_F(PageOfShop, KeepsTheNumbersOfWhatStays) {
  Numbers numbers;
  const auto labels = [&] {
    Page page = pageOf(stage().root());
    numbers.give(page);
    std::vector<std::string> all;
    for (const Choice& choice : choicesOf(page)) all.push_back(choice.number + ' ' + choice.view->name);
    return all;
  };
  shop->infoBar->hide();
  shop->tabs->hide();
  shop->offers->hide();
  EXPECT_THAT(labels(), ElementsAre("1 btnQuickSale", "2 teamName"));
  shop->btnQuickSale->hide();
  shop->infoBar->show();
  EXPECT_THAT(labels(), ElementsAre("2 teamName", "3 btnMoney", "4 btnDiamond", " btnBack"));
  shop->btnQuickSale->show();
  shop->infoBar->hide();
  EXPECT_THAT(labels(), ElementsAre("1 btnQuickSale", "2 teamName"));
}

}  // namespace
}  // namespace club::terminal
