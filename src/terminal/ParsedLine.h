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
  std::string argument, problem;  // `argument` is the text after the name; the choice may not accept it
  bool isAmbiguous = false;
};
ParsedLine parseLine(const std::vector<Choice>& choices, const std::string& line);

std::string nameOf(const Choice& choice);
// Returns more of the texts if another choice has the same name.
std::string distinctNameOf(const Choice& choice, const std::vector<Choice>& choices);

}  // namespace club::terminal
