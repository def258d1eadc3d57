// The content of a dialog, with animations for opening and closing:
//
//   btnConfirm->onClick([this] { close([this] { clickConfirm(); }); });
#pragma once

#include <memory>

#include "tessel/View.h"
#include "tessel/dialog/DialogFrame.h"

namespace club {

class DialogView : public View {
 public:
  // Calls `then` after the closing animation. Calling `close` again has no effect.
  virtual void close(NextStep then = {});
  void closeDialog();  // without an animation
  // Called when the player presses the back key. Return true if the key has been handled.
  virtual bool onBack() { return false; }

  std::shared_ptr<DialogFrame> dialog() const { return dialog_.lock(); }
  bool isClosing() const { return isClosing_; }
  void onOpened(const std::shared_ptr<DialogFrame>& frame);

 protected:
  enum class Animation { None, Scale, Slow } animation = Animation::Scale;

 private:
  std::weak_ptr<DialogFrame> dialog_;
  bool isClosing_ = false;
};

namespace DialogAnimation {
void appear(Node& scaled, Node* faded = nullptr);
void disappear(Node& scaled, Node* faded = nullptr, NextStep then = {});
void appearSlowly(Node& scaled, Node* faded = nullptr);
void disappearSlowly(Node& scaled, Node* faded = nullptr, NextStep then = {});
}  // namespace DialogAnimation

}  // namespace club
