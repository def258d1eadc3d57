#include <gmock/gmock.h>

#include "features/sharing/ShareDialog.h"
#include "support/Player.h"
#include "support/ToldOutside.h"

namespace club {
namespace {

TEST(OrvEditionShareDialog, SharesThePictureThroughThePublisher) {
  ToldOutside told;
  Player c(told.by({.flags = {"lang_orv"}}));
  sharing::showShareDialog({"Look!", "My club", "picture.jpg"});
  c.seconds(1);
  EXPECT_FALSE(c.isVisible("lineBtn/pressed")) << "before the first press";
  c.tap("lineBtn");
  EXPECT_THAT(told.lines("SDK_Share"), testing::ElementsAre("SDK_SharePhotoToFacebook picture.jpg"));
}

}  // namespace
}  // namespace club
