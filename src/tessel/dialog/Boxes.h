// Message boxes, and a dialog for debug information
#pragma once

#include "tessel/Popups.h"
#include "tessel/dialog/DialogView.h"

namespace club {

// The box's answer is the number of the pressed button.
class GeneralBox : public DialogView {
 public:
  Ui<Text> title{this, "title"}, content{this, "content"};
  Ui<VmButton> button1{this, "button1"}, button2{this, "button2"}, btnClose{this, "close"};
  Ui<Text> button1Text{button1, "button1Text"}, button2Text{button2, "button2Text"};

  void initView(DialogBoxData data);
  void start() override;
  bool isCancelButton(const Node& button) const;

 protected:
  DialogBoxData data_;
  NextStep answerWith(int button);
};

class MessageBox : public GeneralBox {
 public:
  bool onBack() override;
};

class DebugDialog : public DialogView {
 public:
  Ui<Text> text{this, "text"};
  Ui<VmButton> btnClose{this, "close"};
  void start() override;
};

}  // namespace club
