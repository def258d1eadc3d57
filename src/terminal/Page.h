// A page of texts and choices, with its sections
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "terminal/Entry.h"
#include "terminal/Lines.h"

namespace club::terminal {

struct Section {
  std::string heading;
  std::vector<Entry> looseEntries, rows;
  size_t depth = 0;
  bool isSpeech = false;
  bool isMainActionSubject = false;
  bool isLongList = false;
  bool operator==(const Section&) const = default;
};

using Drawing = std::vector<Lines>;  // the same drawing in different sizes, largest first

struct Notice {
  std::shared_ptr<const Node> source;
  std::string text;
  bool operator==(const Notice&) const = default;
};

struct Page {
  std::string screenPath, title;
  std::vector<Notice> notices;
  std::string score, commentary;
  bool usesShirtNumbers = false;  // then other choices have letters
  std::shared_ptr<const Node> dialog;
  // If false, Enter doesn't answer a question until the player has selected the answer.
  bool isExpected = true;
  std::vector<Section> tabs, body, bars;
  std::vector<Choice> exits;  // buttons that leave the page; Esc uses the first
  std::vector<Drawing> drawings;
  bool operator==(const Page&) const = default;
};

bool isEmpty(const Page& page);
std::vector<Entry*> entriesOf(Page& page);
std::vector<Entry*> entriesOnAllSheets(Page& page);
std::vector<const Entry*> entriesOf(const Page& page);
std::vector<Choice> choicesOf(const Page& page);

}  // namespace club::terminal
