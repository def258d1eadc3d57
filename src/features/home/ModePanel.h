// A panel with buttons for the game modes. The home screen doesn't use it yet.
#pragma once

#include <functional>
#include <vector>

#include "tessel/Screen.h"
#include "tessel/View.h"

namespace club::home {

struct ModeCountdowns {
  double challenge = 0, crusade = 0;
};

struct ModeButton : VmButton {
  Ui<Node> lock{this, "lock"}, sweep{this, "sweep"}, effect{this, "effect"};
  Ui<Text> lockText{this, "lockText"};
  const char* const feature;  // key in `LevelLimit`, or "" if the mode is always unlocked

  explicit ModeButton(const char* key) : feature(key) {}
  void showLock();
};

class ModePanel : public View {
 public:
  ModePanel();
  void showModes(const ModeCountdowns& secondsLeft = {});
  void showEffects(bool isVisible);

  std::function<Task<>()> moveOut;  // plays the screen's animation before another screen opens

 private:
  Ui<ModeButton> story{this, "btnStroy", ""}, league{this, "btnLeague", "league"},
      training{this, "btnTrain", "littleGame"}, guild{this, "btnGuild", "guild"},
      grounds{this, "btnCourt", "building"};
  Ui<Node> leagueLevelObj{this, "leagueLevelObj"};
  Ui<Text> leagueLevelText{leagueLevelObj, "leagueLevelText"};
  Ui<Animator> otherBtnsAnimator{
      this, "otherBtnsAnimator",
      Clips{{"HomeCanvasOterhParentAnimation", 0.5}, {"HomeCanvasOterhParentLeaveAnimation", 0.5}}};
  Ui<VmButton> timeLimitChallenge{otherBtnsAnimator, "timeLimitChallenge"};
  Ui<Node> crusade{otherBtnsAnimator, "crusade"};
  Ui<Text> questLimitLeftTime{timeLimitChallenge, "questLimitLeftTime"},
      crusadeLeftTime{crusade, "crusadeLeftTime"};
  TaskHandle challengeCountdown_, crusadeCountdown_, buttonAlternation_;

  std::vector<ModeButton*> modes() { return {&*story, &*league, &*training, &*guild, &*grounds}; }
  void openOnClick(ModeButton& mode, ScreenCall screen);
  Task<> open(ScreenCall screen);
  void showTimeLeft(Node& entry, Text& label, TaskHandle& countdown, double seconds);
  Task<> alternateModeButtons();
};

}  // namespace club::home
