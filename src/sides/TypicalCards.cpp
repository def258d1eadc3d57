#include "sides/TypicalCards.h"

#include <algorithm>
#include <iterator>
#include <string>

#include "rules/Attributes.h"
#include "rules/CardGrowth.h"

namespace club::sides {
namespace {

// Columns: chapter, quality, level, upgrades, ascensions, skill level
constexpr TypicalCard cardsByChapter[] = {
    {1, 2, 5, 0, 0, 0},    {2, 2, 10, 1, 0, 1},   {4, 2, 10, 2, 0, 1},   {5, 3, 5, 2, 0, 3},
    {6, 3, 20, 2, 0, 4},   {7, 4, 30, 2, 0, 6},   {8, 4, 5, 3, 0, 7},    {9, 4, 35, 3, 0, 10},
    {10, 4, 40, 4, 0, 12}, {11, 4, 40, 4, 1, 13}, {12, 4, 40, 4, 2, 15}, {13, 5, 45, 4, 1, 17},
    {14, 5, 45, 4, 2, 17}, {15, 5, 50, 5, 2, 21}, {16, 5, 50, 5, 3, 22}, {17, 6, 50, 5, 2, 22},
    {18, 6, 55, 5, 3, 23}, {19, 6, 60, 6, 3, 27}, {20, 6, 60, 6, 4, 28}, {21, 7, 60, 6, 3, 29},
    {22, 7, 70, 6, 4, 29}, {24, 7, 70, 7, 5, 32},
};

}  // namespace

const TypicalCard& typicalCardAt(int chapter) {
  return *std::prev(std::ranges::upper_bound(cardsByChapter, chapter, {}, &TypicalCard::chapter));
}

Value randomCard(StaticTables& tables, const Value& position, int quality, Rng& rng) {
  std::vector<Value> candidates;
  for (const auto& [id, card] : tables["Card"].entries())
    if (card["quality"].num() == quality && card["position"][0] == position) candidates.push_back(card);
  return pick(rng, candidates);
}

Value upgradeGains(StaticTables& tables, const Value& card, int upgrades, int ascensions) {
  const bool isGoalkeeper = card["position"][0].text() == "GK";
  const double gainPerAscension = tables.row("CardQuality", card["quality"])["ascendAttribute"].num();
  Value gains = Value::record();
  for (const std::string_view name : isGoalkeeper ? GoalKeeperAttribute : NormalPlayerAttribute) {
    double gain = ascensions * gainPerAscension;
    for (int upgrade = 0; upgrade < upgrades; ++upgrade)
      for (const Value& slot : card["grid"].items())
        gain += tables["Grid"][slot]["upgrade" + std::to_string(upgrade)][name].num();
    gains.set(name, gain);
  }
  return gains;
}

Value attributesAtLevel(const Value& card, double cardLevel, const Value& gains) {
  const bool isGoalkeeper = card["position"][0].text() == "GK";
  const std::string growth = card["grouthType"].text();
  Value attributes = Value::record();
  for (const std::string_view name : isGoalkeeper ? GoalKeeperAttribute : NormalPlayerAttribute)
    attributes.set(name, gains[name].num() + card[name].num() + (cardLevel - 1) * gainPerLevel(name, growth));
  return attributes;
}

}  // namespace club::sides
