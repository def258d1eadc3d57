// The frame around every dialog. Can dim the screen below.
#pragma once

#include <functional>
#include <memory>

#include "host/Graphics.h"
#include "host/Ui.h"

namespace club {

class BaseCtrl;
class DialogView;
using Then = std::function<void()>;  // called after closing; may be empty
// `Overlay` dialogs are above `Camera` dialogs, which can blur everything below.
enum class DialogMode { Overlay, Camera };

class DialogFrame : public View {
 public:
  Ui<Image> ImgShadow{this, "ImgShadow"};

  std::shared_ptr<Node> content;
  std::shared_ptr<BaseCtrl> ctrl;
  bool withShadow = false, touchClose = false;  // `touchClose`: a touch outside the content closes the dialog
  bool blocksBackKey = false;

  // With order 0, the dialog opens above all others without a fixed order
  DialogFrame(DialogMode mode, int fixedOrder);

  const int automaticOrder;  // 0 if the dialog has a fixed order
  int order() const { return canvas->order; }
  void pauseTouches() const;

  void show(std::shared_ptr<BaseCtrl> of);
  using Node::show;

  // `onClosed` receives the answer one frame after the dialog has closed
  Value answer;
  std::function<void(const Value&)> onClosed;

  void close();        // plays the closing animation, if there is one
  void closeDialog();  // closes without an animation
  void back();
  void onPointerClick(const PointerEvent&) override;
  void onDestroy() override;

 private:
  std::shared_ptr<DialogView> dialogView() const;
};

// Closes the dialog at the end of the scope, even if the task is cancelled
struct ScopedDialog {
  std::shared_ptr<DialogFrame> frame;
  explicit ScopedDialog(std::shared_ptr<DialogFrame> held = {}) : frame(std::move(held)) {}
  ScopedDialog(ScopedDialog&&) = default;
  ScopedDialog& operator=(ScopedDialog&& next) noexcept {
    std::swap(frame, next.frame);
    return *this;
  }
  ~ScopedDialog() {
    if (alive(frame)) frame->closeDialog();
  }
};

// Closes the dialog if the task is stopped.
Task<Value> waitForAnswer(std::shared_ptr<DialogFrame> dialog);

}  // namespace club
