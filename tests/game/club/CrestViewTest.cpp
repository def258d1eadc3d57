#include "game/club/CrestView.h"
#include "support/Player.h"

namespace club {
namespace {

const std::string crests = "Assets/MorvaneRes/Game/UI/Common/";

struct CrestViewTest : testing::Test {
  Client c;
  struct Club : View {
    Ui<CrestView> logo{this, "logo"};
  };
  const std::shared_ptr<Club> club = c.open<Club>();

  const Image& layer(const char* name) const { return dynamic_cast<Image&>(*c.find(name)); }
};

TEST_F(CrestViewTest, APresetCrestIsASinglePicture) {
  club->logo->initView("TavelorPlayer");
  EXPECT_EQ(club->logo->spriteOverride, crests + "Images/TeamIcon/TavelorPlayer.png");
  assets().remove(crests + "Images/TeamIcon/Nobody.png");
  club->logo->initView("Nobody");
  EXPECT_EQ(club->logo->spriteOverride, crests + "Images/TeamIcon/MisteryTeam.png");
}

TEST_F(CrestViewTest, ACustomCrestIsDrawnInLayers) {
  club->logo->initView(
      {{"boardId", "Board1"}, {"frameId", "Frame1"}, {"colorId", "1"}});  // in the server's format
  c.frames(2);
  EXPECT_FALSE(club->logo->enabled);
  EXPECT_EQ(layer("board").spriteOverride, crests + "Team/Image/Board/Board1.jpg");
  EXPECT_EQ(layer("board").material["_GColor"], "1.000,1.000,1.000,1.000");
  EXPECT_EQ(layer("border").spriteOverride, crests + "Team/Image/Border/Frame1_1.png");
  EXPECT_EQ(layer("maskImage").spriteOverride, crests + "Team/Image/Mask/Frame1.png");
  EXPECT_FALSE(c.isVisible("icon"));
  EXPECT_FALSE(c.isVisible("ribbon"));

  club->logo->initView("TavelorPlayer");
  c.frames(2);
  EXPECT_TRUE(club->logo->enabled);
  EXPECT_FALSE(c.isVisible("board"));
  club->logo->show(false);
  EXPECT_FALSE(c.isVisible("logo"));
}

}  // namespace
}  // namespace club
