// The calendar of the daily sign-in: all days with their rewards, and a button to sign in. The calendar
// updates itself after the player has signed in.
//
//   Ui<SignInCalendar> calendar{this, "calendar"};
//   calendar->initView(SignModel{record});
#pragma once

#include "core/Scope.h"
#include "features/activities/SignModel.h"
#include "host/ToldText.h"
#include "tessel/View.h"

namespace club::activities {

class SignInCalendar : public View {
 public:
  SignInCalendar();
  void initView(const SignModel& model);

  Ui<Node> days{this, "days"}, laterDays{this, "laterDays"}, lastDays{this, "lastDays"};
  Ui<Text> signInfo{this, "signInfo"};  // says whether the next reward is available today or tomorrow
  Ui<Node> cardBg{this, "cardBg"};      // shown behind a card reward
  Ui<Node> nextReward{this, "nextReward"};
  Ui<Text> totalSign{this, "totalSign"};  // number of sign-ins in this calendar
  Ui<ToldText> summary{this, "summary"};  // all days and their rewards
  Ui<VmButton> btnSign{this, "btnSign"};
  Ui<Text> signText{btnSign, "signText"};

 private:
  Value record_;
  Scope listeners_{this};

  void updateDays(const SignModel& model);
  void updateNextReward(const SignModel& model);
};

}  // namespace club::activities
