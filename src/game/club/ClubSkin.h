// The look of the home screen, which is different while the club uses one of the publisher's special kits.
// Read the skin again after the event `UpdateSuitSkin`:
//
//   menuBar->overrideSprite = clubSkin().menuBar;
#pragma once

#include <string>

#include "host/Node.h"

namespace club {

struct ClubSkin {
  std::string kit;  // name of the special kit in the profile; "" for the club's own kit
  Color stands, infoBar;
  std::string sideStand, topStand, menuBar, titleBar;
  // Set only for special kits
  std::string logo = "", sign = "";             // pictures
  std::string titleOrnament = "", ribbon = "";  // prefabs
};

const ClubSkin& clubSkin();  // skin of the current kit

}  // namespace club
