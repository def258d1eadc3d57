// The player's finger. A touch goes to the nearest object at or above the touched one that handles it.
#pragma once

#include <memory>

#include "host/View.h"

namespace club {

class Pointer {
 public:
  void press(Node& aimed, Vec2 at = {});  // what lies over the object takes the touch
  void move(Node& under, Vec2 to);        // a move begins a drag where the pressed object handles one
  void release();

 private:
  PointerEvent event_;
  std::shared_ptr<View> pressed_, clicked_, dragged_;
};

Pointer& pointer();

bool endsAsClick(const PointerEvent& event);  // if it were released now

}  // namespace club
