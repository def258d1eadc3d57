#include "features/peak/PeakBar.h"

#include "game/account/PlayerInfoModel.h"
#include "game/bars/InfoBar.h"
#include "game/pay/Currency.h"
#include "host/Labels.h"

namespace club::peak {

PeakBar::PeakBar() {
  linkToScreenByName(*btnDiamond);
  listeners_.on(PlayerInfo, [this] { showBalances(); });
  showBalances();
}

void PeakBar::showBalances() {
  const PlayerInfoModel me;
  txtPeakPoints->set(balanceOf("pp"));
  txtDiamond->set(me.getDiamond());
}

LABELS({"txtPp", "peak points"});

}  // namespace club::peak
