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

class Numbers {
 public:
  void give(Page& page, bool isRead = true);  // until a page has been read its numbers may change
  void tryOn(Page& page) const;               // those that it would get

 private:
  struct Given {
    bool isRead = false;
    std::map<std::string, size_t> numbers;    // by the keys of what they stand for
    std::map<std::string, std::string> keys;  // by what it said
  };
  std::string screen_;
  std::map<std::string, Given> ofScreens_;
  std::map<std::shared_ptr<const Node>, Given> ofDialogs_;

  Given& givenOn(const Page& page);
  Given knownOn(const Page& page) const;

  static void give(Entry& entry, Page& page, Given& given);
};

}  // namespace club::terminal
