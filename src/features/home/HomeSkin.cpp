#include "features/home/HomeSkin.h"

#include "game/account/PlayerInfoModel.h"
#include "game/club/ClubSkin.h"
#include "tessel/Resources.h"

namespace club::home {
namespace {

void hang(Node& holder, const std::string& prefab) {
  holder.clearChildrenNow();
  if (!prefab.empty()) resources().addChild(holder, prefab);
}

}  // namespace

HomeSkin::HomeSkin() {
  listeners_.on(UpdateSuitSkin, [this] { wear(); });
  wear();
}

void HomeSkin::wear() {
  const ClubSkin& skin = clubSkin();
  for (Image* stand : {&*leftSidebar, &*rightSidebar, &*centerBar}) stand->color = skin.stands;
  for (Image* side : {&*leftSidebar, &*rightSidebar}) side->overrideSprite = skin.sideStand;
  centerBar->overrideSprite = skin.topStand;
  leftMenuBar->overrideSprite = skin.menuBar;
  titleBar->overrideSprite = skin.titleBar;
  logoSign->overrideSprite = skin.logo;
  logoSign->show(!skin.logo.empty());
  hang(*personalMark, skin.titleOrnament);
  hang(*ribbon, skin.ribbon);
}

}  // namespace club::home
