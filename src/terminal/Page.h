// Reads the screen: all texts, and all that the player can select. Rules about objects are enough, so no screen needs
// code for the terminal:
//
// - An object with several things in it is a part of the page, with its own heading.
// - An object with a number as its name is a row of a list: first its texts as columns, then its buttons. Long rows
//   within it, such as the matches of a round, are a list of their own.
// - Bars, tabs and the way back have their own places.
//
// `Labels.h` names objects without texts, and `Layout.h` turns a page into lines.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "terminal/Entry.h"
#include "terminal/Lines.h"

namespace club::terminal {

struct Part {
  std::string heading;
  std::vector<Entry> loose, rows;
  size_t depth = 0;                  // how many of the parts before it contain it
  bool isSpeech = false;             // the heading is the name of the speaker
  bool isMainActionSubject = false;  // what the main action is about
  bool isLongList = false;  // comes last on a page with several sheets, so that it doesn't hide the rest
  bool operator==(const Part&) const = default;
};

using Drawing = std::vector<Lines>;  // in several sizes, the largest first

struct Page {
  std::string title;
  std::vector<std::string> notices;    // disappear after a moment
  std::string score, commentary;       // of a match
  bool usesShirtNumbers = false;       // in a match, only footballers have numbers
  std::shared_ptr<const Node> dialog;  // null if the page is the screen itself
  std::vector<Part> tabs, body, bars;
  std::vector<Choice> exits;      // the most direct way first
  std::vector<Drawing> drawings;  // beside the text where there is room
  bool operator==(const Page&) const = default;
};

std::string currentScreenPath();  // the path of the current screen, or "" before the first one
Page pageOf(const Node& root);
bool isEmpty(const Page& page);
std::vector<Entry*> entriesOf(Page& page);
std::vector<Choice> choicesOf(Page page);  // with the texts of their rows

}  // namespace club::terminal
