// An entry on a page: a text, a button, or a row of a list with its texts and buttons.
#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "host/View.h"
#include "terminal/Cell.h"

namespace club::terminal {

struct Choice {
  std::shared_ptr<View> view;
  Cell label;            // empty if the choice is the whole entry
  std::string key;       // stays the same if the screen replaces `view`
  std::string value{};   // of a field, a slider or a switch
  std::string number{};  // "" for exits and for balances at the top of the page
  Cells cellsInRow{};
  bool isTutorialTarget = false;
  bool isRecommended = false;
  bool onlyContinues = false;
  bool hasConsequences = false;  // so it needs a press that the player meant
  bool mustBeSelected = false;   // Enter takes it only after the player has selected it
  bool opensQuestion = false;    // so a click needn't be confirmed
  bool isMainAction = false;
  enum class Cost : uint8_t {
    Nothing,
    Energy,
    Ticket,
    Money
  } cost = Cost::Nothing;  // "Money" is any other price
  std::string price{};     // with its currency
  size_t index = 0;        // index among all choices on the page
  bool isOnAllSheets = false;
  bool isExit = false;  // true if the choice leaves the page, like Esc
  bool isNextStep() const { return onlyContinues || isTutorialTarget || isRecommended; }
  bool isChosen() const { return has(State::Chosen); }
  bool isLocked() const { return has(State::Locked); }  // then it only says why
  bool operator==(const Choice&) const = default;

 private:
  bool has(State state) const;
};

struct Entry {
  std::string key;
  Cells cells;
  std::vector<Choice> choices;
  std::vector<Entry> rows{};
  bool needsOwnLine = false;
  std::string fixedKey{};  // selects this entry instead of a number that depends on the page
  bool belongsToMainAction = false;
  bool isDisabledButton = false;
  std::string number{};  // also of a disabled button, for when it can be used again
  bool operator==(const Entry&) const = default;
};

Cell labelWithValue(const Choice& choice);  // such as "captain: Ann"
std::string textOf(const Choice& choice);   // with the texts in its row

bool isRow(const Node& node);
bool wrapsUnlabelledButton(const Node& node);

Entry entryOf(Node& node, const std::string& key);
Cell joinedTexts(const Node& node);
Choice choiceOf(View& button, const std::string& key);
Cell textOnDisabledButton(const View& button);
// Returns false if the object isn't a suffix of the last cell.
bool appendSuffix(const Node& node, const Cell& text, Cells& cells);

class NodeKeyGenerator {
 public:
  explicit NodeKeyGenerator(std::string parentKey) : parentKey_(std::move(parentKey)) {}
  std::string operator()(const Node& child);

 private:
  std::string parentKey_;
  std::map<std::string, int> nameCounts_;
};

}  // namespace club::terminal
