#include "core/TypedText.h"

#include "core/Tables.h"
#include "libs/Text.h"

namespace club {

bool hasForbiddenWord(const std::string& text) {
  for (const Value& word : tables()["FilterWords"].items())
    if (text.find(word.text()) != text.npos) return true;
  return false;
}

std::string withoutEmoji(const std::string& typed) {
  constexpr size_t longestKept = 3;  // in bytes; emoji have 4
  std::string kept;
  for (const std::string& character : splitCharacter(typed))
    if (character.size() <= longestKept) kept += character;
  return kept;
}

}  // namespace club
