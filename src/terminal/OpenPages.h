// Remembers where the player was on each open page, and whether he can have noticed or read the current one.
#pragma once

#include <map>
#include <memory>
#include <string>
#include <vector>

#include "host/Time.h"
#include "terminal/Page.h"

namespace club::terminal {

class OpenPages {
 public:
  // Restored when the player comes back to the page
  struct Position {
    size_t sheetNumber = 1;
    std::string selectedKey{}, selectedMeaning{};
  };

  bool isCurrentPage(const Page& page) const { return pages_.back().isSamePage(page); }
  void open(const Page& page);
  Position& position() { return pages_.back().position; }
  // Returns false if the page surprises the player, such as a question after he has pressed Esc.
  bool isExpected() const { return pages_.back().isExpected; }
  void markAsSurprise() { pages_.back().isExpected = false; }

  // A player who wants to leave, or who has already confirmed his choice, expects no question.
  void recordTouch(bool expectsQuestion) {
    touchedAt_ = hostTime().realTime, expectsQuestion_ = expectsQuestion;
  }
  void expectNoQuestion() { expectsQuestion_ = false; }
  double touchedAt() const { return touchedAt_; }
  bool isAnswerToTouch() const;  // false for a page that has opened by itself, such as a letter
  bool canPlayerHaveNoticedPage(double pressedAt = hostTime().realTime) const;
  bool canPlayerHaveReadPage(double pressedAt = hostTime().realTime) const;  // with its prices and questions

 private:
  struct OpenPage {
    std::string title{};
    std::shared_ptr<const Node> dialog{};
    Position position{};
    bool isExpected = true;
    bool isSamePage(const Page& page) const { return page.title == title && page.dialog == dialog; }
  };
  std::vector<OpenPage> pages_ = {{}};
  std::map<std::string, Position> positionsInClosedDialogs_;
  // In seconds. Starting the game opens the first page.
  double touchedAt_ = 0, openedAt_ = 0;
  bool expectsQuestion_ = true, wasUnderDialog_ = false;

  bool followsTouch() const;
  void closeDialogs();
};

}  // namespace club::terminal
