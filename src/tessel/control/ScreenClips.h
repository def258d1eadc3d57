// Animations for entering and leaving a screen. The second animation plays when the player goes back, by a
// button, the back key or `back()`. Usually, no animation plays when the player opens another screen or comes
// back from it.
//
//   Ui<ScreenClips> clips{this, "animator", "EffectPlayerList", "EffectPlayerListLeave"};
#pragma once

#include "host/Animator.h"
#include "host/Ui.h"

namespace club {

class ScreenClips : public View {
 public:
  ScreenClips(const char* enter, const char* leave, double length = 0.5);
  Task<> leave();  // plays the second animation; for screens that play it before opening another screen

  void onEnable() override;
  // Returns the animations of the current screen, or null if the screen has none or is already closing
  static std::shared_ptr<ScreenClips> current();

 private:
  Ui<Animator> body_;
  const char *enterClip_, *leaveClip_;
  bool hasEntered_ = false;
};

}  // namespace club
