// Translates text keys, and fills the arguments into the text.
#pragma once

#include <string>
#include <vector>

#include "libs/Value.h"

namespace club {

class Texts {
 public:
  // Sets the table that contains the text for each key. In a text, "{1}" stands for the first argument,
  // "{1*10}" for ten times the first argument, and "{1:month}" for the name of the month with this number.
  void setTable(Value table) { textsByKey_ = std::move(table); }
  // Uses the key itself if the table has no text for it.
  std::string translate(const std::string& key, const std::vector<std::string>& arguments) const;

 private:
  Value textsByKey_;
};

}  // namespace club
