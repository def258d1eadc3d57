// The bar at the top of most screens: the back button, and the player's energy, money and diamonds. A touch
// on a balance opens the page where players get more.
//
//   Ui<InfoBar> infoBar{this, "infoBar"};
//
// The money button leads to the store, so the store replaces the function of `btnMoney`.
#pragma once

#include "core/Scope.h"
#include "tessel/View.h"

namespace club {

class PlayerInfoModel;

class InfoBar : public View {
 public:
  // Options: balances that only some screens show, and the hint about energy events
  struct With {
    bool lucky = false, blackDiamond = false;
    bool mentionsEnergyEvents = true;  // whether the dialog that sells energy mentions current energy events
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

  void onEnable() override { showBalances(); }

 private:
  Scope listeners_{this};
  void showBalances();
};

// These functions are for other bars that show energy or link to the store.
std::string energyText(const PlayerInfoModel& me);
void linkToShop(VmButton& button);  // opens the page that belongs to the button's name

}  // namespace club
