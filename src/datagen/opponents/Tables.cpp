#include "datagen/opponents/Tables.h"

namespace club::datagen {

std::span<const TableGenerator> opponentTableGenerators() {
  static constexpr TableGenerator all[] = {
      {"GuildChallengeTeam", makeGuildChallengeTeamTable},
      {"LeagueTeam", makeLeagueTeamTable},
      {"LeagueTeamLvl", makeLeagueTeamsByLevelTable},
      {"LetterCards", makeLettersByCardTable},
      {"NPCCard", makeNPCCardTable},
      {"NPCGuild", makeNPCGuildTable},
      {"NPCGuildTeam", makeNPCGuildTeamTable},
      {"NPCTeamCard", makeNPCLineUpTable},
      {"QuestDesc", makeStageDialogueTable},
      {"QuestMap", makeStageMapTable},
      {"QuestTeam", makeStageTable},
      {"SpecificMatchBase", makeSpecialEventMatchTable},
      {"SpecificMatchReward", makeSpecialEventRewardTable},
      {"TeamTotal", makeTeamTable},
  };
  return all;
}

}  // namespace club::datagen
