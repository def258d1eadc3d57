// The strip on top of most screens: the way back, and the player's energy, money and diamonds. A touch on one
// of them leads to where there is more.
//
//   Ui<InfoBar> infoBar{this, "infoBar"};
//
// The store is where money leads, so there `btnMoney` gets a function of its own, too.
#pragma once

#include "core/Scope.h"
#include "tessel/View.h"

namespace club {

class PlayerInfoModel;

class InfoBar : public View {
 public:
  // What single screens show besides, or in the place of energy
  struct With {
    bool lucky = false, blackDiamond = false;
    bool activityHint = true;  // in the dialog that sells energy
  };
  explicit InfoBar(With with);
  InfoBar() : InfoBar(With{}) {}

  Ui<BackButton> btnBack{this, "btnBack"};
  Ui<Node> strength{this, "strength"}, luckyArea{this, "luckyArea"}, blackDiamond{this, "blackDiamond"};
  Ui<VmButton> btnStrength{strength, "btnStrength"}, btnLucky{luckyArea, "btnLucky"},
      btnBlackDiamond{blackDiamond, "btnBlackDiamond"}, btnMoney{this, "btnMoney"},
      btnDiamond{this, "btnDiamond"};
  Ui<Text> txtStrength{strength, "txtStrength"}, txtLucky{luckyArea, "txtLucky"},
      txtBlackDiamond{blackDiamond, "txtBlackDiamond"}, txtGold{this, "txtGold"},
      txtDiamond{this, "txtDiamond"};

  void onEnable() override { showValues(); }

 private:
  Scope scope_{this};
  void showValues();
};

// For bars of their own that show the same
std::string energyText(const PlayerInfoModel& me);
void linkToShop(VmButton& button);  // to where its name says

}  // namespace club
