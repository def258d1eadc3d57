// What a finger can do on a surface, by name: for those who play without one, in a terminal or by themselves.
#pragma once

#include <string>
#include <vector>

#include "host/Node.h"

namespace club::match {

struct Stroke {
  std::string name;
  Vec2 from, to;        // on the screen
  std::string ahead{};  // "free", if anybody tells
};

struct StrokeSurface {
  virtual ~StrokeSurface() = default;
  virtual std::vector<Stroke> strokes() const = 0;
};

}  // namespace club::match
