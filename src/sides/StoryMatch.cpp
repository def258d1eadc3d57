#include "sides/StoryMatch.h"

#include "sides/Lineups.h"

namespace club::sides {

Value makeStoryMatchSetUp(StaticTables& tables, const std::string& stage, const Value& player,
                          std::int64_t seed) {
  const Value row = tables["QuestTeam"][stage];
  return makeMatchSetUp(player, makeComputerSide(tables, row),
                        {{"randSeed", seed},
                         {"matchTime", noExtraTimeRule},
                         {"home", row["home"]},
                         {"questCondition", row["questCondition"]}});
}

Value makeStoryMatchSetUp(StaticTables& tables, const std::string& stage, double advantage,
                          std::int64_t seed) {
  const Value row = tables["QuestTeam"][stage];
  const int chapter = std::stoi(row["journeyID"].text().substr(1));
  Rng rng(static_cast<std::uint64_t>(seed));
  return makeStoryMatchSetUp(tables, stage,
                             makeTypicalSide(tables, chapter, advantage * row["power"].num(), rng), seed);
}

}  // namespace club::sides
