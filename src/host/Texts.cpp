#include "host/Texts.h"

#include "libs/Text.h"

namespace club {

std::string Texts::find(const std::string& key, const std::vector<std::string>& arguments) const {
  const Value text = table_[key];
  if (text.absent() && arguments.empty()) return key;
  if (table_.absent() && key.find('{') == key.npos) return key + '(' + join(arguments, ", ") + ')';
  // Filled in one pass, so that an argument that looks like a place stays as it is.
  const std::string pattern = text.absent() ? key : text.text();
  std::string result;
  for (size_t at = 0; at < pattern.size(); ++at) {
    const size_t number = at + 2 < pattern.size() && pattern[at] == '{' && pattern[at + 2] == '}'
                              ? static_cast<size_t>(pattern[at + 1] - '0')
                              : 0;
    if (number < 1 || number > 9) {
      result += pattern[at];
      continue;
    }
    if (number <= arguments.size()) result += arguments[number - 1];
    at += 2;
  }
  return result;
}

}  // namespace club
