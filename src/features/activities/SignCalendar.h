// The calendar of the daily sign-in: all days with their rewards, and the next one with the button that
// signs. It follows by itself when today has been signed.
//
//   Ui<SignCalendar> calendar{this, "calendar"};
//   calendar->initView(SignModel{record});
#pragma once

#include "core/Scope.h"
#include "features/activities/SignModel.h"
#include "tessel/View.h"

namespace club::activities {

class SignCalendar : public View {
 public:
  SignCalendar();
  void initView(const SignModel& model);

  Ui<Node> days{this, "days"}, laterDays{this, "laterDays"}, lastDays{this, "lastDays"};
  Ui<Text> signInfo{this, "signInfo"};  // whether the reward is today's, or tomorrow's once that is done
  Ui<Node> cardBg{this, "cardBg"};      // behind a player among the rewards
  Ui<Node> nextReward{this, "nextReward"};
  Ui<Text> totalSign{this, "totalSign"};  // days signed so far
  Ui<VmButton> btnSign{this, "btnSign"};
  Ui<Text> signText{btnSign, "signText"};

 private:
  Value record_;
  Scope scope_{this};

  void updateDays(const SignModel& model);
  void updateNextReward(const SignModel& model);
};

}  // namespace club::activities
