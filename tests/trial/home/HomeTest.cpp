// Daily sign-in, settings and news
#include <string>
#include <tuple>

#include "libs/Json.h"
#include "trial/ModeTest.h"
#include "trial/mail/Mail.h"

namespace club {
namespace {

using HomeTest = ModeTest;

TEST_F(HomeTest, TheGiftCalendarHasARedDotUntilTheDaysGiftIsCollected) {
  const auto mark = [&] { return ask(server, "mail/").pushed["activity"]["Sign"]["1"]; };
  EXPECT_EQ(mark(), 0);
  EXPECT_EQ(ask(server, "activity/sign").refusal, "");
  EXPECT_EQ(mark(), 1);
}

TEST_F(HomeTest, TheFirstNameChangeIsFree) {
  club.info.set("d", 1'000);
  for (const auto& [name, price, left] : {std::tuple{"Lions", 0, 1'000}, {"Tigers", 500, 500}}) {
    EXPECT_EQ(ask(server, "player/setting").val["changeName"], price)
        << "the player must see the price before paying";
    EXPECT_EQ(ask(server, "player/changeName", {{"name", name}}).refusal, "");
    EXPECT_EQ(club.info["name"], name);
    EXPECT_EQ(club.info["d"], left);
  }
}

TEST_F(HomeTest, BannersLeadOnlyToActiveEvents) {
  const Value banners = ask(server, "player/homeEvent").val["bannerNote"],
              activities = ask(server, "activity/activityList").val;
  EXPECT_GT(banners.size(), 1u);
  for (const Value& banner : banners.items()) {
    if (banner["bannerJump"] != "Activity") continue;
    EXPECT_NE(toJson(activities).find('"' + banner["type"].text() + '"'), std::string::npos);
  }
}

TEST_F(HomeTest, ANoticeContainsAGiftCode) {
  std::string told;
  for (const Value& notice : ask(server, "device/bulletin").val["bulletin"].items())
    told += notice["body"].text();
  EXPECT_NE(told.find(giftCode), std::string::npos);
}

}  // namespace
}  // namespace club
