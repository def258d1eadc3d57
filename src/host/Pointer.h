// Simulates the player's finger and keyboard. A touch goes to the touched object, or to its nearest ancestor
// that handles such a touch.
#pragma once

#include <memory>
#include <string>

#include "host/View.h"

namespace club {

class InputField;
class Slider;

class Pointer {
 public:
  void press(Node& target, Vec2 at = {});  // if another object covers `target`, that object gets the touch
  void move(Node& under, Vec2 to);         // starts a drag if the pressed object handles drags
  void release();

 private:
  PointerEvent event_;
  std::shared_ptr<View> pressedView_, clickedView_, draggedView_;
};

Pointer& pointer();

// Returns the object that gets touches at `target`: either `target` itself, or the screen that covers it
Node& reached(Node& target);
bool canReach(Node& target);  // true if the object is visible and nothing covers it
void tap(Node& touched);
bool type(InputField& field, const std::string& text);  // returns false if the field is disabled or covered
void slide(Slider& slider, double to);

}  // namespace club
