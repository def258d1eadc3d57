// The content of a dialog. It appears with an animation and closes with one:
//
//   btnConfirm->onClick([this] { close([this] { clickConfirm(); }); });
#pragma once

#include <functional>
#include <memory>

#include "tessel/View.h"
#include "tessel/dialog/DialogFrame.h"

namespace club {

class DialogView : public View {
 public:
  // Closes with the animation, then runs the function. Only the first call counts.
  virtual void close(Then then = {});
  void closeDialog();  // at once
  // Answers whether it dealt with the back key, which else closes the dialog at once.
  virtual bool onBack() { return false; }

  std::shared_ptr<DialogFrame> dialog() const { return dialog_.lock(); }
  bool closing() const { return isClosing_; }
  void opened(const std::shared_ptr<DialogFrame>& frame);

 protected:
  enum class Animation { None, Scale, Slow } animation = Animation::Scale;

 private:
  std::weak_ptr<DialogFrame> dialog_;
  bool isClosing_ = false;
};

// The same animations for other objects. The second one fades, and may be the first.
namespace DialogAnimation {
void appear(Node& scaled, Node* faded = nullptr);
void disappear(Node& scaled, Node* faded = nullptr, Then then = {});
void appearWithSlow(Node& scaled, Node* faded = nullptr);
void disappearWithSlow(Node& scaled, Node* faded = nullptr, Then then = {});
}  // namespace DialogAnimation

}  // namespace club
