// A panel with buttons for the game modes. The home screen doesn't use it yet.
#pragma once

#include <functional>
#include <vector>

#include "tessel/View.h"
#include "tessel/control/Timer.h"

namespace club::home {

struct ModeCountdowns {
  double challenge = 0, crusade = 0;
};

class ModePanel : public View {
 public:
  ModePanel();
  void showModes(const ModeCountdowns& secondsLeft = {});
  void showEffects(bool visible);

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
  Timer challengeTimer_, crusadeTimer_;
  TaskHandle buttonAlternation_;

  void choose(const std::string& button, int limitId);
  Task<> openMode(std::string button);
  void showTimeLeft(Node& entry, Text& label, Timer& timer, double seconds);
  Task<> alternateModeButtons(std::vector<Node*> entries);
};

}  // namespace club::home
