#pragma once

#include "datagen/Generated.h"

namespace club::datagen {

Value makeGuildChallengeTeamTable(World& world, Rng& rng);
Value makeLeagueTeamTable(World& world, Rng& rng);
Value makeLeagueTeamLvlTable(World& world, Rng& rng);
Value makeLetterCardsTable(World& world, Rng& rng);
Value makeNPCCardTable(World& world, Rng& rng);
Value makeNPCGuildTable(World& world, Rng& rng);
Value makeNPCGuildTeamTable(World& world, Rng& rng);
Value makeNPCTeamCardTable(World& world, Rng& rng);
Value makeQuestDescTable(World& world, Rng& rng);
Value makeQuestMapTable(World& world, Rng& rng);
Value makeQuestTeamTable(World& world, Rng& rng);
Value makeSpecificMatchBaseTable(World& world, Rng& rng);
Value makeSpecificMatchRewardTable(World& world, Rng& rng);
Value makeTeamTotalTable(World& world, Rng& rng);

}  // namespace club::datagen
