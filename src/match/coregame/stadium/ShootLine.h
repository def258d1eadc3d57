// A line on the grass that shows the player where a pass goes, or how its receiver runs: a curve from where
// the ball or the man is.
//
//   Ui<ShootLine> runLine{this, "runLine"};
//   runLine->draw(ShootLine::Run, receiver, target);
#pragma once

#include <array>

#include "host/Prop.h"

namespace club::match {

struct ShootLine : Prop {
  enum Kind { Pass, SkillPass, Run };
  enum Height { Flat, High };  // only a pass can be high

  std::string model;
  std::array<Vec3, 4> points;        // of a cubic curve: its ends, and what bends it
  std::array<Color, 4> colors;       // from start to end
  static constexpr int pieces = 30;  // in which it's drawn

  void draw(Kind kind, Vec3 start, Vec3 end, Height height = Flat);
};

}  // namespace club::match
