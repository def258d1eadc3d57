// Remembers what the player has seen, because the page can change while the player is typing.
#pragma once

#include <deque>
#include <map>
#include <optional>
#include <string>
#include <utility>
#include <vector>

#include "terminal/Page.h"
#include "terminal/Styles.h"

namespace club::terminal {

std::string textWithoutCountdowns(const Choice& choice);
std::string meaningOf(const Choice& choice);

class SeenPages {
 public:
  bool isCurrentPage(const Page& page) const { return openPages_.back().isSamePage(page); }
  void record(const Page& page, const std::vector<Choice>& choices, double now, double touchedAt);
  void recordPlaces(const std::vector<ClickArea>& areas, const std::vector<Choice>& choices, double now);
  void recordInput(double now);
  // Restored when the player comes back to the page
  struct Position {
    size_t sheetNumber = 1;
    std::string selectedChoiceKey{}, usedChoiceMeaning{};
  };
  Position& position() { return openPages_.back().position; }

  bool hasPlayerRead(const std::string& typedLine, const Choice& choice) const;
  // Returns true once if the player last used this choice for free or for a ticket, and it now costs more
  bool detectNewPrice(const Choice& choice);
  bool canPlayerHaveNoticedPage(double now) const;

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
  std::vector<OpenPage> openPages_ = {{}};
  std::map<std::string, Position> positionsInClosedDialogs_;
  static constexpr double timeToNoticeExpectedPage = 0.25, timeToNoticeOtherPage = 1;  // in seconds
  double timeToNotice_ = timeToNoticeExpectedPage, pageChangedAt_ = 0, lastInputAt_ = 0;
  std::deque<std::pair<double, std::vector<Choice>>> choiceHistory_;
  std::vector<Choice> recentChoices_, olderChoices_;  // seen shortly before the last input

  void closeDialogs();
};

}  // namespace club::terminal
