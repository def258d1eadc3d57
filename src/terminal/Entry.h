// An entry on a page: a text, a button, or a row of a list with its texts and buttons.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "host/View.h"

namespace club::terminal {

struct Choice {
  std::shared_ptr<View> view;
  std::string label;     // "" if the choice is the whole entry
  std::string key;       // stays the same if the screen replaces `view`
  std::string amount{};  // the number at the end of the label, such as "100/120" in "energy 100/120"
  std::string number{};
  std::vector<std::string> textsInRow{};
  bool isTutorialTarget = false;
  bool isRecommended = false;
  bool onlyContinues = false;
  bool hasConsequences = false;
  bool isMainAction = false;
  size_t index = 0;  // index among all choices on the page
  bool isOnAllSheets = false;
  bool isNextStep() const { return onlyContinues || isTutorialTarget || isRecommended; }
  bool isExit() const { return number.empty(); }  // only exits have no number
  bool isChosen() const;
  bool operator==(const Choice&) const = default;
};

inline bool endsWithAmount(const Choice& choice) {
  return !choice.amount.empty() && choice.label.ends_with(' ' + choice.amount);
}

struct Entry {
  std::string key;
  std::vector<std::string> columns;
  std::vector<Choice> choices;
  size_t nameColumnCount = 0;  // number of leading columns that are names
  // The length of each column's label: {"points 12": 6}
  std::map<std::string, size_t> labelLengthsByText{};
  std::map<std::string, std::string> crestColorSamplesByClub{};
  std::string score{};
  std::vector<Entry> rows{};
  bool needsOwnLine = false;
  std::string shortcutInMatch{};  // the number or text that selects this entry in a match
  bool belongsToMainAction = false;
  bool isDisabledButton = false;
  std::string reservedNumber{};  // the button's number when it can be used again
  std::string highlightedClubName{};
  bool operator==(const Entry&) const = default;
};

std::string textOf(const Choice& choice);

Entry entryOf(Node& node, const std::string& key);
std::string joinedTexts(const Node& node);
std::string buttonLabel(const View& button);
std::string amountOnButton(const View& button);
std::vector<std::string> textsOnDisabledButton(const View& button);
// Appends the text to the last column if it belongs there: "level 45" and "/50" become "level 45/50".
bool appendContinuation(std::vector<std::string>& columns, const std::string& text);

class NodeKeyGenerator {
 public:
  explicit NodeKeyGenerator(std::string parentKey) : parentKey_(std::move(parentKey)) {}
  std::string operator()(const Node& child);

 private:
  std::string parentKey_;
  std::map<std::string, int> nameCounts_;
};

}  // namespace club::terminal
