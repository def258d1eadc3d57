#include "game/club/ClubSkin.h"

#include <algorithm>

#include "game/account/PlayerInfoModel.h"
#include "host/Graphics.h"

namespace club {

const ClubSkin& clubSkin() {
  static const std::string home = "Assets/MorvaneRes/Game/UI/Scene/Home/";
  static const Color white, red = rgb(255, 15, 42), blue = rgb(47, 108, 189);
  static const ClubSkin skins[] = {{.kit = "",
                                    .stands = white,
                                    .infoBar = white,
                                    .sideStand = home + "Res/Stand_Side.png",
                                    .topStand = home + "Res/Stand_Top.png",
                                    .menuBar = home + "Res/Side_Bar.png",
                                    .titleBar = home + "Images/TitleBar1.png"},
                                   {.kit = "Brennor",
                                    .stands = red,
                                    .infoBar = red,
                                    .sideStand = home + "Res/Stand_Side.png",
                                    .topStand = home + "Res/Stand_Top.png",
                                    .menuBar = home + "Res/Side_Bar2.png",
                                    .titleBar = home + "Images/TitleBar2.png",
                                    .logo = home + "Images/BrennorLogo.png",
                                    .sign = home + "Res/BrennorSign.png",
                                    .titleOrnament = home + "Skin/BrennorSkinTitle.prefab",
                                    .ribbon = home + "Skin/BrennorSkinRibbon.prefab"},
                                   {.kit = "Tavelor",
                                    .stands = white,
                                    .infoBar = blue,
                                    .sideStand = home + "Res/Special_Side.png",
                                    .topStand = home + "Res/Special_Top.png",
                                    .menuBar = home + "Res/Side_Bar3.png",
                                    .titleBar = home + "Images/TitleBar3.png",
                                    .logo = home + "Images/TavelorLogo.png",
                                    .sign = home + "Res/TavelorSign.png",
                                    .titleOrnament = home + "Skin/TavelorSkinTitle.prefab",
                                    .ribbon = home + "Skin/TavelorSkinRibbon.prefab"}};
  const auto skin = std::ranges::find(skins, PlayerInfoModel().getSpecialKit().text(), &ClubSkin::kit);
  return skin == std::end(skins) ? skins[0] : *skin;
}

}  // namespace club
