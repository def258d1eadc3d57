// How the home looks while the club plays in one of the publisher's own kits. Its parts follow the event
// `UpdateSuitSkin`:
//
//   menuBar->overrideSprite = clubSkin().menuBar;
#pragma once

#include <string>

#include "host/Node.h"

namespace club {

struct ClubSkin {
  std::string kit;  // as the profile names it; "" for the club's own
  Color stands, infoBar;
  std::string sideStand, topStand, menuBar, titleBar;
  // Only with a special kit
  std::string logo = "", sign = "";          // pictures
  std::string titlePiece = "", ribbon = "";  // prefabs
};

const ClubSkin& clubSkin();  // of the kit in use

}  // namespace club
