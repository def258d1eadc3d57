// The texts that players read, by key, in the language in use.
#pragma once

#include <string>
#include <vector>

#include "libs/Value.h"

namespace club {

class Texts {
 public:
  // Key to text, in which "{1}", "{2}" ... stand for the arguments
  void use(Value table) { table_ = std::move(table); }
  // A key without a text answers as itself with its arguments: "not_need_court_level(10)". With places of its
  // own it is a plain text, as tables hold them: "Welcome, {1}!".
  std::string find(const std::string& key, const std::vector<std::string>& arguments) const;

 private:
  Value table_;
};

}  // namespace club
