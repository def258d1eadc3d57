// Damages the server's replies, to test how the client reacts: replaces some values with unexpected ones, and
// sometimes removes bytes.
#pragma once

#include <string>
#include <vector>

#include "libs/Json.h"
#include "libs/Random.h"
#include "libs/Value.h"

namespace club {

// Clear the window, change its title, move the cursor, and reverse the text.
inline const std::string controlCharacters = "\033[2J\033]0;title\a\u009b2J\r\n\t\b\x7f\u202e\u2028";

class DataFuzzer {
 public:
  explicit DataFuzzer(size_t valuesPerChange = 8, uint64_t seed = 1)
      : valuesPerChange_(valuesPerChange), random_(seed) {}

  Value fuzzed(const Value& value) {
    if (oneIn(valuesPerChange_)) return unexpectedValue(value);
    if (value.isList()) {
      const Value list = Value::list();
      for (const Value& item : value.items()) list.push(fuzzed(item));
      return list;
    }
    if (!value.isRecord()) return value;
    const Value record = Value::record();
    for (const auto& [key, each] : value.entries()) record.set(key, fuzzed(each));
    return record;
  }

  std::string fuzzedJson(const Value& reply) {
    std::string text = toJson(fuzzed(reply));
    if (oneIn(4)) text.erase(randomBelow(text.size()), randomBelow(8));
    return text.empty() ? " " : text;
  }

  size_t randomBelow(size_t end) { return static_cast<size_t>(random_.real() * static_cast<double>(end)); }
  bool oneIn(size_t count) { return randomBelow(count) == 0; }

 private:
  size_t valuesPerChange_;
  Random random_;

  Value unexpectedValue(const Value& value) {
    constexpr size_t rows = 500, letters = 5000;
    switch (randomBelow(16)) {
      case 0: return {};
      case 1: return true;
      case 2: return false;
      case 3: return -1;
      case 4: return 0.5;
      case 5: return 1e300;
      case 6: return "";
      case 7: return "x";
      case 8: return std::string(letters, 'W');
      case 9: return Value::list();
      case 10: return Value::record();
      case 11: return Value::list({{}, "x"});
      case 12: return {{"id", 1}};
      case 13: return Value::list(std::vector<Value>(rows, value.isList() ? value[0] : "x"));
      case 14: return value.text() + controlCharacters;
      default: return asOtherContainer(value);
    }
  }

  static Value asOtherContainer(const Value& value) {
    const Value list = Value::list(), record = Value::record();
    for (const auto& [key, each] : value.entries()) list.push(each);
    for (const Value& item : value.items()) record.set(std::to_string(record.size()), item);
    return value.isList() ? record : list;
  }
};

}  // namespace club
