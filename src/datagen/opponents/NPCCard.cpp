// The footballers of computer-controlled teams
#include <array>
#include <cmath>
#include <map>
#include <set>

#include "datagen/opponents/Squads.h"
#include "datagen/opponents/Tables.h"
#include "sides/Attributes.h"

namespace club::datagen {
using namespace sides;

namespace {

constexpr int lookStep = 7;  // has no common factor with `looksPerCountry`, so a squad's looks all differ
constexpr size_t skillCount = 4;

// Indexed by quality. A value of 1 means equal attributes.
constexpr std::array evenness = {0.0, 0.0, 0.5, 0.65, 0.8, 0.9, 0.95};
// Ratio of goalkeepers' attributes to those of outfield players
constexpr double goalkeeperEdge = 1.5;

const std::map<std::string, std::string> nations = {{"POR", "Portugal"}, {"NED", "Netherlands"},
                                                    {"FRA", "France"},   {"ITA", "Italy"},
                                                    {"ENG", "England"},  {"SPA", "Spain"}};

int attributeSumOf(const Squad& squad, bool isGoalkeeper) {
  const double outfield = squad.averageAttributeSum * starters / (starters - 1 + goalkeeperEdge);
  return static_cast<int>(std::lround(outfield * (isGoalkeeper ? goalkeeperEdge : 1)));
}

Shares sharesOf(const Value& style, int quality, Rng& rng) {
  constexpr double evenShare = 100.0 / attributeSetSize;
  Shares shares;
  for (int i = 0; i < attributeSetSize; ++i)
    shares[i] = std::lerp(style["shares"][i].num() * rng.real(0.88, 1.12), evenShare, evenness.at(quality));
  return shares;
}

using Styles = std::map<std::string, std::vector<std::string>>;

Styles stylesByPosition(World& world) {
  Styles styles;
  const Value profiles = world.list("Profiles");
  for (const CollectibleFootballer& footballer : world.people)
    styles[footballer.positions.front()].push_back(profiles[footballer.key]["style"].text());
  return styles;
}

class Names {
 public:
  explicit Names(World& world) : world_(world) {
    for (const CollectibleFootballer& footballer : world.people) usedNames_.insert(footballer.key);
  }
  std::string next(Rng& rng, const std::string& nation) {
    for (;;)
      if (const std::string name = world_.randomSurname(rng, nation); usedNames_.insert(name).second)
        return name;
  }

 private:
  World& world_;
  std::set<std::string> usedNames_;
};

Value skillsOf(const Value& style, Rng& rng) {
  Value skills = style["signature"].clone(), more = style["more"].clone();
  while (skills.size() < skillCount)
    skills.push(more.take(rng.integer(0, static_cast<int>(more.size()) - 1)));
  return skills;
}

}  // namespace

Value makeNPCCardTable(World& world, Rng& rng) {
  const Value playingStyles = world.list("PlayingStyles"), letters = world.table("Num2LetterPos");
  const Styles styles = stylesByPosition(world);
  Names names(world);
  Value table = Value::record();
  for (const Squad& squad : squads(world)) {
    const auto positions = positionsInFormation(world, squad.formation);
    const std::string& nation = nations.at(squad.country);
    const int firstLook = rng.integer(0, looksPerCountry - 1);
    for (int number = 1; number <= squadSize; ++number) {
      const int starter = number <= starters ? number : replacedStarters[number - starters - 1];
      const std::string position = letters[positions[starter - 1]].text();
      const std::string style = pick(rng, styles.at(position));
      const std::string surname = names.next(rng, nation);
      const int look = (firstLook + number * lookStep) % looksPerCountry + 1;
      Value row = {{"npcID", squad.cardId(number)},
                   {"name", world.randomGivenName(rng, nation) + " " + surname},
                   {"name2", surname},
                   {"quality", squad.quality},
                   {"modelID", "M" + squad.country + twoDigits(look)},
                   {"npcType", style}};
      const bool isGoalkeeper = position == "GK";
      distributeAttributes(row, attributeSumOf(squad, isGoalkeeper),
                           sharesOf(playingStyles[style], squad.quality, rng), isGoalkeeper);
      row.set("skill", skillsOf(playingStyles[style], rng));
      table.set(squad.cardId(number), row);
      if (squad.tutorialCardIdPrefix.empty() || number > starters) continue;
      const std::string id = squad.tutorialCardIdPrefix + std::to_string(number);
      table.set(id, row.clone());
      table[id].set("npcID", id);
    }
  }
  return table;
}

}  // namespace club::datagen
