// Reveals objects one after another, with a ticking sound. Texts appear letter by letter.
//
//   co_await revealLine({{weather, "Rain"}, {crest, crestPath}, {stamp}}, 0.05);
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "host/Task.h"

namespace club {

class Node;

struct TypeWriterElement {
  std::shared_ptr<Node> object;
  std::string content = {};
};
using TypeWriterLine = std::vector<TypeWriterElement>;

Task<> revealLine(TypeWriterLine line, double letterPause);
Task<> revealLines(std::vector<TypeWriterLine> lines, double letterPause, double linePause);
void showAllLines(const std::vector<TypeWriterLine>& lines);

}  // namespace club
