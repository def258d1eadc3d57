#include "features/home/HomeSkin.h"

#include "game/account/PlayerInfoModel.h"
#include "game/club/ClubSkin.h"
#include "tessel/Resources.h"

namespace club::home {
namespace {

void showOrnament(Node& parent, const std::string& prefab) {
  parent.clearChildrenNow();
  if (!prefab.empty()) resources().addChild(parent, prefab);
}

}  // namespace

HomeSkin::HomeSkin() {
  listeners_.on(UpdateSuitSkin, [this] { applySkin(); });
  applySkin();
}

void HomeSkin::applySkin() {
  const ClubSkin& skin = clubSkin();
  for (Image* stand : {&*leftSidebar, &*rightSidebar, &*centerBar}) stand->color = skin.stands;
  for (Image* side : {&*leftSidebar, &*rightSidebar}) side->spriteOverride = skin.sideStand;
  centerBar->spriteOverride = skin.topStand;
  leftMenuBar->spriteOverride = skin.menuBar;
  titleBar->spriteOverride = skin.titleBar;
  logoSign->spriteOverride = skin.logo;
  logoSign->show(!skin.logo.empty());
  showOrnament(*personalMark, skin.titleOrnament);
  showOrnament(*ribbon, skin.ribbon);
}

}  // namespace club::home
