// The numbers that a player types. What has got one keeps it while its screen is there, and nothing else gets
// it: so a number that he has read never touches something else. A row's buttons have letters: 4a, 4b.
#pragma once

#include <map>
#include <string>

#include "terminal/Page.h"

namespace club::terminal {

class Numbers {
 public:
  void give(Page& page);

 private:
  // What lies over a screen counts from 1, too.
  std::string screen_;
  std::map<std::string, std::map<std::string, size_t>> byLayer_;

  static void give(Entry& entry, std::map<std::string, size_t>& given);
};

const Choice* withNumber(const std::vector<Choice>& choices,
                         const std::string& number);  // null if there is none

}  // namespace club::terminal
