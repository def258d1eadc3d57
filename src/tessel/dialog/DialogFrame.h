// The frame around every dialog. Dims the screen below, and opens and closes the content.
#pragma once

#include <functional>
#include <memory>

#include "host/Graphics.h"
#include "host/Ui.h"

namespace club {

class BaseCtrl;
class DialogView;
using Then = std::function<void()>;  // called after closing; may be empty
// `Camera` dialogs are above the screens, and can blur everything below them. `Overlay` dialogs are above
// both.
enum class DialogMode { Overlay, Camera };

class DialogFrame : public View {
 public:
  Ui<Image> ImgShadow{this, "ImgShadow"};

  std::shared_ptr<Node> content;
  std::shared_ptr<BaseCtrl> ctrl;               // the content's controller, or null
  bool withShadow = false, touchClose = false;  // `touchClose`: a touch outside the content closes the dialog
  bool blocksBackKey = false;

  // If `fixedOrder` is 0, the dialog opens above all dialogs without a fixed order
  DialogFrame(DialogMode mode, int fixedOrder);

  const int sortOrder;  // drawing order among the dialogs; 0 if the dialog has a fixed order
  int order() const { return canvas->order; }
  void pauseTouches() const;  // called when the dialog opens and closes

  void show(std::shared_ptr<BaseCtrl> of);  // connects the controller to the content
  using Node::show;

  // The dialog's answer, and a function that receives it one frame after the dialog has closed
  Value answer;
  std::function<void(const Value&)> onClosed;

  void close();        // plays the closing animation, if there is one
  void closeDialog();  // closes without an animation
  void back();         // called for the back key
  void onPointerClick(const PointerEvent&) override;
  void onDestroy() override;

 private:
  std::shared_ptr<DialogView> dialogView() const;
};

// Closes the dialog in the destructor, so that a cancelled task leaves no dialog open.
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

// Waits until the dialog has closed, and returns its answer or an absent value. If the task is stopped,
// closes the dialog.
Task<Value> waitForAnswer(std::shared_ptr<DialogFrame> dialog);

}  // namespace club
