#include "game/Screens.h"
#include "game/items/ShowReward.h"
#include "support/Account.h"
#include "support/Player.h"
#include "trial/TrialClub.h"

namespace club::rating {
namespace {

TEST(RatingDialog, OpensTheAppStore) {
  std::string opened;
  HostOptions options;
  options.addresses.set("store", "https://store/club");
  options.openUrl = [&](const std::string& address) { opened = address; };
  Player c(std::move(options));
  c.open(GoodGuide, true);
  EXPECT_TRUE(c.isVisible("leftStoreGO") && !c.isVisible("leftEmailGO"));
  c.tap("confirmBtn");
  EXPECT_EQ(opened, "https://store/club");
}

TEST(RatingDialog, AppearsOnlyOnIos) {
  for (const char* platform : {"iOS", "Android"}) {
    HostOptions options;
    options.platform = platform;
    Player c(options);
    TrialClub club;
    applyAccount(club.reply());
    c.open(SupportMail);
    showReward(club.give({{"d", 5}}), {.asksForRating = true});
    c.seconds(1);
    c.tap("mask");
    c.seconds(1);
    const auto dialog = dialogs().topDialog();
    EXPECT_EQ(dialog && dialog->ctrl ? dialog->ctrl->path : "",
              options.platform == "iOS" ? GoodGuide.path : "");
  }
}

}  // namespace
}  // namespace club::rating
