#include "core/TypedText.h"

#include <algorithm>
#include <string_view>
#include <vector>

#include "core/Tables.h"
#include "libs/Text.h"

namespace club {
namespace {

constexpr std::string_view spaces[] = {"\n", " ", "\u00A0", "\u1680", "\u202F", "\u205F", "\u3000"};

bool isBlank(const std::string& character) {
  // These spaces have various widths. UTF-8 strings sort in the order of their code points.
  const bool hasSpecialWidth = character >= "\u2000" && character <= "\u200A";
  return hasSpecialWidth || !isVisibleCharacter(character) || std::ranges::count(spaces, character) > 0;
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

std::string withoutFourByteCharacters(const std::string& text) {
  std::string result;
  for (const std::string& character : splitCharacter(text))
    if (character.size() < 4) result += character;
  return result;
}

}  // namespace club
