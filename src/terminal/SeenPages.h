// Remembers what the player has seen, and for how long. A typed line isn't accepted if it would have meant
// something else a moment earlier. A choice that costs something must also have been visible for a second.
#pragma once

#include <deque>
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "terminal/Page.h"

namespace club::terminal {

std::string offerText(const Choice& choice);  // changes when the price changes

class SeenPages {
 public:
  bool isCurrent(const Page& page) const { return openPages_.back().shows(page); }
  // Call this for each page that is drawn
  void record(const Page& page, const std::vector<Choice>& choices, double now);
  void recordTyping(double now);
  void forgetOffers() { openPages_.back().offersByKey.clear(); }  // the player has to read all prices again

  bool hasBeenRead(const std::string& line, const Choice& meant) const;
  bool hasHadTimeToRead(double now) const;
  // True if the page has reappeared because a dialog closed
  bool hasReappeared() const { return hasReappeared_; }

  // A match hides its menu while the player has to decide. Finds a choice in the menu as it was last visible.
  const Choice* findInMatchMenu(const std::string& line) const;

 private:
  struct SeenOffer {
    std::string words;
    double since = 0;
  };
  struct OpenPage {
    std::string title{};
    std::shared_ptr<const Node> dialog{};
    std::map<std::string, SeenOffer> offersByKey{};  // includes offers that are hidden now
    bool shows(const Page& page) const { return page.title == title && page.dialog == dialog; }
  };
  std::vector<OpenPage> openPages_ = {{}};  // the screen, and the dialogs above it
  bool hasReappeared_ = false;
  double pageChangedAt_ = 0, typedAt_ = 0;  // in seconds
  // When each recent page was drawn, and its choices
  std::deque<std::pair<double, std::vector<Choice>>> recentPages_;
  std::vector<Choice> readChoices_, olderChoices_;  // on screen 0.25 and 1 s before the player typed
  std::vector<Choice> matchMenu_;

  void recordMatchMenu(const std::vector<Choice>& choices);
};

}  // namespace club::terminal
