// An edition can create these parts of the home screen by their paths.
#include "features/home/HomeParts.h"
#include "features/home/HomeScreen.h"
#include "game/AssetFinder.h"
#include "game/account/PlayerInfoModel.h"
#include "game/team/PlayerTeamsModel.h"

namespace club::home {
namespace {

struct HomeParts : HomeScreen {
  HomeParts() { open(); }
  template <class T>
  std::shared_ptr<T> part(const std::string& name) {
    const auto made = modules().make<T>("ui/scene/home/" + name);
    stage().root().add(made);
    c.frames(2);
    return made;
  }
};

TEST_F(HomeParts, ShowTheManagersNameAndLevel) {
  part<HomePersonalView>("HomePersonalView")->objectName = "who";
  EXPECT_EQ(c.text("who/playerLevel"), "Lv.20");
  PlayerInfoModel().setName("Harbour Town");
  c.frames(2);
  EXPECT_EQ(c.text("who/playerName"), "Harbour Town");
}

TEST_F(HomeParts, ThePitchShowsStartersNamesAndHighlightedPositions) {
  const auto spot = part<FirstTeamCourtSpotView>("FirstTeamCourtSpotView");
  spot->initView(7);
  spot->setLight(true);
  EXPECT_EQ(spot->point->sprite, getPositionQualityPoint(7));
  EXPECT_TRUE(c.isVisible("lightCircle"));

  const CardModel card = CardModel::owned(PlayerTeamsModel().getCurrentTeam()["init"]["26"]);
  const auto holder = part<HomeStartersView>("HomeStartersView");
  holder->objectName = "holder";
  holder->initView(card);
  EXPECT_THAT(c.text("holder/card/playerName"), testing::EndsWith(card.getName()));
}

TEST_F(HomeParts, AShortSwipeIsIgnored) {
  std::string told;
  events().addEvent(FirstTeamDrag, [&](bool right) { told += right ? "right " : "left "; });
  const auto area = part<HomeDragHandler>("HomeDragHandler");
  area->objectName = "area";
  area->size = {1000, 500};
  for (const double way : {60, 80, -60, -80}) c.drag("area", {way, 0});
  EXPECT_EQ(told, "right left ");
}

}  // namespace
}  // namespace club::home
