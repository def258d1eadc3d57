// Remembers what the player has seen, and for how long. A typed line is meant for the page that the player has read:
// the line isn't taken if it meant something else a moment ago, and what costs something must have been on the page
// long enough to be read.
#pragma once

#include <deque>
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "terminal/Page.h"

namespace club::terminal {

std::string offerText(const Choice& choice);  // changes with the price

class SeenPages {
 public:
  bool isCurrent(const Page& page) const { return page.title == title_ && page.dialog == dialog_; }
  void record(const Page& page, const std::vector<Choice>& choices, double now);  // each page that is drawn
  void recordTyping(double now);
  void forgetOffers() { offersByKey_.clear(); }  // the same words may offer something else on another page

  bool hasBeenRead(const std::string& line, const Choice& meant) const;  // when the player typed the line
  bool hasHadTimeToRead(double now) const;                               // the current page
  std::vector<std::string> newNotices() const { return newNotices_; }

  // A match hides its menu while the player has to decide. Returns a choice of the menu as it was last, or null.
  const Choice* findInMatchMenu(const std::string& line) const;

 private:
  struct SeenOffer {
    std::string words;
    double since = 0;
  };
  std::string title_;
  std::shared_ptr<const Node> dialog_;
  std::vector<std::string> notices_, newNotices_;
  double pageChangedAt_ = 0, typedAt_ = 0;                          // s
  std::map<std::string, SeenOffer> offersByKey_;                    // also of those that are hidden now
  std::deque<std::pair<double, std::vector<Choice>>> recentPages_;  // with the time of each
  std::vector<Choice> readChoices_, olderChoices_;  // a moment and a second before the player typed
  std::vector<Choice> matchMenu_;

  void recordMatchMenu(const std::vector<Choice>& choices);
};

}  // namespace club::terminal
