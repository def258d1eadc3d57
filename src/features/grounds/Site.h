// A building on the grounds, with the label that floats over it: a touch on either opens it. All that it
// shows follows from its level and the time left, so it is drawn anew whenever one of them has changed.
#pragma once

#include <string>

#include "host/Prop.h"
#include "tessel/Screen.h"
#include "tessel/View.h"

namespace club::grounds {

struct Model : Prop {
  std::string model;  // asset path, "" for none
};

class Site : public VmButton {
 public:
  Site(const char* type, Target dialog);
  void draw();

 private:
  Ui<Model> body{this, "body"}, smallObjects{this, "smallObjects"};  // the second ones lie around the work
  Ui<Model> border{this, "border"};                                  // around what is being built
  Ui<Animator> borderClips{border, "borderClips"};
  Ui<Node> finish{this, "EffectFinish"};

  Ui<Text> level{this, "level"};
  Ui<Node> levelSign{this, "levelSign"};  // it can be raised
  Ui<Node> building{this, "building"};    // it is being raised, or something in it
  Ui<Text> time{building, "time"};
  Ui<Image> timeBar{building, "timeBar"};

  const std::string type_, borderClip_;
  bool isHighlighted_ = false;
  TaskHandle exitAnimation_, countdown_;

  bool canUpgrade() const;
  void showBuilding(int atLevel);
  void showLabel(int atLevel);
  void startConstruction();
  Task<> finishConstruction();
};

}  // namespace club::grounds
