// The frame around a dialog. It closes the dialog and delivers the dialog's answer.
#pragma once

#include <functional>
#include <memory>

#include "host/Graphics.h"
#include "host/Ui.h"

namespace club {

class BaseCtrl;
class DialogView;
using NextStep = std::function<void()>;
// An `Overlay` dialog doesn't blur the screen behind it.
enum class DialogMode { Overlay, Camera };

class DialogFrame : public View {
 public:
  Ui<Image> ImgShadow{this, "ImgShadow"};

  std::shared_ptr<Node> content;
  std::shared_ptr<BaseCtrl> ctrl;
  bool withShadow = false, closesOnOutsideTouch = false;
  bool isWaitDialog = false;

  DialogFrame(DialogMode mode, int fixedOrder);

  const int automaticOrder;  // 0 if the order is fixed
  int order() const { return canvas->order; }
  void pauseTouches() const;

  void bindCtrl(std::shared_ptr<BaseCtrl> newCtrl);

  // `onClosed` receives the answer one frame after the dialog has closed
  Value answer;
  std::function<void(const Value&)> onClosed;

  void close();
  void closeDialog();  // closes without an animation
  void back();
  void onPointerClick(const PointerEvent&) override;
  void onDestroy() override;

 private:
  std::shared_ptr<DialogView> dialogView() const;
};

// Closes its dialog at the end of the scope.
struct ScopedDialog {
  std::shared_ptr<DialogFrame> frame;
  explicit ScopedDialog(std::shared_ptr<DialogFrame> dialog = {}) : frame(std::move(dialog)) {}
  ScopedDialog(ScopedDialog&&) = default;
  ScopedDialog& operator=(ScopedDialog&& next) noexcept {
    std::swap(frame, next.frame);
    return *this;
  }
  ~ScopedDialog() {
    if (isAlive(frame)) frame->closeDialog();
  }
};

// Returns the dialog's answer. If the waiting task is stopped, the dialog closes.
Task<Value> waitForAnswer(std::shared_ptr<DialogFrame> dialog);

}  // namespace club
