#include "datagen/opponents/Tables.h"

namespace club::datagen {

std::span<const TableGenerator> opponentTableGenerators() {
  static constexpr TableGenerator all[] = {
      {"GuildChallengeTeam", makeGuildChallengeTeamTable},
      {"LeagueTeam", makeLeagueTeamTable},
      {"LeagueTeamLvl", makeLeagueTeamLvlTable},
      {"LetterCards", makeLetterCardsTable},
      {"NPCCard", makeNPCCardTable},
      {"NPCGuild", makeNPCGuildTable},
      {"NPCGuildTeam", makeNPCGuildTeamTable},
      {"NPCTeamCard", makeNPCTeamCardTable},
      {"QuestDesc", makeQuestDescTable},
      {"QuestMap", makeQuestMapTable},
      {"QuestTeam", makeQuestTeamTable},
      {"SpecificMatchBase", makeSpecificMatchBaseTable},
      {"SpecificMatchReward", makeSpecificMatchRewardTable},
      {"TeamTotal", makeTeamTotalTable},
  };
  return all;
}

}  // namespace club::datagen
