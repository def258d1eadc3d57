// Reads the screen: all texts, and everything that the player can select. General rules apply to all objects,
// so no screen needs its own code for the terminal:
//
// - An object with several parts becomes a section of the page with its own heading.
// - An object with a number as its name is a row of a list: its texts become columns, followed by its buttons.
//   Long rows within it, such as the matches of a round, become a separate list.
// - Bars, tabs and the way back have fixed positions.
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
  size_t depth = 0;                  // number of surrounding parts
  bool isSpeech = false;             // true if the heading is the name of a speaker
  bool isMainActionSubject = false;  // true if the page's main action is about this part
  // Long lists come last on a page with several sheets, so that the player doesn't miss other parts
  bool isLongList = false;
  bool operator==(const Part&) const = default;
};

using Drawing = std::vector<Lines>;  // versions of different sizes, the largest first

struct Page {
  std::string title;
  std::vector<std::string> notices;    // messages that disappear after a short time
  std::string score, commentary;       // score and commentary of a match
  bool usesShirtNumbers = false;       // true in a match, in which only footballers have numbers
  std::shared_ptr<const Node> dialog;  // the dialog that the page shows, or null for the screen itself
  std::vector<Part> tabs, body, bars;
  std::vector<Choice> exits;      // buttons that leave the page, the most direct first
  std::vector<Drawing> drawings;  // shown beside the text if there is room
  bool operator==(const Page&) const = default;
};

std::string currentScreenPath();  // "" before the first screen
Page pageOf(const Node& root);
bool isEmpty(const Page& page);
std::vector<Entry*> entriesOf(Page& page);
std::vector<Choice> choicesOf(Page page);  // includes the texts of each choice's row

}  // namespace club::terminal
