// The player's finger. A touch goes to the nearest object at or above the touched one that handles it.
#pragma once

#include <memory>

#include "host/View.h"

namespace club {

class Pointer {
 public:
  void press(Node& touched, Vec2 at = {});
  void move(Node& under, Vec2 to);  // a move begins a drag where the pressed object handles one
  void release();

 private:
  PointerEvent event_;
  std::shared_ptr<View> pressed_, clicked_, dragged_;
};

Pointer& pointer();

}  // namespace club
