// What the player types is meant for what he has read. So a line isn't taken while it means another thing than it
// did a moment ago, and what costs or decides something must have stood there long enough to be read.
#pragma once

#include <deque>
#include <map>
#include <string>
#include <utility>
#include <vector>

#include "terminal/Entry.h"

namespace club::terminal {

std::string offerText(const Choice& choice);  // the same for as long as it costs the same

class ReadTracker {
 public:
  void recordPage(const std::vector<Choice>& choices,
                  double now);  // on each page in turn, and when by the clock
  void startNewPage() {
    offersByKey_.clear();
  }  // to another page: the same words may ask something else there
  void recordTyping();                                                   // that he types now
  bool hasBeenRead(const std::string& line, const Choice& meant) const;  // by the time when he typed

 private:
  struct SeenOffer {
    std::string words;
    double since = 0;
  };
  double typedAt_ = 0;
  std::map<std::string, SeenOffer> offersByKey_;                    // by their keys, also while they are away
  std::deque<std::pair<double, std::vector<Choice>>> recentPages_;  // lately, and when
  std::vector<Choice> readChoices_;                                 // what was there a moment before he typed
  std::vector<Choice> olderChoices_;                                // and a second before
};

}  // namespace club::terminal
