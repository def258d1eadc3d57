#include "features/grounds/BuildingButton.h"

#include <utility>

#include "core/Format.h"
#include "features/grounds/CourtBuildModel.h"
#include "libs/Durations.h"
#include "libs/Text.h"
#include "tessel/control/Timer.h"
#include "tessel/control/addPart.h"

namespace club::grounds {
namespace {

constexpr double borderTime = 3;
const Value gray = Value::list({0.6, 0.6, 0.6, 1});

std::string prefabPath(const std::string& name) {
  return name.empty() ? "" : "Assets/MorvaneRes/Game/Models/PitchBuild/Prefab/" + name + ".prefab";
}

// An effect's name has zeros at the end, but its clip doesn't.
std::string clipOf(const std::string& effectName) {
  return effectName.substr(0, effectName.find_last_not_of('0') + 1);
}

}  // namespace

BuildingButton::BuildingButton(const char* type, ScreenCall dialog)
    : type_(type), borderClip_(clipOf(getBuildingBorderEffectName(type))) {
  border->model = prefabPath(getBuildingBorderEffectName(type));
  borderAnimator->add({.name = borderClip_, .length = borderTime});
  borderAnimator->add({.name = borderClip_ + "_R", .length = borderTime});
  border->hide();
  finish->hide();
  onClick([dialog] { go(dialog); });
}

void BuildingButton::draw() {
  const CourtBuildModel grounds;
  const int lvl = grounds.getBuildingLevel(type_);
  const bool wasUnderConstruction =
      std::exchange(isUnderConstruction_, grounds.getConstructionTimeLeftFor(type_) > 0);
  if (grounds.isConstructing()) finish->hide();
  if (isUnderConstruction_ && !wasUnderConstruction) playStartAnimation();
  if (wasUnderConstruction && !isUnderConstruction_) finishAnimation_ = run(playFinishAnimation());
  showBuilding(lvl);
  showStatus(lvl);
}

void BuildingButton::showBuilding(int atLevel) {
  const Value row = buildingRow(type_, atLevel);
  body->model = prefabPath(row["resIndex"].text());
  smallObjects->model = isUnderConstruction_ ? prefabPath(row["effectRes"].text()) : "";
  body->clearChildrenNow();
  if (!isUnderConstruction_) return;
  for (const std::string& nodeName : split(row["buildingNode"].text(), "|"))
    addPart<Prop>(*body, nodeName)->material.set("_Color", gray);
}

void BuildingButton::showStatus(int atLevel) {
  const CourtBuildModel grounds;
  const bool hasLevels = buildingRow(type_, 0).isRecord();  // the technology hall has none
  shownLevel = hasLevels ? std::optional(atLevel) : std::nullopt;
  level->set(atLevel);
  level->show(hasLevels);
  levelSign->show(canUpgrade());
  upgradeLabel->show(!grounds.isConstructing());
  building->show(isUnderConstruction_ || grounds.getChildConstructionTimeLeft(type_) > 0);
  if (!building->isShown()) return countdown_.stop();
  countdown_ = run(countDown(grounds.getConstructionEndTime(), [this](double secondsLeft) {
    time->set(formatTimeClock(secondsLeft, secondsPerHour));
    timeBar->fill = CourtBuildModel().getConstructionProgress();
  }));
}

bool BuildingButton::canUpgrade() const {
  const CourtBuildModel grounds;
  if (type_ == CourtBuildType::TechnologyHallBuild)
    return !grounds.isConstructing() && grounds.canUpgradeAnyChild(type_);
  return !isUnderConstruction_ && grounds.getLevelCondition(type_, grounds.getBuildingLevel(type_) + 1).isMet;
}

void BuildingButton::playStartAnimation() {
  finishAnimation_.stop();
  border->show();
  borderAnimator->play(borderClip_);
}

Task<> BuildingButton::playFinishAnimation() {
  finish->show();
  co_await borderAnimator->play(borderClip_ + "_R");
  border->hide();
}

ICON_LABELS({"levelSign", ""}, {"EffectFinish", ""});

LABELS({"building/time", "(construction ends in #)"});

}  // namespace club::grounds
