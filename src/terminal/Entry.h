// One thing on a page: a text, a button, or a row of a list, with all that it says and the buttons in it.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "host/View.h"

namespace club::terminal {

struct Choice {
  std::shared_ptr<View> view;      // a button, a field, a slider, a switch, a card to move, a list to turn
  std::string label;               // "" where it stands for its whole entry
  std::string key;                 // stays the same for as long as it shows, even if the object is made anew
  std::string number{};            // what the player types, see `Numbers.h`
  std::vector<std::string> row{};  // what its entry says besides
  bool isPointedAt = false;        // by the tutorial's hand, perhaps with what lies beside it
  bool isAdvised = false;          // by a beginner's arrow
  bool isContinue = false;         // the page waits for it, and nothing is decided: see `Consequences.h`
  bool costs = false;              // a price, or something that can't be undone
  bool isMain = false;             // what the page is for
  size_t place = 0;                // among all on the page
  bool operator==(const Choice&) const = default;
};

struct Entry {
  std::string key;
  std::vector<std::string> columns;
  std::vector<Choice> choices;
  size_t names = 0;                             // so many columns are names, which come first
  std::map<std::string, size_t> labels{};       // by column: how long the label before its figure is
  std::map<std::string, std::string> colors{};  // by a club's name: those of its crest
  std::string score{};                          // of a match, as it's written
  std::vector<Entry> rows{};  // such as a round's matches: a list of their own, under what the entry says
  bool needsOwnLine = false;  // of those: it tells too much to stand beside others
  std::string shirt{};        // during a match: a footballer's number, or the letter of a way to play on
  bool isMainDetail = false;  // what the page's main button costs or brings
  bool operator==(const Entry&) const = default;
};

std::string textOf(const Choice& choice);  // all that the page says of it

Entry entryOf(Node& node, const std::string& key);
std::string allTexts(const Node& node);  // in it
std::string buttonLabel(const View& button);
// What is written on one that can't be touched now: "Signed In", "Opens in 2:00". A mere price is no news.
std::vector<std::string> disabledText(const View& button);
// If it goes on with the last one: one more star, or "/50" behind "level 45"
bool appendContinuation(std::vector<std::string>& columns, const std::string& text);

// The keys of an object's children, also where several have the same name
class Keys {
 public:
  explicit Keys(std::string parent) : parent_(std::move(parent)) {}
  std::string operator()(const Node& child);

 private:
  std::string parent_;
  std::map<std::string, int> counts_;
};

}  // namespace club::terminal
