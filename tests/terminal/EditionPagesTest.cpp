// Tests what particular editions show in a terminal.
#include "features/sharing/ShareDialog.h"
#include "game/Screens.h"
#include "terminal/PublisherEvents.h"
#include "terminal/Reading.h"
#include "tessel/Startup.h"
#include "trial/ReplyFormat.h"

namespace club::terminal {
namespace {

struct OrvEditionPages : Reading {
  OrvEditionPages()
      : Reading({.level = 40, .host = {.flags = {"lang_orv"}, .handleNativeEvent = handlePublisherEvent}}) {}
};

TEST_F(OrvEditionPages, TheShareDialogOffersAMessagingApp) {
  sharing::showShareDialog({});
  waitUntilIdle();
  EXPECT_THAT(page(), HasSubstr("WhatsApp"));
}

TEST_F(OrvEditionPages, OfferNoSharing) {
  open(club::Notice);  // in this edition, the notices switch sharing on
  c.back();
  open(Home);
  EXPECT_FALSE(c.isVisible("btnShare"));
}

TEST_F(OrvEditionPages, AskThePlayerToConfirmThePriceBeforePaying) {
  open(Recharge);
  EXPECT_THAT(page(), HasSubstr("$ 0.05"));
  tap("chargeContent/1/btnArea");
  EXPECT_THAT(page(), HasSubstr("Buy 300 Diamonds for $ 0.05? You need no real money."));
}

struct PublishersPages : Reading {
  PublishersPages()
      : Reading({.host = {.startSession = loadSdk, .handleNativeEvent = handlePublisherEvent}}) {}
  static void loadSdk() { modules().make<EditionModule>("distribute/sdk_orv_android")->load(); }
};

TEST_F(PublishersPages, SellDiamondsOnlyAfterThePlayerConfirms) {
  if (replyFormat() == ReplyFormat::Texts)
    GTEST_SKIP() << "in this format, no reply can say that an order has arrived";
  const double had = diamonds();
  open(Recharge);
  for (const char* answer : {"button1", "button2"}) {
    tap("chargeContent/0/btnArea");
    EXPECT_THAT(page(), HasSubstr("Buy 60 Diamonds?"));
    EXPECT_EQ(diamonds(), had);
    tap(answer);
    c.seconds(2);
    tap("button2");  // closes the result
  }
  EXPECT_EQ(diamonds(), had + 120);
}

}  // namespace
}  // namespace club::terminal
