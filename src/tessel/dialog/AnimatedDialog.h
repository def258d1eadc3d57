// A dialog with its own animations for opening and closing:
//
//   struct LetterView : AnimatedDialog {
//     LetterView() : AnimatedDialog("MoveIn", "MoveOut") {}
//   };
#pragma once

#include "tessel/ScreenReady.h"
#include "tessel/dialog/DialogView.h"

namespace club {

class AnimatedDialog : public DialogView {
 public:
  Ui<Animator> animator;

  AnimatedDialog(const char* enterClip, const char* leaveClip)
      : animator(this, "animator", Clips{{enterClip, clipLength}, {leaveClip, clipLength}}),
        enterClip_(enterClip),
        leaveClip_(leaveClip) {
    animation = Animation::None;
  }
  void start() override {
    run([this]() -> Task<> {
      const ClickLock entering{this};
      co_await animator->play(enterClip_);
    });
  }
  void close(NextStep then = {}) override {
    if (std::exchange(isLeaving_, true)) return;
    run([this, then]() -> Task<> {
      const ClickLock lock{this};
      co_await animator->play(leaveClip_);
      DialogView::close(then);
    });
  }
  bool onBack() override {
    close();
    return true;
  }

 private:
  static constexpr double clipLength = 0.5;
  const char *enterClip_, *leaveClip_;
  bool isLeaving_ = false;
};

}  // namespace club
