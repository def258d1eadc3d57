#include "core/TypedText.h"

#include <algorithm>
#include <string_view>
#include <vector>

#include "core/Tables.h"
#include "libs/Text.h"

namespace club {
namespace {

// Ranges of invisible characters
constexpr struct {
  std::string_view first, last;
} blanks[] = {{"\t", " "},          {"\u00A0", "\u00A0"}, {"\u00AD", "\u00AD"}, {"\u115F", "\u1160"},
              {"\u1680", "\u1680"}, {"\u2000", "\u200F"}, {"\u2028", "\u202F"}, {"\u205F", "\u206F"},
              {"\u2800", "\u2800"}, {"\u3000", "\u3000"}, {"\u3164", "\u3164"}, {"\uFEFF", "\uFEFF"}};

// UTF-8 strings sort in the order of their code points.
bool isBlank(const std::string& character) {
  return std::ranges::any_of(
      blanks, [&](const auto& range) { return character >= range.first && character <= range.last; });
}

}  // namespace

bool containsForbiddenWord(const std::string& text) {
  for (const Value& word : tables()["FilterWords"].items())
    if (text.find(word.text()) != text.npos) return true;
  return false;
}

std::string trimInvisibleCharacters(const std::string& text) {
  std::vector<std::string> characters = splitCharacter(text);
  const auto first = std::ranges::find_if_not(characters, isBlank);
  characters.erase(characters.begin(), first);
  while (!characters.empty() && isBlank(characters.back())) characters.pop_back();
  return join(characters, "");
}

std::string withoutEmoji(const std::string& text) {
  constexpr size_t longestKept = 3;  // in bytes; most emoji have 4
  std::string result;
  for (const std::string& character : splitCharacter(text))
    if (character.size() <= longestKept) result += character;
  return result;
}

}  // namespace club
