// Finds the choice that the player means by a typed line.
//
//   "7"           choice 7
//   "tact"        the choice "tactics"
//   "3 Ann"       field 3, with the text "Ann"
//   "Milk buy"    the button "buy" in the row "Milk"
#pragma once

#include <string>
#include <vector>

#include "terminal/Entry.h"

namespace club::terminal {

struct ParsedLine {
  const Choice* choice = nullptr;
  std::string argument, problem;  // the argument of "3 Ann" is "Ann"
  bool isAmbiguous = false;
};
ParsedLine parseLine(const std::vector<Choice>& choices, const std::string& line);

std::string nameOf(const Choice& choice);

}  // namespace club::terminal
