// What a player would look for on the screen: what can be read, and what can be touched. It asks the objects
// alone, so it knows every screen that there will ever be:
//
// - an object that holds several things is a part of the page, under a heading of its own;
// - an object that is called by a number is a row of a list: its texts are columns, and its buttons follow. Rows
//   within it that tell much, such as the matches of a round, are a list under it;
// - bars and tabs have a place of their own, and so has the way back.
//
// `Words.h` has the words where there are no texts, `Layout.h` makes lines of it.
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
  size_t depth = 0;        // within how many of those before it
  bool isSpeech = false;   // under the name of who speaks
  bool isSubject = false;  // what the main action is about
  bool operator==(const Part&) const = default;
};

using Drawing = std::vector<Lines>;  // in several sizes, the largest first

struct Page {
  std::string title;
  std::vector<std::string> notices;    // which go by themselves
  std::string score;                   // of a match, behind the title
  bool hasShirts = false;              // of a match, too: numbers are for footballers alone
  std::shared_ptr<const Node> dialog;  // which covers the screen; none: the screen itself
  std::vector<Part> tabs, body, bars;
  std::vector<Choice> waysOut;    // the nearest first
  bool hasMoreRows = false;       // of a list, which goes on
  std::vector<Drawing> drawings;  // beside the text where there is room
  bool isInformational = false;   // a dialog in which there is nothing to do but to leave it
  bool operator==(const Page&) const = default;
};

std::string screenName();  // the path of the screen in sight; "" before the first
Page pageOf(const Node& root);
bool isEmpty(const Page& page);
std::vector<Entry*> entriesOf(Page& page);
std::vector<Choice> choicesOf(Page page);  // each with what its row says

}  // namespace club::terminal
