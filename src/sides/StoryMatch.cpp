#include "sides/StoryMatch.h"

#include "rules/MatchConstants.h"
#include "sides/LineUps.h"

namespace club::sides {

Value makeStoryMatchSetup(StaticTables& tables, const std::string& stage, const Value& player,
                          std::int64_t seed) {
  const Value row = tables["QuestTeam"][stage];
  return makeMatchSetup(player, makeComputerSide(tables, row),
                        {{"randSeed", seed},
                         {"matchTime", match::MatchTime::MayBeDrawn},
                         {"home", row["home"]},
                         {"questCondition", row["questCondition"]}});
}

Value makeStoryMatchSetup(StaticTables& tables, const std::string& stage, double advantage,
                          std::int64_t seed) {
  const Value row = tables["QuestTeam"][stage];
  const int chapter = std::stoi(row["journeyID"].text().substr(1));
  Rng rng(static_cast<std::uint64_t>(seed));
  return makeStoryMatchSetup(tables, stage,
                             makeTypicalSide(tables, chapter, advantage * row["power"].num(), rng), seed);
}

}  // namespace club::sides
