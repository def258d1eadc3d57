// Gives each choice the number that the player types. A choice keeps its number while other screens show, and no other
// choice gets that number, so a number never means something else than the player has read. Only an equal choice can
// replace one that has disappeared. Buttons of a row have letters: 4a, 4b. Each dialog counts from 1. In a match,
// footballers have the numbers of their shirts, and other choices have letters.
#pragma once

#include <map>
#include <string>

#include "terminal/Page.h"

namespace club::terminal {

class ChoiceNumbers {
 public:
  void assign(Page& page, bool isRead = true);  // numbers may change until the page has been read

 private:
  struct NumberedPage {
    bool isRead = false;
    std::map<std::string, size_t> numbers;    // by the keys of choices
    std::map<std::string, std::string> keys;  // by the texts of choices
  };
  std::string screen_;
  std::map<std::string, NumberedPage> screenNumbers_;
  std::map<std::shared_ptr<const Node>, NumberedPage> dialogNumbers_;

  NumberedPage& numbersFor(const Page& page);

  static void assign(Entry& entry, Page& page, NumberedPage& given);
};

}  // namespace club::terminal
