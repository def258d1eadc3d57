#pragma once

#include <string>
#include <vector>

#include "libs/Value.h"

namespace club {

class Texts {
 public:
  // Sets the table that contains the text for each key. In a text, "{1}" stands for the first argument, and
  // "{1*10}" for ten times the first argument.
  void use(Value table) { textsByKey_ = std::move(table); }
  // Returns the text with its arguments filled in. If the table doesn't contain the key, the key itself is
  // the text, such as "Welcome, {1}!".
  std::string find(const std::string& key, const std::vector<std::string>& arguments) const;

 private:
  Value textsByKey_;
};

}  // namespace club
