// Interprets a typed line: the number of a choice or the beginning of its name, perhaps followed by a text.
//
//   "7", "tact"                   touches choice 7, or "tactics"
//   "3 Ann", "team name Ann"      writes a text into a field
//   "Milk buy"                    touches the button "buy" in the row "Milk"
//   "pass lee"                    finds a row by any of its words, if their order is right
#pragma once

#include <string>
#include <vector>

#include "terminal/Entry.h"

namespace club::terminal {

struct ParsedLine {
  const Choice* choice = nullptr;
  std::string rest, problem;  // `rest` is the text after the name; the choice may not accept it
  bool isAmbiguous = false;
};
ParsedLine parseLine(const std::vector<Choice>& choices, const std::string& line);

std::string nameOf(const Choice& choice);

}  // namespace club::terminal
