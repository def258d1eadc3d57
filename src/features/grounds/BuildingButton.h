// A building on the grounds, with its level and the progress of its construction
#pragma once

#include <optional>
#include <string>

#include "host/Labels.h"
#include "host/Prop.h"
#include "tessel/Screen.h"
#include "tessel/View.h"

namespace club::grounds {

struct BuildingModel : Prop {
  std::string model;
};

class BuildingButton : public VmButton {
 public:
  std::optional<int> shownLevel;  // empty for a building without levels

  BuildingButton(const char* type, ScreenCall dialog);
  void draw();

 private:
  Ui<BuildingModel> body{this, "body"}, smallObjects{this, "smallObjects"};
  Ui<BuildingModel> border{this, "border"};
  Ui<Animator> borderAnimator{border, "borderClips"};
  Ui<Node> finish{this, "EffectFinish"};

  Ui<Text> level{this, "level"};
  Ui<Node> levelSign{this, "levelSign"};
  Ui<TerminalLabel> upgradeLabel{levelSign, "(upgrade available)"};
  Ui<Node> building{this, "building"};
  Ui<Text> time{building, "time"};
  Ui<Image> timeBar{building, "timeBar"};

  const std::string type_, borderClip_;
  bool isUnderConstruction_ = false;
  TaskHandle finishAnimation_, countdown_;

  bool canUpgrade() const;
  void showBuilding(int atLevel);
  void showStatus(int atLevel);
  void playStartAnimation();
  Task<> playFinishAnimation();
};

}  // namespace club::grounds
