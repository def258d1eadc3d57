// A line on the pitch that shows the path of a pass or the run of its receiver.
//
//   Ui<GuideLine> runLine{this, "runLine"};
//   runLine->draw(GuideLine::Run, receiver, target);
#pragma once

#include <array>

#include "host/Prop.h"

namespace club::match {

struct GuideLine : Prop {
  enum Kind { Pass, SkillPass, Run };
  enum Height { Flat, High };

  std::string model;
  std::array<Vec3, 4> points;  // a cubic curve: the start, two control points, and the end
  std::array<Color, 4> gradient;
  static constexpr int pieces = 30;  // the engine draws the curve as this many straight segments

  void draw(Kind kind, Vec3 start, Vec3 end, Height height = Flat);
};

}  // namespace club::match
