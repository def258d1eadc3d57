// The pictures and colours of the home screen. Read them again after the event `UpdateSuitSkin`.
//
//   menuBar->spriteOverride = clubSkin().menuBar;
#pragma once

#include <string>

#include "host/Node.h"

namespace club {

struct ClubSkin {
  std::string kit;
  Color stands, infoBar;
  std::string sideStand, topStand, menuBar, titleBar;
  std::string logo = "", sign = "";
  std::string titleOrnament = "", ribbon = "";  // prefabs
};

const ClubSkin& clubSkin();

}  // namespace club
