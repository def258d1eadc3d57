// A view that scales itself to its parent's size.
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
