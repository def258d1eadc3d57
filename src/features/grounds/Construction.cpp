#include "features/grounds/Construction.h"

#include "core/Edition.h"
#include "core/Lang.h"
#include "features/grounds/CourtBuildModel.h"
#include "game/reports/CustomEvent.h"
#include "tessel/Poll.h"
#include "tessel/Popups.h"
#include "tessel/control/Timer.h"

namespace club::grounds {
namespace {

void showUnmetCondition(const CourtBuildModel::Condition& condition) {
  if (condition.kind == "League") showToast(trans("need_league_open", condition.requiredLevel));
  if (condition.kind == "Stadium") showToast(trans("need_stadium_open", condition.requiredLevel));
}

void reportBuilding(const Reply& reply) {
  const Value cost = reply.val["cost"];
  if (Edition().reportsDiamondCategories)
    reportDiamondCost(cost, "1", {.phylum = "court", .classfield = "buildUpgrade"});
  else
    report("ConsumeDiamond", "1", cost["num"].num());  // also reports costs in money
}
REPORTS({buildUpgrade.path, reportBuilding}, {buildUpgradeCompleted.path, reportBuilding});

}  // namespace

Task<> upgrade(Value type) {
  const CourtBuildModel grounds;
  if (grounds.isConstructing()) {
    showToast("has_build_upgrading");
    co_return;
  }
  if (const auto condition = grounds.getLevelCondition(type, grounds.getBuildingLevel(type) + 1);
      !condition.isMet) {
    showUnmetCondition(condition);
    co_return;
  }
  const Reply reply = co_await buildUpgrade(type);
  if (!reply.success) co_return;
  grounds.markConstructionStarted(type, reply.val["lvl"].toint(), reply.val["lastTime"]);
}

Task<> finishUpgradeImmediately(Value type) {
  const CourtBuildModel grounds;
  const std::string upgradingType = grounds.getBuildingUnderConstruction();
  if (!upgradingType.empty() && type != upgradingType) {
    showToast("has_build_upgrading_tip");
    co_return;
  }
  // The level may change during the request, so it is read first.
  const int newLevel = grounds.getBuildingLevel(type) + 1;
  const Reply reply = co_await buildUpgradeCompleted();
  if (!reply.success) co_return;
  grounds.markConstructionFinished(type, newLevel);
  go(LevelUpNotice, type, newLevel);
}

Task<> watchConstruction() {
  for (PollDelay retryDelay(minRetryDelay);; co_await nextFrame()) {
    const CourtBuildModel grounds;
    const std::string type = grounds.getBuildingUnderConstruction();
    // Asks the server only after the countdown has ended.
    if (type.empty() || grounds.isConstructing()) continue;
    const int oldLevel = grounds.getBuildingLevel(type);
    const Reply reply = co_await buildInfo().asQuery();
    if (!reply.success) {
      co_await seconds(retryDelay.nextAfter(reply), Clock::Real);
      continue;
    }
    // Intended: no notice appears if the server has already raised the level.
    if (grounds.getConstructionTimeLeftFor(type) > 0 || grounds.getBuildingLevel(type) != oldLevel) continue;
    grounds.markConstructionFinished(type, oldLevel + 1);  // the server still sent the old level
    go(LevelUpNotice, type, oldLevel + 1);
  }
}

}  // namespace club::grounds
