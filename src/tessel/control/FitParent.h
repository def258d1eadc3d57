// Scales itself to its parent's size, for example after the player turns the device. No screen uses this yet.
#pragma once

#include "host/View.h"

namespace club {

class FitParent : public View {
 public:
  void onEnable() override { refit(); }
  void update() override {
    if (parent()->size != parentSize_) refit();
  }

 private:
  Vec2 parentSize_;

  void refit() {
    parentSize_ = parent()->size;
    if (size.x > 0 && size.y > 0) scale = {parentSize_.x / size.x, parentSize_.y / size.y};
  }
};

}  // namespace club
