// Generates the tables of computer-controlled teams, the story and special events.
#pragma once

#include "datagen/Generated.h"

namespace club::datagen {

Value makeGuildChallengeTeamTable(World& world, Rng& rng);
Value makeLeagueTeamTable(World& world, Rng& rng);
Value makeLeagueTeamsByLevelTable(World& world, Rng& rng);
Value makeLettersByCardTable(World& world, Rng& rng);
Value makeNPCCardTable(World& world, Rng& rng);
Value makeNPCGuildTable(World& world, Rng& rng);
Value makeNPCGuildTeamTable(World& world, Rng& rng);
Value makeNPCLineUpTable(World& world, Rng& rng);
Value makeStageDialogueTable(World& world, Rng& rng);
Value makeStageMapTable(World& world, Rng& rng);
Value makeStageTable(World& world, Rng& rng);
Value makeSpecialEventMatchTable(World& world, Rng& rng);
Value makeSpecialEventRewardTable(World& world, Rng& rng);
Value makeTeamTable(World& world, Rng& rng);

}  // namespace club::datagen
