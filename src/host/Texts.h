// Translates text keys, and fills the arguments into the text.
#pragma once

#include <string>
#include <vector>

#include "libs/Value.h"

namespace club {

class Texts {
 public:
  // Sets the text for each key. "{1}" stands for the first argument, "{1*10}" for ten times its value,
  // "{1:month}" for the month with this number, and "{1|one win|# wins}" for "one win" or "5 wins".
  void setTable(Value table) { textsByKey_ = std::move(table); }
  // Uses the key itself if the table has no text for it.
  std::string translate(const std::string& key, const std::vector<std::string>& arguments) const;

 private:
  Value textsByKey_;
};

}  // namespace club
