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

  Ui<Node> days{this, "days"};
  Ui<Node> nextReward{this, "nextReward"};  // today's, or tomorrow's once that is done
  Ui<VmButton> btnSign{this, "btnSign"};

 private:
  Value record_;
  Scope always_{this};
};

}  // namespace club::activities
