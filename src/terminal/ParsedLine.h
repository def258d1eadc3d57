// What the player means by a line: a thing on the page, by its number or by how its words begin, and what he types
// behind it.
//
//   "7", "tact" for "tactics"     a touch
//   "3 Ann", "team name Ann"      text for a field, a number for a slider
//   "Milk buy"                    one of a row's buttons
//   "pass lee"                    any words of a row, in their order
#pragma once

#include <string>
#include <vector>

#include "terminal/Entry.h"

namespace club::terminal {

struct ParsedLine {
  const Choice* choice = nullptr;  // none: `refusalReason` tells the player
  std::string rest, whyNot;        // the rest may be nothing that it takes
  bool isUnclear = false;          // it may mean several
};
ParsedLine parseLine(const std::vector<Choice>& choices, const std::string& line);

std::string nameOf(const Choice& choice);  // "Milk buy", however it stands

}  // namespace club::terminal
