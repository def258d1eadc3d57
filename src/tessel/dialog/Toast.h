// A short message that disappears after a second, and doesn't block touches.
#pragma once

#include "core/EventSystem.h"
#include "host/Tween.h"
#include "tessel/dialog/DialogView.h"

namespace club {

inline constexpr Event<> ToastDestroy{"ToastDestroy"};

class ToastPageView : public DialogView {
 public:
  Ui<Node> content{this, "content"};
  Ui<Text> toastText{content, "toastText"};

  ToastPageView() { animation = Animation::None; }
  void initView(const std::string& message, const Vec2* position);
  void awake() override;
  void start() override { run(showBriefly()); }
  void onDestroy() override { send(ToastDestroy); }

 private:
  std::optional<Tween> slideTween_;
  bool isLeaving_ = false;

  Task<> showBriefly();
  Task<> leave();
  void moveUp();
};

}  // namespace club
