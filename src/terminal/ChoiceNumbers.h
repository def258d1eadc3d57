// Gives each choice the number that selects it. A choice keeps its number during a visit to a screen, and
// usually on later visits, too.
//
// If a row has several buttons, each also gets a letter: 4a, 4b. In a match, footballers have their shirt
// numbers, and other choices have letters.
#pragma once

#include <map>
#include <string>

#include "terminal/Page.h"

namespace club::terminal {

class ChoiceNumbers {
 public:
  // If `isRead` is false, the player hasn't seen the numbers yet, so they may still change.
  void assign(Page& page, bool isRead = true);

 private:
  struct NumberedPage {
    bool isRead = false;
    std::map<std::string, size_t> numbers;
    std::map<std::string, std::string> keys;
  };
  std::string screenPath_;
  std::map<std::string, NumberedPage> numberedScreens_;
  std::map<std::shared_ptr<const Node>, NumberedPage> numberedDialogs_;

  NumberedPage& numberedPageFor(const Page& page);

  static void assign(Entry& entry, Page& page, NumberedPage& numberedPage);
};

}  // namespace club::terminal
