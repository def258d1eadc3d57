#include "tessel/View.h"

#include <utility>

namespace club {

void LifecycleView::onEnable() {
  wasOnEnableCalled_ = true;
  if (hasStarted_) callEnabled();
}

void LifecycleView::start() {
  hasStarted_ = true;
  onStarted();
  if (wasOnEnableCalled_) callEnabled();
}

void LifecycleView::callEnabled() {
  onEnabled();
  if (!std::exchange(wasOnFirstEnabledCalled_, true)) onFirstEnabled();
}

}  // namespace club
