#include "terminal/PlainText.h"

#include <algorithm>
#include <cctype>
#include <utility>
#include <vector>

#include "libs/Text.h"

namespace club::terminal {

std::string plainText(const std::string& text) {
  std::string line = join(split(withoutMarkup(text), "\n"), " ");
  for (const auto& [wide, narrow] :
       {std::pair{"：", ": "}, {"，", ", "}, {"、", ", "}, {"【", ""}, {"】", ""}, {"  ", " "}})
    line = join(split(line, wide), narrow);
  return trim(line);
}

std::string normalizedCaption(const std::string& text) {
  std::vector<std::string> words = split(text.substr(0, text.find_last_not_of(": ") + 1), " ");
  for (std::string& word : words)
    if (word.size() > 1 && std::islower(static_cast<unsigned char>(word[1]))) word = toLowerCase(word);
  return join(words, " ");
}

bool looksNumeric(const std::string& text) {
  int letters = 0, digits = 0;
  for (const char c : text) {
    letters = std::isalpha(static_cast<unsigned char>(c)) ? letters + 1 : 0;
    if (letters > 1) return false;
    digits += std::isdigit(static_cast<unsigned char>(c)) ? 1 : 0;
  }
  return digits > 0;
}

bool isSentence(const std::string& text) {
  constexpr size_t several = 4;
  return std::string_view(".!?\"").find(text.empty() ? ' ' : text.back()) != std::string_view::npos &&
         split(text, " ").size() >= several;
}

bool isAllDigits(std::string_view text) {
  return !text.empty() && std::ranges::all_of(text, [](unsigned char c) { return std::isdigit(c); });
}

}  // namespace club::terminal
