// The clips by which a screen enters and leaves. Whoever goes back from it, by a button, the back key or
// `back()`, sees the second one first; a screen that it opened itself doesn't, and finds it as it was.
//
//   Ui<ScreenClips> clips{this, "animator", "EffectPlayerList", "EffectPlayerListLeave"};
#pragma once

#include "host/Animator.h"
#include "host/Ui.h"

namespace club {

class ScreenClips : public View {
 public:
  ScreenClips(const char* enter, const char* leave, double length = 0.5);
  Task<> leave();  // for a screen that goes on to another one

  void onEnable() override;
  static std::shared_ptr<ScreenClips> current();  // of a screen that hasn't left yet, or null

 private:
  Ui<Animator> body_;
  const char *enter_, *leave_;
  bool isInside_ = false;
};

}  // namespace club
