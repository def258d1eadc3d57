// How long each thing on the page has stood where it stands. What the player types is meant for what he has read:
// a number that has just come to stand for something else isn't taken, and the less so where that costs something.
#pragma once

#include <map>
#include <string>
#include <vector>

#include "terminal/Entry.h"

namespace club::terminal {

class Standing {
 public:
  void see(const std::vector<Choice>& choices);  // of each page that is drawn, in turn
  void note() { typedAt_ = now_; }               // that he types now
  bool wasRead(const Choice& choice) const;      // by the time when he typed

 private:
  int now_ = 0, typedAt_ = 0;         // pages
  std::map<std::string, int> since_;  // by number and words
};

}  // namespace club::terminal
