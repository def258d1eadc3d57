#include "host/Texts.h"

#include <charconv>

#include "libs/Number.h"
#include "libs/Text.h"

namespace club {
namespace {

// A placeholder: "{1}", "{1*10}" or "{1/100}"
struct Place {
  size_t argument = 0, length = 0;
  double times = 1;
};

Place placeAt(std::string_view text) {
  if (text.size() < 3 || text[0] != '{' || text[1] < '1' || text[1] > '9') return {};
  Place place{.argument = static_cast<size_t>(text[1] - '0')};
  const char* end = text.data() + 2;
  if (*end == '*' || *end == '/') {
    const bool isPart = *end == '/';
    end = std::from_chars(end + 1, text.data() + text.size(), place.times).ptr;
    if (isPart) place.times = 1 / place.times;
  }
  if (end == text.data() + text.size() || *end != '}') return {};
  place.length = static_cast<size_t>(end + 1 - text.data());
  return place;
}

// Multiplies the number at the end of a text: "Level 5" times 10 is "Level 50".
std::string multiplied(const std::string& argument, double times) {
  const size_t figures = argument.find_last_not_of("0123456789.") + 1;
  const auto number = parseNumber(argument.substr(figures));
  return number ? argument.substr(0, figures) + formatWithCommas(*number * times) : argument;
}

}  // namespace

std::string Texts::find(const std::string& key, const std::vector<std::string>& arguments) const {
  const Value text = textsByKey_[key];
  if (text.isAbsent() && arguments.empty()) return key;
  if (textsByKey_.isAbsent() && key.find('{') == key.npos) return key + '(' + join(arguments, ", ") + ')';
  // Works in one pass, because an argument may itself contain "{1}".
  const std::string pattern = text.isAbsent() ? key : text.text();
  std::string result;
  for (size_t at = 0; at < pattern.size();) {
    const Place place = placeAt(std::string_view(pattern).substr(at));
    if (place.length == 0) {
      result += pattern[at++];
      continue;
    }
    if (place.argument <= arguments.size()) {
      const std::string& argument = arguments[place.argument - 1];
      result += place.times == 1 ? argument : multiplied(argument, place.times);
    }
    at += place.length;
  }
  return result;
}

}  // namespace club
