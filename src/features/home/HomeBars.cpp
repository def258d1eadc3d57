#include "features/home/HomeBars.h"

#include <algorithm>

#include "core/Format.h"
#include "game/Screens.h"
#include "game/account/LevelNotices.h"
#include "game/account/PlayerInfoModel.h"
#include "game/bars/InfoBar.h"
#include "game/club/ClubSkin.h"
#include "host/Words.h"

namespace club::home {
namespace {

const Leads leads = {{"btnItem", TransferMarket, "transfer"}};

// The bar of experience keeps its round ends: a short one moves in from the edge.
constexpr double edge = 5, roundEnd = 16, moveIn = 0.7;

}  // namespace

HomeInfoBar::HomeInfoBar() {
  for (VmButton* button : {&*btnStrength, &*btnMoney, &*btnDiamond}) leadToMore(*button);
  if (btnTeamLogo) leadToMore(*btnTeamLogo);
  always_.on(PlayerInfo, [this] { showValues(); });
  always_.on(UpdateSuitSkin, [this] { wearSkin(); });
}

void HomeInfoBar::onEnable() {
  showValues();
  wearSkin();
}

void HomeInfoBar::showValues() {
  const PlayerInfoModel me;
  playerName->say(me.getName());
  playerLevel->set("Lv:" + std::to_string(me.getLevel()));
  strength->set(energyText(me));
  txtGold->set(formatNumWithUnit(me.getMoney()));
  txtDiamond->set(me.getDiamond());
  showExp(me.getExp(), me.getLevelUpExp());
}

// At the top level there may be nothing left to reach.
void HomeInfoBar::showExp(double exp, double needed) {
  const double width = expRect->size.x * (needed > 0 ? std::clamp(exp / needed, 0.0, 1.0) : 1);
  expBarRect->size.x = width;
  expBarRect->position = {edge + std::max(0.0, roundEnd - width / 2) * moveIn, 0};
}

// The kit decides which crest there is.
void HomeInfoBar::wearSkin() {
  const ClubSkin& skin = clubSkin();
  titleBar->color = skin.infoBar;
  sign->overrideSprite = skin.sign;
  sign->show(!skin.sign.empty());
  logo->initView(PlayerInfoModel().getTeamLogo());
}

HomeMenuBar::HomeMenuBar() : transfer(this, leads) {
  always_.on(UserLevelUp, [this] { onEnable(); });
  always_.on(UpdateSuitSkin, [this] { onEnable(); });
}

void HomeMenuBar::onEnable() {
  menuBar->overrideSprite = clubSkin().menuBar;
  transfer["btnItem"].show(PlayerInfoModel().isTransferOpen());
  buttons.playersRedPoint->update();
}

WORDS({"btnActivity", "activities"}, {"btnItem", "transfer market"}, {"btnTeamLogo", "profile"},
      {"homeInfoView/playerLevel", "#"});

}  // namespace club::home
