// Simulates the player's finger and keyboard.
#pragma once

#include <memory>
#include <string>

#include "host/View.h"

namespace club {

class InputField;
class Slider;

class Pointer {
 public:
  void press(Node& target, Vec2 position = {});  // if something covers `target`, presses that instead
  void move(Node& target, Vec2 position);
  void release();

 private:
  PointerEvent event_;
  std::shared_ptr<View> pressTarget_, clickTarget_, dragTarget_;
};

Pointer& pointer();

Node& targetOrCover(Node& target);
bool isReachable(Node& target);
void tap(Node& target);
bool type(InputField& field, const std::string& text);
void slide(Slider& slider, double to);

}  // namespace club
