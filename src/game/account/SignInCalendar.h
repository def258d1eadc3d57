// Shows the daily sign-in rewards. The view updates itself after the player signs in.
//
//   Ui<SignInCalendar> calendar{this, "calendar"};
//   calendar->initView(SignModel{record});
#pragma once

#include "core/Scope.h"
#include "game/account/SignModel.h"
#include "host/TerminalOnlyText.h"
#include "tessel/View.h"

namespace club {

class SignInCalendar : public View {
 public:
  SignInCalendar();
  void initView(const SignModel& model);

  Ui<Node> days{this, "days"}, laterDays{this, "laterDays"}, lastDays{this, "lastDays"};
  Ui<Text> signInfo{this, "signInfo"};
  Ui<Node> cardBg{this, "cardBg"};
  Ui<Node> nextReward{this, "nextReward"};
  Ui<Text> totalSign{this, "totalSign"};
  Ui<TerminalOnlyText> summary{this, "summary"};
  Ui<VmButton> btnSign{this, "btnSign"};
  Ui<Text> signText{btnSign, "signText"};

 private:
  Value record_;
  Scope listeners_{this};

  void updateDays(const SignModel& model);
  void updateSignInStatus(const SignModel& model);
};

}  // namespace club
