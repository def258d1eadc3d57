// Plays one animation when a screen opens, and another when the player goes back to the previous screen:
//
//   Ui<ScreenTransitions> clips{this, "animator", "EffectPlayerList", "EffectPlayerListLeave"};
#pragma once

#include "host/Animator.h"
#include "host/Ui.h"

namespace club {

class ScreenTransitions : public View {
 public:
  ScreenTransitions(const char* enterClip, const char* leaveClip, double length = 0.5);
  Task<> leave();

  void onEnable() override;
  static std::shared_ptr<ScreenTransitions> current();

 private:
  Ui<Animator> body;
  const char *enterClip_, *leaveClip_;
  bool hasEntered_ = false;
};

}  // namespace club
