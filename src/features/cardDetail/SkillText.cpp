#include "features/cardDetail/SkillText.h"

#include <algorithm>

#include "libs/Text.h"

namespace club::cardDetail {
namespace {

constexpr std::string_view amountLetters = "xy";
constexpr size_t allAttributes = 5;

size_t loneLetter(const std::string& text, char letter) {
  const auto isPartOfWord = [&](size_t at) { return at < text.size() && isLetter(text[at]); };
  size_t at = text.find(letter);
  while (at != text.npos && ((at > 0 && isPartOfWord(at - 1)) || isPartOfWord(at + 1)))
    at = text.find(letter, at + 1);
  return at;
}

}  // namespace

std::string filled(const Value& templates, const Value& amounts) {
  std::vector<std::string> lines;
  for (const Value& each : templates.items()) {
    std::string line = each.text();
    const size_t index = lines.size();
    const size_t at = index < amountLetters.size() ? loneLetter(line, amountLetters[index]) : line.npos;
    if (at != line.npos) line.replace(at, 1, amounts[index].text());
    lines.push_back(line);
  }
  return join(lines, "\n");
}

std::vector<Gain> mergeIfAllEqual(std::vector<Gain> gains) {
  const auto isAlike = [&](const Gain& gain) { return gain.points == gains[0].points; };
  if (gains.size() >= allAttributes && std::ranges::all_of(gains, isAlike))
    return {{"allAttribute", gains[0].points}};
  return gains;
}

std::vector<Gain> gainsAtLevel(const SkillItemModel& skill, int level) {
  std::vector<Gain> gains;
  for (const auto& [attribute, points] : skill.getEffectPlus(level).entries())
    gains.push_back({attribute.text(), points});
  return mergeIfAllEqual(std::move(gains));
}

}  // namespace club::cardDetail
