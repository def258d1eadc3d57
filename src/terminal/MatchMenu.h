// A match takes its menu away whenever there is something to decide. What the player asks of it then is done as
// soon as it's there again: nobody shall have to wait for the moment.
#pragma once

#include <string>
#include <vector>

#include "terminal/Entry.h"

namespace club::terminal {

class MatchMenu {
 public:
  void see(const std::vector<Choice>& choices);  // of each page that is drawn
  // "" if it's nothing of the menu's, or there on the page
  std::string answerTo(const std::string& line, const std::vector<Choice>& choices);
  const Choice* due(const std::vector<Choice>& choices) const;  // what he has asked for, if it can be had now
  void forget() { wish_.clear(); }

 private:
  std::vector<Choice> choices_;  // all that it has had, each as it was last
  std::string wish_;             // the key of one
};

}  // namespace club::terminal
