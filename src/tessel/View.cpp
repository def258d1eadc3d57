#include "tessel/View.h"

#include "core/Store.h"

namespace club {

void Secomp::onEnable() {
  enabled_ = true;
  if (started_) callEnabled();
}

void Secomp::start() {
  started_ = true;
  onStarted();
  if (enabled_) callEnabled();
}

void Secomp::callEnabled() {
  onEnabled();
  if (!std::exchange(enabledBefore_, true)) onFirstEnabled();
}

void NewScene::awake() { cache().setGlobalTempData(held<NewScene>(), "MainManager"); }

}  // namespace club
