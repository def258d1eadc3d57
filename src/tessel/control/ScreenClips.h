// Animations for entering and leaving a screen. The second one plays when the player goes back.
//
//   Ui<ScreenClips> clips{this, "animator", "EffectPlayerList", "EffectPlayerListLeave"};
#pragma once

#include "host/Animator.h"
#include "host/Ui.h"

namespace club {

class ScreenClips : public View {
 public:
  ScreenClips(const char* enter, const char* leave, double length = 0.5);
  Task<> leave();  // for screens that play the second animation before opening another screen

  void onEnable() override;
  // Returns null if the current screen has no animations or is already closing
  static std::shared_ptr<ScreenClips> current();

 private:
  Ui<Animator> body_;
  const char *enterClip_, *leaveClip_;
  bool hasEntered_ = false;
};

}  // namespace club
