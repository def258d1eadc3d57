#pragma once

#include "datagen/Generated.h"

namespace club::datagen {

Value makeGuildChallengeTeam(World& world, Rng& rng);
Value makeLeagueTeam(World& world, Rng& rng);
Value makeLeagueTeamLvl(World& world, Rng& rng);
Value makeLetterCards(World& world, Rng& rng);
Value makeNPCCard(World& world, Rng& rng);
Value makeNPCGuild(World& world, Rng& rng);
Value makeNPCGuildTeam(World& world, Rng& rng);
Value makeNPCTeamCard(World& world, Rng& rng);
Value makeQuestDesc(World& world, Rng& rng);
Value makeQuestMap(World& world, Rng& rng);
Value makeQuestTeam(World& world, Rng& rng);
Value makeSpecificMatchBase(World& world, Rng& rng);
Value makeSpecificMatchReward(World& world, Rng& rng);
Value makeTeamTotal(World& world, Rng& rng);

}  // namespace club::datagen
