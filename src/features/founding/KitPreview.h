// Shows a kit on a footballer.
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
  bool isIdle() const { return animator->currentClipName().empty(); }
  void strikePose(int poseNumber);

  static constexpr int poseCount = 3;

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
  void resetPosition();
  void setCameraAngle(double yaw);
};

}  // namespace club::founding
