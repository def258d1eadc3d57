// Gives each choice the number that the player types. A choice keeps its number during a visit to a screen,
// and usually until the next visit.
//
// If a row has several buttons, they get letters: 4a, 4b. In a match, footballers have their shirt numbers,
// and other choices have letters.
#pragma once

#include <map>
#include <string>

#include "terminal/Page.h"

namespace club::terminal {

class ChoiceNumbers {
 public:
  // Without `isRead`, the numbers may still change, because the player hasn't read them yet.
  void assign(Page& page, bool isRead = true);

 private:
  struct NumberedPage {
    bool isRead = false;
    std::map<std::string, size_t> numbers;    // number of each choice, by its key
    std::map<std::string, std::string> keys;  // key of each entry, by its text
  };
  std::string screen_;
  std::map<std::string, NumberedPage> screenNumbers_;
  std::map<std::shared_ptr<const Node>, NumberedPage> dialogNumbers_;

  NumberedPage& numbersFor(const Page& page);

  static void assign(Entry& entry, Page& page, NumberedPage& numberedPage);
};

}  // namespace club::terminal
