// The texts that players read, by key, in the language in use.
#pragma once

#include <string>
#include <vector>

#include "libs/Value.h"

namespace club {

class Texts {
 public:
  // Key to text, in which "{1}", "{2}" ... stand for the arguments. "{1*10}K" is ten times as many thousands,
  // in languages without a word for ten thousand.
  void use(Value table) { table_ = std::move(table); }
  // What is no key is a plain text, as tables hold them, with places of its own or without: "Welcome, {1}!".
  // Where there are no texts at all, keys show with their arguments: "not_need_court_level(10)".
  std::string find(const std::string& key, const std::vector<std::string>& arguments) const;

 private:
  Value table_;
};

}  // namespace club
