// The play modes as a panel of their own: which are open, the league's class, and in turn what is on for a
// while. Nothing shows it yet. The screen that will says how it leaves before another one comes:
//
//   Ui<ModeOptions> modes{this, "modes"};
//   view->modes->moveOut = [this] { return leaveClip(); };
//   view->modes->showOptions({.challenge = event["remainTime"].num()});
#pragma once

#include <functional>
#include <vector>

#include "tessel/View.h"
#include "tessel/control/Timer.h"

namespace club::home {

struct TimeLimitedModes {
  double challenge = 0, crusade = 0;  // seconds left; 0: not on
};

class ModeOptions : public View {
 public:
  ModeOptions();
  void showOptions(const TimeLimitedModes& events = {});
  void showEffects(bool shows);  // around the buttons

  std::function<Task<>()> moveOut;

 private:
  Ui<Node> leagueLevelObj{this, "leagueLevelObj"};
  Ui<Text> leagueLevelText{leagueLevelObj, "leagueLevelText"};
  Ui<Animator> otherBtnsAnimator{
      this, "otherBtnsAnimator",
      Clips{{"HomeCanvasOterhParentAnimation", 0.5}, {"HomeCanvasOterhParentLeaveAnimation", 0.5}}};
  Ui<VmButton> timeLimitChallenge{otherBtnsAnimator, "timeLimitChallenge"};
  Ui<Node> crusade{otherBtnsAnimator, "crusade"};
  Ui<Text> questLimitLeftTime{timeLimitChallenge, "questLimitLeftTime"},
      crusadeLeftTime{crusade, "crusadeLeftTime"};
  Timer challengeLeft_, crusadeLeft_;
  TaskHandle rotation_;

  void choose(const std::string& button, int limit);
  Task<> openMode(std::string button);
  void offer(Node& entry, Text& label, Timer& left, double seconds);
  Task<> rotateEntries(std::vector<Node*> entries);
};

}  // namespace club::home
