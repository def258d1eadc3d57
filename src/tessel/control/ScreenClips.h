// Animations for entering and leaving a screen. The second one plays before the player goes back, by a
// button, the back key or `back()`. Neither plays when the screen opens another one and comes back.
//
//   Ui<ScreenClips> clips{this, "animator", "EffectPlayerList", "EffectPlayerListLeave"};
#pragma once

#include "host/Animator.h"
#include "host/Ui.h"

namespace club {

class ScreenClips : public View {
 public:
  ScreenClips(const char* enter, const char* leave, double length = 0.5);
  Task<> leave();  // call it before going on to another screen

  void onEnable() override;
  // Those of the current screen, or null; also null if they are leaving already
  static std::shared_ptr<ScreenClips> current();

 private:
  Ui<Animator> body_;
  const char *enter_, *leave_;
  bool isInside_ = false;
};

}  // namespace club
