// The numbers that a player types. What has got one keeps it, also while another screen is in sight, and
// nothing else gets it: so a number that he has read never touches something else. Only what says the same in
// the place of what has gone takes over its number. A row's buttons have letters: 4a, 4b. Each dialog counts
// from 1, so that the same question always has the same answers. During a match a number is the one on a
// footballer's back, and all else has a letter: always the same one where he decides for the man with the ball.
#pragma once

#include <map>
#include <string>

#include "terminal/Page.h"

namespace club::terminal {

class ChoiceNumbers {
 public:
  void assign(Page& page, bool isRead = true);  // until a page has been read its numbers may change
  void preview(Page& page) const;               // those that it would get

 private:
  struct NumberedPage {
    bool isRead = false;
    std::map<std::string, size_t> numbers;    // by the keys of what they stand for
    std::map<std::string, std::string> keys;  // by what it said
  };
  std::string screen_;
  std::map<std::string, NumberedPage> screenNumbers_;
  std::map<std::shared_ptr<const Node>, NumberedPage> dialogNumbers_;

  NumberedPage& numbersFor(const Page& page);
  NumberedPage knownNumbersFor(const Page& page) const;

  static void assign(Entry& entry, Page& page, NumberedPage& given);
};

}  // namespace club::terminal
