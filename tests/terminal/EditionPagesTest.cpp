// What only one edition shows, as its players read it in a terminal
#include "features/sharing/ShareDialog.h"
#include "game/Screens.h"
#include "terminal/MoneyShop.h"
#include "terminal/Reading.h"

namespace club::terminal {
namespace {

struct OrvPages : Reading {
  OrvPages() : Reading({.level = 40, .host = {.flags = {"lang_orv"}, .outside = moneyShop}}) {}
};

TEST_F(OrvPages, CallItsButtonsByTheirNames) {
  sharing::showShareDialog({});
  settle();
  EXPECT_THAT(page(), HasSubstr("WhatsApp"));
}

TEST_F(OrvPages, AskForTheMoneyThatTheyName) {
  open(Recharge);
  EXPECT_THAT(page(), HasSubstr("$  0.05"));
  tap("chargeContent/1/btnArea");
  EXPECT_THAT(page(), HasSubstr("Pay $ 0.05 for 300 Diamonds?"));
}

}  // namespace
}  // namespace club::terminal
