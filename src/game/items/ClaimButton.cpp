#include "game/items/ClaimButton.h"

#include <utility>

#include "host/Labels.h"

namespace club {

void ClaimButton::initView(const Value& status, PointerHandler claim) {
  rewardBtn->show(status == RewardStatus::Earned);
  finishIcon->show(isReceived(status));
  notEarnedIcon->show(!rewardBtn->isShown() && !finishIcon->isShown());
  rewardBtn->onClick(std::move(claim));
}

LABELS({"rewardBtn", "collect"});
ICON_LABELS({"notYet", "(not yet)"}, {"finishIcon", "(collected)"});

}  // namespace club
