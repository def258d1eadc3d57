// Remembers what the player has seen, and for how long. A typed line applies to the page that the player has
// read. So a line isn't accepted if it would have meant something else shortly before. If a choice costs
// something, the page must also have shown the choice for a second.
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
  bool isCurrent(const Page& page) const { return page.title == title_ && page.dialog == dialog_; }
  // Call this for each page that is drawn
  void record(const Page& page, const std::vector<Choice>& choices, double now);
  void recordTyping(double now);
  void forgetOffers() { offersByKey_.clear(); }  // the same words can mean another offer on another page

  // True if the player had seen the choice when typing the line
  bool hasBeenRead(const std::string& line, const Choice& meant) const;
  bool hasHadTimeToRead(double now) const;  // true if the player has had time to read the current page
  std::vector<std::string> newNotices() const { return newNotices_; }

  // While the player has to decide, a match hides its menu. Returns a choice from the last visible menu, or
  // null.
  const Choice* findInMatchMenu(const std::string& line) const;

 private:
  struct SeenOffer {
    std::string words;
    double since = 0;
  };
  std::string title_;
  std::shared_ptr<const Node> dialog_;
  std::vector<std::string> notices_, newNotices_;
  double pageChangedAt_ = 0, typedAt_ = 0;        // in seconds
  std::map<std::string, SeenOffer> offersByKey_;  // includes offers that are hidden now
  // Pages with the times at which they were drawn
  std::deque<std::pair<double, std::vector<Choice>>> recentPages_;
  std::vector<Choice> readChoices_, olderChoices_;  // choices 0.25 s and 1 s before the player typed
  std::vector<Choice> matchMenu_;

  void recordMatchMenu(const std::vector<Choice>& choices);
};

}  // namespace club::terminal
