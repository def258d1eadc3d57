// The bar at the top of most screens: back button, energy, money and diamonds. Tapping a balance opens a
// screen where the player can get more.
//
//   Ui<InfoBar> infoBar{this, "infoBar"};
#pragma once

#include "core/Scope.h"
#include "tessel/View.h"

namespace club {

class PlayerInfoModel;

class InfoBar : public View {
 public:
  struct Options {
    bool showsLuckyPoints = false, replacesEnergyWithBlackDiamonds = false;
    bool showsEventInEnergyDialog = true;
  };
  explicit InfoBar(Options options);
  InfoBar() : InfoBar(Options{}) {}

  Ui<BackButton> btnBack{this, "btnBack"};
  Ui<Node> strength{this, "strength"}, luckyArea{this, "luckyArea"}, blackDiamond{this, "blackDiamond"};
  Ui<VmButton> btnStrength{strength, "btnStrength"}, btnLucky{luckyArea, "btnLucky"},
      btnBlackDiamond{blackDiamond, "btnBlackDiamond"}, btnMoney{this, "btnMoney"},
      btnDiamond{this, "btnDiamond"};
  Ui<Text> txtStrength{btnStrength, "txtStrength"}, txtLucky{btnLucky, "txtLucky"},
      txtBlackDiamond{btnBlackDiamond, "txtBlackDiamond"}, txtGold{btnMoney, "txtGold"},
      txtDiamond{btnDiamond, "txtDiamond"};

  void onEnable() override { showBalances(); }

 private:
  Scope listeners_{this};
  void showBalances();
};

std::string energyText(const PlayerInfoModel& me);
void linkToScreenByName(VmButton& button);  // the button's name determines which screen opens

}  // namespace club
