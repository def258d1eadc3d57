// What every dialog stands in: it dims what lies below, keeps the dialog's place in the order, and closes it.
#pragma once

#include <functional>
#include <memory>

#include "host/Graphics.h"
#include "host/Ui.h"

namespace club {

class BaseCtrl;
class DialogView;
using Then = std::function<void()>;         // what follows once it has closed; may be empty
enum class DialogMode { Overlay, Camera };  // above everything, or among the screens: only these blur

class DialogFrame : public View {
 public:
  Ui<Image> ImgShadow{this, "ImgShadow"};

  std::shared_ptr<Node> content;
  std::shared_ptr<BaseCtrl> ctrl;               // of its content, if it has one
  bool withShadow = false, touchClose = false;  // by a touch beside the content
  bool blocksBackKey = false;

  DialogFrame(DialogMode mode, int fixedOrder);  // above all others if that is 0

  const int sortOrder;  // among the others; 0 if it has a fixed one
  int order() const { return canvas->order; }
  void pauseTouches() const;  // as it comes and goes

  void show(std::shared_ptr<BaseCtrl> of);  // binds it to the content
  using Node::show;

  // For whoever asked. He is told a frame after the dialog has gone.
  Value answer;
  std::function<void(const Value&)> onClosed;

  void close();        // with its animation, if it has one
  void closeDialog();  // at once
  void back();         // the back key
  void onPointerClick(const PointerEvent&) override;
  void onDestroy() override;

 private:
  std::shared_ptr<DialogView> dialogView() const;
};

// Closes a dialog with the task that holds it, so that one that ends early leaves nothing open.
struct HeldDialog {
  std::shared_ptr<DialogFrame> frame;
  explicit HeldDialog(std::shared_ptr<DialogFrame> held = {}) : frame(std::move(held)) {}
  HeldDialog(HeldDialog&&) = default;
  HeldDialog& operator=(HeldDialog&& next) noexcept {
    std::swap(frame, next.frame);
    return *this;
  }
  ~HeldDialog() {
    if (alive(frame)) frame->closeDialog();
  }
};

// What the dialog answered by the time when it has closed; absent if it did not. It closes with the task.
Task<Value> answerOf(std::shared_ptr<DialogFrame> dialog);

}  // namespace club
