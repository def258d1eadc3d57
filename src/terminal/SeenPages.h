// Remembers what the player has seen, because the page can change while he is typing or clicking.
#pragma once

#include <deque>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "terminal/Page.h"
#include "terminal/Styles.h"

namespace club::terminal {

std::string textWithoutCountdowns(const Choice& choice);
std::string meaningOf(const Choice& choice);

class SeenPages {
 public:
  bool isCurrentPage(const Page& page) const { return openPages_.back().isSamePage(page); }
  void record(const Page& page, const std::vector<Choice>& choices);
  void recordPlaces(const std::vector<ClickArea>& areas, const std::vector<Choice>& choices);
  void recordInput();
  void recordTouch(const Choice* choice = nullptr);
  double touchedAt() const { return touchedAt_; }

  // Restored when the player comes back to the page
  struct Position {
    size_t sheetNumber = 1;
    std::string selectedChoiceKey{}, usedChoiceMeaning{};
  };
  Position& position() { return openPages_.back().position; }

  bool canPlayerHaveNoticedPage() const;
  // `typedLine` may have meant another choice a moment ago.
  bool hasPlayerRead(const Choice& choice, const std::string& typedLine = "") const;
  // Returns true once if the player last used this choice for free or for a ticket, and it now costs more
  bool detectNewPrice(const Choice& choice);
  // True if the player may not have noticed yet that the time for his decision in a match has run out
  bool hasMissedDecision() const;

 private:
  struct ShownChoice {
    std::string text;
    double shownAt = 0;
    std::optional<size_t> row{};
  };
  struct OpenPage {
    std::string title{};
    std::shared_ptr<const Node> dialog{};
    std::map<std::string, ShownChoice> shownChoicesByKey{};  // only choices with consequences
    Position position{};
    std::string lastFreeChoiceKey{};
    bool isSamePage(const Page& page) const { return page.title == title && page.dialog == dialog; }
  };
  struct ChoicesAtTime {
    double time;  // in seconds
    std::vector<Choice> choices;
  };
  std::vector<OpenPage> openPages_ = {{}};
  std::map<std::string, Position> positionsInClosedDialogs_;
  static constexpr double timeToNoticeExpectedPage = 0.25, timeToNoticeOtherPage = 1;  // in seconds
  double timeToNotice_ = timeToNoticeExpectedPage, pageChangedAt_ = 0, lastInputAt_ = 0, touchedAt_ = -1;
  std::deque<ChoicesAtTime> choiceHistory_;
  std::vector<Choice> recentChoices_, olderChoices_;  // seen shortly before the last input

  void openPage(const Page& page);
  void closeDialogs();
};

}  // namespace club::terminal
