// Simulates the player's finger and keyboard. A touch goes to the nearest object that handles it: the touched
// one or one of its ancestors.
#pragma once

#include <memory>
#include <string>

#include "host/View.h"

namespace club {

class InputField;
class Slider;

class Pointer {
 public:
  void press(Node& aimed, Vec2 at = {});  // if something covers the object, the cover gets the touch
  void move(Node& under, Vec2 to);        // starts a drag if the pressed object handles drags
  void release();

 private:
  PointerEvent event_;
  std::shared_ptr<View> pressed_, clicked_, dragged_;
};

Pointer& pointer();

Node& reached(Node& aimed);  // the object that gets a touch on `aimed`: itself, or what covers it
bool canReach(Node& aimed);  // whether the object is visible and nothing covers it
void tap(Node& touched);
bool type(InputField& field, const std::string& text);  // returns false if the field is disabled or covered
void slide(Slider& slider, double to);

}  // namespace club
