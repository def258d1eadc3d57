#include "tessel/dialog/Boxes.h"

#include "host/Labels.h"
#include "tessel/Sounds.h"

namespace club {

REGISTER_VIEW(GeneralBox, "ui/control/dialog/GeneralBox",
              "Assets/MorvaneRes/Game/UI/Control/Dialog/GeneralBox.prefab");
REGISTER_VIEW(MessageBox, "ui/control/dialog/MessageBox",
              "Assets/MorvaneRes/Game/UI/Control/Dialog/MessageBox.prefab");
REGISTER_VIEW(DebugDialog, "ui/control/dialog/DebugDialog",
              "Assets/MorvaneRes/Game/UI/Control/Dialog/DebugDialog.prefab");

void GeneralBox::initView(DialogBoxData data) {
  data_ = std::move(data);
  title->set(data_.title);
  content->set(data_.content);
  content->alignment = data_.textAlignment;
  if (data_.width > 0) content->size.x = data_.width;
  button1Text->set(data_.button1Text);
  button2Text->set(data_.button2Text);
  button1->show(!data_.button1Text.empty());
  button2->show(!data_.button2Text.empty());
  btnClose->show(!data_.hideCloseIcon);
  if (data_.autoCloseTime > 0)
    run([this]() -> Task<> {
      co_await seconds(data_.autoCloseTime);
      close();
    });
}

void GeneralBox::start() {
  button1->onClick([this] { close(answerWith(1)); });
  button2->onClick([this] { close(answerWith(2)); });
  btnClose->onClick([this] { close(); });
  UISoundManager::play("promptWindow", 1);
}

bool GeneralBox::isCancelButton(const Node& button) const {
  return data_.cancelButton != 0 && &button == &*(data_.cancelButton == 1 ? button1 : button2);
}

// Sets the dialog's answer, and returns the function to call next.
NextStep GeneralBox::answerWith(int button) {
  dialog()->answer = button;
  return button == 1 ? data_.onButton1Clicked : data_.onButton2Clicked;
}

// Unlike a tap on the button, the back key calls the function before the box closes, and skips the animation.
// This is intended.
bool MessageBox::onBack() {
  if (button1->isShown() == button2->isShown()) return false;
  if (const NextStep then = answerWith(button1->isShown() ? 1 : 2)) then();
  closeDialog();
  return true;
}

void DebugDialog::start() {
  btnClose->onClick([this] { closeDialog(); });
}

LABELS({"GeneralBox", "#"}, {"GeneralBox/title", hiddenLabel}, {"MessageBox", "#"},
       {"MessageBox/title", hiddenLabel});

ROLES({"button2", mainActionRole});

}  // namespace club
