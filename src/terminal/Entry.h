// One thing on a page: a text, a button, or a row of a list with its texts and buttons.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "host/View.h"

namespace club::terminal {

struct Choice {
  std::shared_ptr<View> view;      // a button, a field, a slider, a switch, a card to move, a list to turn
  std::string label;               // "" if the choice is the whole entry
  std::string key;                 // stays the same if a screen replaces the object
  std::string figure{};            // at the end of the label, such as "100/120" in "energy 100/120"
  std::string number{};            // what the player types, see `ChoiceNumbers.h`
  std::vector<std::string> row{};  // the other texts of its entry
  bool isPointedAt = false;        // by the tutorial's hand, perhaps with others
  bool isRecommended = false;      // by a beginner's arrow
  bool onlyContinues = false;      // leads on without a cost or a decision, see `Consequences.h`
  bool costs = false;              // has a price, or can't be undone
  bool isMainAction = false;       // what the page is for
  size_t place = 0;                // among all on the page
  bool isOnAllSheets = false;      // in a tab, a bar or the way back
  bool operator==(const Choice&) const = default;
};

struct Entry {
  std::string key;
  std::vector<std::string> columns;
  std::vector<Choice> choices;
  size_t names = 0;                                  // how many of the first columns are names
  std::map<std::string, size_t> labels{};            // by column: the length of the label before the figure
  std::map<std::string, std::string> crestColors{};  // by the name of a club: the colours of its crest
  std::string score{};                               // of a match, as the screen shows it
  std::vector<Entry> rows{};                         // a list under the entry, such as the matches of a round
  bool needsOwnLine = false;                         // as a row of such a list
  std::string shirt{};        // in a match: a footballer's number, or the letter of another move
  bool isMainDetail = false;  // what the page's main button costs or brings
  std::string ownClub{};      // the player's, if a column has its name
  bool operator==(const Entry&) const = default;
};

std::string textOf(const Choice& choice);  // with the texts of its row

Entry entryOf(Node& node, const std::string& key);
std::string allTexts(const Node& node);  // of the object and everything inside
std::string buttonLabel(const View& button);
std::string numberOnButton(const View& button);  // "" if the button shows more than a figure
// The text of a disabled button, such as "Signed In" or "Opens in 2:00", but not a mere price
std::vector<std::string> disabledButtonTexts(const View& button);
// Joins one more star, or "/50" behind "level 45", to the last column. Returns whether the text was such a part.
bool appendContinuation(std::vector<std::string>& columns, const std::string& text);

// Makes keys for an object's children, even if several have the same name.
class Keys {
 public:
  explicit Keys(std::string parent) : parent_(std::move(parent)) {}
  std::string operator()(const Node& child);

 private:
  std::string parent_;
  std::map<std::string, int> counts_;
};

}  // namespace club::terminal
