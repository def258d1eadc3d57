#include "game/bars/InfoBar.h"

#include "core/Format.h"
#include "core/Lang.h"
#include "game/Screens.h"
#include "game/account/PlayerInfoModel.h"
#include "game/bars/ScreenLinks.h"
#include "game/pay/Currency.h"
#include "host/Labels.h"
#include "rules/GameRules.h"
#include "tessel/Popups.h"

namespace club {
namespace {

const ScreenLinks links = {
    {"btnMoney", Shop("item")},
    {"btnDiamond", Recharge},
    {"btnBlackDiamond", Recharge("", 0, true)},
    {"btnStrength", BuyEnergy},
    {"btnTeamLogo", [] { return ShowManager(PlayerInfoModel().getID(), PlayerInfoModel().getSID()); }},
};

}  // namespace

std::string energyText(const PlayerInfoModel& me) {
  return Value(me.getEnergy()).text() + '/' + std::to_string(energyCap);
}

void linkToScreenByName(VmButton& button) {
  button.onClick([&place = *links.find(button.objectName)] { go(place); });
}

InfoBar::InfoBar(Options options) {
  luckyArea->show(options.showsLuckyPoints);
  blackDiamond->show(options.replacesEnergyWithBlackDiamonds);
  strength->show(!options.replacesEnergyWithBlackDiamonds);
  for (VmButton* button : {&*btnMoney, &*btnDiamond, &*btnBlackDiamond}) linkToScreenByName(*button);
  btnStrength->onClick([options] { go(BuyEnergy, !options.showsEventInEnergyDialog); });
  btnLucky->onClick([] { showAlertPop(trans("lucky"), trans("store_lucky")); });
  listeners_.on(PlayerInfo, [this] { showBalances(); });
}

void InfoBar::showBalances() {
  const PlayerInfoModel me;
  txtStrength->set(energyText(me));
  txtGold->set(formatNumWithUnit(me.getMoney()));
  txtDiamond->set(me.getDiamond());
  txtLucky->set(balanceOf("lucky"));
  txtBlackDiamond->set(balanceOf("bkd"));
}

LABELS({"txtStrength", "energy"}, {"btnLucky", "lucky points"}, {"txtLucky", "lucky points"},
       {"strength/btnStrength", "energy"}, {"txtGold", "money"});

ROLES({"infoBar", barRole}, {"infoBarBox", barRole});

}  // namespace club
