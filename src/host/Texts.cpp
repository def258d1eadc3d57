#include "host/Texts.h"

#include <charconv>
#include <ctime>

#include "libs/Number.h"
#include "libs/Text.h"

namespace club {
namespace {

// A placeholder: "{1}", "{1*10}", "{1/100}", "{1:month}" or "{1|one win|# wins}"
struct Placeholder {
  size_t argument = 0, length = 0;
  double factor = 1;
  bool isMonth = false;
  std::string_view singular{}, plural{};
};

Placeholder placeholderAt(std::string_view text) {
  if (text.size() < 3 || text[0] != '{' || text[1] < '1' || text[1] > '9') return {};
  Placeholder placeholder{.argument = static_cast<size_t>(text[1] - '0')};
  constexpr std::string_view monthEnding = ":month}";
  if (text.substr(2).starts_with(monthEnding))
    return {.argument = placeholder.argument, .length = 2 + monthEnding.size(), .isMonth = true};
  if (text[2] == '|') {
    const size_t pluralStart = text.find('|', 3) + 1, textEnd = text.find('}');
    if (pluralStart == 0 || textEnd == text.npos || pluralStart > textEnd) return {};
    placeholder.singular = text.substr(3, pluralStart - 1 - 3);
    placeholder.plural = text.substr(pluralStart, textEnd - pluralStart);
    placeholder.length = textEnd + 1;
    return placeholder;
  }
  const char* end = text.data() + 2;
  if (*end == '*' || *end == '/') {
    const bool isDivision = *end == '/';
    end = std::from_chars(end + 1, text.data() + text.size(), placeholder.factor).ptr;
    if (isDivision) placeholder.factor = 1 / placeholder.factor;
  }
  if (end == text.data() + text.size() || *end != '}') return {};
  placeholder.length = static_cast<size_t>(end + 1 - text.data());
  return placeholder;
}

// Multiplies the number at the end of a text: "Level 5" times 10 is "Level 50".
std::string multiplied(const std::string& argument, double factor) {
  const size_t numberStart = argument.find_last_not_of("0123456789.") + 1;
  const auto number = parseNumber(argument.substr(numberStart));
  return number ? argument.substr(0, numberStart) + formatWithCommas(*number * factor) : argument;
}

std::string countedWords(const Placeholder& placeholder, const std::string& count) {
  return count == "1" ? std::string(placeholder.singular) : join(split(placeholder.plural, "#"), count);
}

std::string monthName(const std::string& number) {
  std::tm date{};
  date.tm_mon = static_cast<int>(parseNumber(number).value_or(1)) - 1;
  char name[16];
  return {name, std::strftime(name, sizeof name, "%B", &date)};
}

}  // namespace

std::string Texts::translate(const std::string& key, const std::vector<std::string>& arguments) const {
  const Value text = textsByKey_[key];
  if (text.isAbsent() && arguments.empty()) return key;
  // Without a table, as in most tests, the arguments stay visible.
  if (textsByKey_.isAbsent() && key.find('{') == key.npos) return key + '(' + join(arguments, ", ") + ')';
  // Works in one pass, because an argument may itself contain "{1}".
  const std::string pattern = text.isAbsent() ? key : text.text();
  std::string result;
  for (size_t position = 0; position < pattern.size();) {
    const Placeholder placeholder = placeholderAt(std::string_view(pattern).substr(position));
    if (placeholder.length == 0) {
      result += pattern[position++];
      continue;
    }
    if (placeholder.argument <= arguments.size()) {
      const std::string& argument = arguments[placeholder.argument - 1];
      result += placeholder.isMonth           ? monthName(argument)
                : !placeholder.plural.empty() ? countedWords(placeholder, argument)
                : placeholder.factor == 1     ? argument
                                              : multiplied(argument, placeholder.factor);
    }
    position += placeholder.length;
  }
  return result;
}

}  // namespace club
