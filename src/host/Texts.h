// The texts of the user interface by key, in the current language.
#pragma once

#include <string>
#include <vector>

#include "libs/Value.h"

namespace club {

class Texts {
 public:
  // Sets the table of texts by key. The placeholders "{1}", "{2}" ... stand for arguments. "{1*10}K"
  // multiplies the argument by ten, for languages without a word for ten thousand.
  void use(Value table) { table_ = std::move(table); }
  // Returns the text with its arguments. If the table doesn't contain the key, the key itself is the text,
  // such as "Welcome, {1}!". Without a table, returns the key and its arguments: "not_need_court_level(10)".
  std::string find(const std::string& key, const std::vector<std::string>& arguments) const;

 private:
  Value table_;
};

}  // namespace club
