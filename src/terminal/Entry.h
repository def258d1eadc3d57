// An entry of a page: a text, a button, or a row of a list with its texts and buttons.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "host/View.h"

namespace club::terminal {

struct Choice {
  std::shared_ptr<View> view;  // a button, field, slider, switch, movable card or list with pages
  std::string label;           // "" if the choice is the whole entry
  std::string key;             // identifies the choice, even if the screen replaces the object
  std::string figure{};        // the number at the end of the label, such as "100/120" in "energy 100/120"
  std::string number{};        // what the player types to select this choice, see `ChoiceNumbers.h`
  std::vector<std::string> row{};  // the other texts of the choice's entry
  bool isTutorialTarget = false;   // the tutorial's hand points at this choice, and perhaps at others
  bool isRecommended = false;      // a beginner's arrow points at this choice
  bool onlyContinues = false;      // costs and decides nothing, see `Consequences.h`
  bool costs = false;              // has a price, or can't be undone
  bool isMainAction = false;       // true if the screen declares this choice as its main action
  size_t place = 0;                // index among all choices on the page
  bool isOnAllSheets = false;      // true for tabs, bars and the way back
  bool operator==(const Choice&) const = default;
};

struct Entry {
  std::string key;
  std::vector<std::string> columns;
  std::vector<Choice> choices;
  size_t names = 0;  // number of names, which are the first columns
  // By column: the length of the column's label, such as 6 for "points 12"
  std::map<std::string, size_t> labels{};
  std::map<std::string, std::string> crestColors{};  // colours of crests, by the club's name
  std::string score{};                               // the score of a match, as the screen shows it
  std::vector<Entry> rows{};  // a list that belongs to the entry, such as the matches of a round
  bool needsOwnLine = false;  // true if this entry can't be shown as a column of its surrounding entry
  std::string shirt{};        // what selects the entry in a match: a footballer's number, or letters
  bool isMainDetail = false;  // true if this text is the price or the reward of the page's main button
  std::string ownClubName{};  // name of the player's club, if a column contains this name
  bool operator==(const Entry&) const = default;
};

std::string textOf(const Choice& choice);  // includes the texts of the choice's row

Entry entryOf(Node& node, const std::string& key);
std::string allTexts(const Node& node);  // texts of the object and of all visible objects inside it
std::string buttonLabel(const View& button);
std::string numberOnButton(const View& button);  // returns "" if the button shows more than a number
// Returns the text of a disabled button, such as "Signed In" or "Opens in 2:00", but not a price
std::vector<std::string> disabledButtonTexts(const View& button);
// Adds the text to the last column if it continues this column, such as another star, or "/50" after "level
// 45". Otherwise, returns false.
bool appendContinuation(std::vector<std::string>& columns, const std::string& text);

// Creates a unique key for each child of an object, even if several children have the same name.
class Keys {
 public:
  explicit Keys(std::string parent) : parentKey_(std::move(parent)) {}
  std::string operator()(const Node& child);

 private:
  std::string parentKey_;
  std::map<std::string, int> nameCounts_;
};

}  // namespace club::terminal
