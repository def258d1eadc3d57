// Stretched over its whole parent, whatever that measures: the player may turn the device. No
// screen has one yet.
#pragma once

#include "host/View.h"

namespace club {

class FitParent : public View {
 public:
  void onEnable() override { refit(); }
  void update() override {
    if (parent()->size != fitted_) refit();
  }

 private:
  Vec2 fitted_;

  void refit() {
    fitted_ = parent()->size;
    if (size.x > 0 && size.y > 0) scale = {fitted_.x / size.x, fitted_.y / size.y};
  }
};

}  // namespace club
