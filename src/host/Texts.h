#pragma once

#include <string>
#include <vector>

#include "libs/Value.h"

namespace club {

class Texts {
 public:
  // Sets the texts by key. "{1}" stands for the first argument, and "{1*10}" for ten times as much.
  void use(Value table) { table_ = std::move(table); }
  // If the table lacks the key, the key itself is the text, such as "Welcome, {1}!".
  std::string find(const std::string& key, const std::vector<std::string>& arguments) const;

 private:
  Value table_;
};

}  // namespace club
