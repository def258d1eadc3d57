// A match takes its menu away whenever there is something to decide. What the player asks of it then is done as
// soon as it's there again: nobody shall have to wait for the moment.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "terminal/Entry.h"

namespace club::terminal {

class MatchMenu {
 public:
  void see(const std::vector<Choice>& choices);             // of each page that is drawn
  const Choice* findByName(const std::string& line) const;  // whether or not it's there now
  void request(const Choice& choice) { request_ = choice; }
  const Choice* dueRequest(
      const std::vector<Choice>& choices) const;  // what he has asked for, if it can be had now
  void forget() { request_.reset(); }

 private:
  std::vector<Choice> choices_;    // all that it has had, each as it was last
  std::optional<Choice> request_;  // one of them, with the price that he has read
};

}  // namespace club::terminal
