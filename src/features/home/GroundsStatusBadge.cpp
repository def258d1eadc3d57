#include "features/home/GroundsStatusBadge.h"

#include "core/Format.h"
#include "features/grounds/CourtBuildModel.h"
#include "game/account/Unlock.h"
#include "host/Labels.h"
#include "libs/Durations.h"
#include "tessel/control/Timer.h"

namespace club::home {

Task<> GroundsStatusBadge::showStatus() {
  const CourtBuildModel grounds;
  const bool isOpen = isUnlocked("building");
  if (isOpen && grounds.isConstructing()) {
    showOnly(*courtBuilding);
    co_await countDown(grounds.getConstructionEndTime(), [this](double secondsLeft) {
      courtTime->set(formatTimeClock(secondsLeft, secondsPerHour));
    });
  }
  showOnly(isOpen && grounds.canUpgradeAnyBuilding() ? *courtCanUp : *courtNormal);
}

void GroundsStatusBadge::showOnly(const Node& state) {
  for (Node* each : {&*courtNormal, &*courtBuilding, &*courtCanUp}) each->show(each == &state);
}

LABELS({"courtTime", "ready in"});

ICON_LABELS({"courtNormal", ""}, {"courtCanUp", "(upgrade available)"});

}  // namespace club::home
