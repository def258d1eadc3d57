#include "tessel/View.h"

#include "core/Store.h"

namespace club {

void SceneComponent::onEnable() {
  enabled_ = true;
  if (started_) callEnabled();
}

void SceneComponent::start() {
  started_ = true;
  onStarted();
  if (enabled_) callEnabled();
}

void SceneComponent::callEnabled() {
  onEnabled();
  if (!std::exchange(enabledBefore_, true)) onFirstEnabled();
}

void NewScene::awake() { cache().setGlobalTempData(held<NewScene>(), "MainManager"); }

}  // namespace club
