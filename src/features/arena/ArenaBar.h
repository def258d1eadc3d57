// Views for the Talmira League's screens: a bar with the player's medals, and a warzone's name and icons
#pragma once

#include "core/Scope.h"
#include "features/arena/Arena.h"
#include "tessel/View.h"

namespace club::arena {

class ArenaBar : public View {
 public:
  ArenaBar();
  Ui<BackButton> btnBack{this, "btnBack"};

 private:
  Ui<Text> medals[std::size(zones)]{
      {this, "silverText"}, {this, "goldText"}, {this, "blackGoldText"}, {this, "platinaText"}};
  Scope listeners_{this};
  void showMedalBalances();
};

struct ZoneSign : View {
  Ui<Text> name{this, "arenaTitle"};
  Ui<Image> icon{this, "arenaTitleIcon"}, cup{this, "cup"};

  void initView(const Zone& zone) {
    name->set(zone.name());
    icon->sprite = zone.icon();
    cup->sprite = zone.cup();
  }
};

}  // namespace club::arena
