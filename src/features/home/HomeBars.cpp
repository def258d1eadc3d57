#include "features/home/HomeBars.h"

#include <algorithm>

#include "core/Format.h"
#include "game/Screens.h"
#include "game/account/LevelNotices.h"
#include "game/account/PlayerInfoModel.h"
#include "game/bars/InfoBar.h"
#include "game/club/ClubSkin.h"
#include "host/Labels.h"

namespace club::home {
namespace {

const ScreenLinks links = {{"btnItem", TransferMarket, "transfer"}};

constexpr double edge = 5, roundEnd = 16, shiftPerPixel = 0.7;

}  // namespace

HomeInfoBar::HomeInfoBar() {
  for (VmButton* button : {&*btnStrength, &*btnMoney, &*btnDiamond}) linkToScreenByName(*button);
  if (btnTeamLogo) linkToScreenByName(*btnTeamLogo);
  listeners_.on(PlayerInfo, [this] { showClubAndBalances(); });
  listeners_.on(UpdateSuitSkin, [this] { applySkin(); });
}

void HomeInfoBar::onEnable() {
  showClubAndBalances();
  applySkin();
}

void HomeInfoBar::showClubAndBalances() {
  const PlayerInfoModel me;
  playerName->setUserText(me.getName());
  playerLevel->set("Lv:", me.getLevel());
  strength->set(energyText(me));
  txtGold->set(formatNumWithUnit(me.getMoney()));
  txtDiamond->set(me.getDiamond());
  showExp(me.getExp(), me.getLevelUpExp());
}

void HomeInfoBar::showExp(double exp, double expForNextLevel) {
  const double width =
      expRect->size.x * (expForNextLevel > 0 ? std::clamp(exp / expForNextLevel, 0.0, 1.0) : 1);
  expBarRect->size.x = width;
  // The frame's left end is round, so a bar moves to the right if half its width is less than `roundEnd`.
  expBarRect->position = {edge + std::max(0.0, roundEnd - width / 2) * shiftPerPixel, 0};
}

void HomeInfoBar::applySkin() {
  const ClubSkin& skin = clubSkin();
  titleBar->color = skin.infoBar;
  sign->spriteOverride = skin.sign;
  sign->show(!skin.sign.empty());
  logo->initView(PlayerInfoModel().getTeamLogo());
}

HomeMenuBar::HomeMenuBar() : transfer_(this, links) {
  listeners_.on(UserLevelUp, [this] { showSkinAndButtons(); });
  listeners_.on(UpdateSuitSkin, [this] { showSkinAndButtons(); });
}

void HomeMenuBar::showSkinAndButtons() {
  menuBar->spriteOverride = clubSkin().menuBar;
  transfer_["btnItem"].show(PlayerInfoModel().isTransferOpen());
  buttons_.playersRedPoint->update();
}

LABELS({"btnActivity", "activities"}, {"btnItem", "transfer market"}, {"btnTeamLogo", "profile"},
       {"homeInfoView/playerLevel", "squad Lv.#"}, {"homeInfoView/titleBar", hiddenLabel},
       {"homeInfoView/btnStrength", "energy"}, {"homeInfoView/strength", "energy"});

}  // namespace club::home
