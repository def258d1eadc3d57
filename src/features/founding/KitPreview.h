// A footballer who wears a kit and strikes poses. The player can turn him around.
#pragma once

#include "host/PlayerBuilder.h"
#include "tessel/View.h"
#include "tessel/control/DragHandler.h"

namespace club::founding {

class KitPreview : public View {
 public:
  KitPreview();
  void start() override;

  void wear(const Value& kit);
  void faceForward();
  bool idle() const { return animator->state().empty(); }
  void strikePose(int move);

  static constexpr int moves = 3;

 private:
  Ui<PlayerModel> player{this, "player"};
  Ui<Prop> camera{this, "camera"};
  Ui<Animator> animator{this, "animator",
                        Clips{{"ChangeUniform1Trigger", 2},
                              {"ChangeUniform2Trigger", 2},
                              {"ChangeUniform3Trigger", 2},
                              {"MoveTrigger", 2}}};
  Ui<DragHandler> dragArea{this, "dragArea"};

  TaskHandle kitLoading_;

  Task<> dress(Value kit);
  void stand();
  void setCameraAngle(double yaw);
};

}  // namespace club::founding
