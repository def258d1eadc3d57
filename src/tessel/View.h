// Includes the headers that most views need.
#pragma once

#include "core/Callback.h"
#include "core/Scope.h"
#include "host/Animator.h"
#include "host/Graphics.h"
#include "host/Modules.h"
#include "host/Time.h"
#include "host/Ui.h"
#include "tessel/BackButton.h"
#include "tessel/VmButton.h"

namespace club {

class LifecycleView : public View {
 public:
  virtual void onStarted() {}  // called once, before the first `onEnabled`
  virtual void onEnabled() {}
  virtual void onFirstEnabled() {}  // called once, after the first `onEnabled`

  void start() override;
  void onEnable() override;

 private:
  bool hasStarted_ = false, wasOnEnableCalled_ = false, wasOnFirstEnabledCalled_ = false;
  void callEnabled();
};

}  // namespace club
