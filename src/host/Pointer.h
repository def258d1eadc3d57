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
  void press(Node& aimed, Vec2 at = {});  // if something covers `aimed`, the cover gets the touch
  void move(Node& under, Vec2 to);        // starts a drag if the pressed object handles drags
  void release();

 private:
  PointerEvent event_;
  std::shared_ptr<View> pressedView_, clickedView_, draggedView_;
};

Pointer& pointer();

Node& reached(Node& aimed);  // returns `aimed`, or the screen that covers `aimed` and gets its touches
bool canReach(Node& aimed);  // whether the object is visible and nothing covers it
void tap(Node& touched);
bool type(InputField& field, const std::string& text);  // returns false if the field is disabled or covered
void slide(Slider& slider, double to);

}  // namespace club
