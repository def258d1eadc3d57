// Computer clubs, the story, the league, guild challenges and special matches.
#include "datagen/opponents/Tables.h"

namespace club::datagen {

std::span<const GeneratedTable> opponentTables() {
  static constexpr GeneratedTable all[] = {
      {"GuildChallengeTeam", makeGuildChallengeTeam},
      {"LeagueTeam", makeLeagueTeam},
      {"LeagueTeamLvl", makeLeagueTeamLvl},
      {"LetterCards", makeLetterCards},
      {"NPCCard", makeNPCCard},
      {"NPCGuild", makeNPCGuild},
      {"NPCGuildTeam", makeNPCGuildTeam},
      {"NPCTeamCard", makeNPCTeamCard},
      {"QuestDesc", makeQuestDesc},
      {"QuestMap", makeQuestMap},
      {"QuestTeam", makeQuestTeam},
      {"SpecificMatchBase", makeSpecificMatchBase},
      {"SpecificMatchReward", makeSpecificMatchReward},
      {"TeamTotal", makeTeamTotal},
  };
  return all;
}

}  // namespace club::datagen
