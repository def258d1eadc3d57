#include "features/cardDetail/SkillText.h"

#include <algorithm>

#include "game/card/Abilities.h"
#include "libs/Text.h"

namespace club::cardDetail {
namespace {

constexpr std::string_view amountLetters = "xy";

size_t findLoneLetter(const std::string& text, char letter) {
  const auto isPartOfWord = [&](size_t position) {
    return position < text.size() && isLetter(text[position]);
  };
  size_t position = text.find(letter);
  while (position != text.npos &&
         ((position > 0 && isPartOfWord(position - 1)) || isPartOfWord(position + 1)))
    position = text.find(letter, position + 1);
  return position;
}

}  // namespace

std::string textWithAmounts(const Value& templates, const Value& amounts) {
  std::vector<std::string> lines;
  for (const Value& each : templates.items()) {
    std::string line = each.text();
    const size_t index = lines.size();
    const size_t position =
        index < amountLetters.size() ? findLoneLetter(line, amountLetters[index]) : line.npos;
    if (position != line.npos) line.replace(position, 1, amounts[index].text());
    lines.push_back(line);
  }
  return join(lines, "\n");
}

std::vector<Gain> mergeIfSameForAllAttributes(std::vector<Gain> gains) {
  const auto isAlike = [&](const Gain& gain) { return gain.points == gains[0].points; };
  if (std::ssize(gains) >= attributeCount && std::ranges::all_of(gains, isAlike))
    return {{"allAttribute", gains[0].points}};
  return gains;
}

std::vector<Gain> gainsAtLevel(const SkillItemModel& skill, int level) {
  std::vector<Gain> gains;
  for (const auto& [attribute, points] : skill.getEffectPlus(level).entries())
    gains.push_back({attribute.text(), points});
  return mergeIfSameForAllAttributes(std::move(gains));
}

}  // namespace club::cardDetail
