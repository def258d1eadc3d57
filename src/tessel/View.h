// Base classes for views that react when they appear, and for the root views of scenes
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
  bool hasStarted_ = false, isEnabled_ = false, hasBeenEnabled_ = false;
  void callEnabled();
};

// The root view of a scene file. It puts itself into the store, where the scene stack finds it.
class SceneRoot : public LifecycleView {
 public:
  void awake() override;
};

}  // namespace club
