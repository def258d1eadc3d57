// The player's finger and keyboard, moved by whoever runs the frames. A touch goes to the nearest object at
// or above the touched one that handles it.
#pragma once

#include <memory>
#include <string>

#include "host/View.h"

namespace club {

class InputField;
class Slider;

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

Node& reached(Node& aimed);  // what takes a touch on it: the object itself, or what lies over it
bool canReach(Node& aimed);  // whether it's in sight, and nothing lies over it
void tap(Node& touched);
bool type(InputField& field, const std::string& text);  // false if it takes no touch or lies below something
void slide(Slider& slider, double to);

}  // namespace club
