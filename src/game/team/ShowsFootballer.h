// The base class of tokens and rows for footballers. During a match, the terminal selects them by shirt number.
#pragma once

#include "libs/Value.h"

namespace club::team {

class ShowsFootballer {
 public:
  virtual Value footballerId() const = 0;  // the `pcid` of his card

 protected:
  ~ShowsFootballer() = default;
};

}  // namespace club::team
