// The home screen's two bars: one shows the club's name and balances, and the other is a menu.
#pragma once

#include "core/Scope.h"
#include "game/bars/MenuBar.h"
#include "game/club/CrestView.h"
#include "tessel/control/LevelText.h"

namespace club::home {

class HomeInfoBar : public View {
 public:
  HomeInfoBar();
  void onEnable() override;

 private:
  Ui<Image> titleBar{this, "titleBar"}, sign{this, "sign"};
  Ui<CrestView> logo{this, "logo"};
  Ui<Text> playerName{this, "playerName"};
  Ui<LevelText> playerLevel{this, "playerLevel"};
  Ui<Node> expRect{this, "expRect", Size{200, 16}}, expBarRect{expRect, "expBarRect", Size{200, 16}};
  Ui<VmButton> btnStrength{this, "btnStrength"}, btnMoney{this, "btnMoney"}, btnDiamond{this, "btnDiamond"};
  Ui<Text> strength{btnStrength, "strength"}, txtGold{btnMoney, "txtGold"},
      txtDiamond{btnDiamond, "txtDiamond"};
  OptionalUi<VmButton> btnTeamLogo{this, "btnTeamLogo"};
  Scope listeners_{this};

  void showClubAndBalances();
  void showExp(double exp, double expForNextLevel);
  void applySkin();
};

class HomeMenuBar : public View {
 public:
  HomeMenuBar();
  void onEnable() override { showSkinAndButtons(); }

 private:
  Ui<Image> menuBar{this, "menuBar"};
  MenuButtons buttons_{this};
  LinkButtons transfer_;
  Ui<RedDot> transferRedPoint{&transfer_["btnItem"], "transferRedPoint", IsNewFeature{"transfer"}};
  Scope listeners_{this};

  void showSkinAndButtons();
};

}  // namespace club::home
