#include "features/grounds/Construction.h"

#include "core/Config.h"
#include "core/Lang.h"
#include "features/grounds/CourtBuildModel.h"
#include "game/reports/CustomEvent.h"
#include "game/requests/Build.h"
#include "tessel/Poll.h"
#include "tessel/Popups.h"
#include "tessel/control/Timer.h"

namespace club::grounds {
namespace {

void tellCondition(const CourtBuildModel::Condition& condition) {
  if (condition.kind == "League") showToast(trans("need_league_open", condition.required));
  if (condition.kind == "Stadium") showToast(trans("need_stadium_open", condition.required));
}

// Most editions report the cost as diamonds, whatever the currency.
void reportBuilding(const Reply& built) {
  const Value cost = built.val["cost"];
  if (edition("lang_orv"))
    reportCost(cost, "1", {.phylum = "court", .classfield = "buildUpgrade"});
  else
    report("ConsumeDiamond", "1", cost["num"].num());
}
REPORTS({req::buildUpgrade.path, reportBuilding}, {req::buildUpgradeCompleted.path, reportBuilding});

}  // namespace

Task<> upgrade(Value type) {
  const CourtBuildModel grounds;
  if (grounds.hasBuildUpgrading()) {
    showToast("has_build_upgrading");
    co_return;
  }
  if (const auto next = grounds.isBuildOpen(type, grounds.getBuildLevel(type) + 1); !next.met) {
    tellCondition(next);
    co_return;
  }
  const Reply begun = co_await req::buildUpgrade(type);
  if (!begun.success) co_return;
  grounds.markConstructionStarted(type, begun.val["lvl"].toint(), begun.val["lastTime"]);
}

Task<> finishUpgradeImmediately(Value type) {
  const CourtBuildModel grounds;
  const std::string raised = grounds.getBuildUpgradingType();
  if (!raised.empty() && type != raised) {
    showToast("has_build_upgrading_tip");
    co_return;
  }
  // Reads the level now, because it may change during the request
  const int next = grounds.getBuildLevel(type) + 1;
  const Reply finished = co_await req::buildUpgradeCompleted();
  if (!finished.success) co_return;
  grounds.markConstructionFinished(type, next);
  go(LevelUpNotice, type, next);
}

Task<> watchConstruction() {
  for (Pause untilAsked(minRetryDelay);; co_await nextFrame()) {
    const CourtBuildModel grounds;
    const std::string type = grounds.getBuildUpgradingType();
    if (type.empty() || grounds.hasBuildUpgrading()) continue;
    const int before = grounds.getBuildLevel(type);
    const Reply now = co_await req::buildInfo().asQuestion();
    if (!now.success) {
      co_await seconds(untilAsked.after(now), Clock::Real);
      continue;
    }
    if (grounds.getBuildTime(type) > 0 || grounds.getBuildLevel(type) != before) continue;
    grounds.markConstructionFinished(type, before + 1);  // the server still sent the old level
    go(LevelUpNotice, type, before + 1);
  }
}

}  // namespace club::grounds
