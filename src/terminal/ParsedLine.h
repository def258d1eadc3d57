// Finds the choice that a line means, by its number or by the beginning of its name, and the text after it.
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
  const Choice* choice = nullptr;  // null: `problem` tells the player why
  std::string rest, problem;       // the choice may not accept the rest
  bool isAmbiguous = false;        // several choices match
};
ParsedLine parseLine(const std::vector<Choice>& choices, const std::string& line);

std::string nameOf(const Choice& choice);  // "Milk buy", without its state

}  // namespace club::terminal
