// The ids of computer-controlled teams
#pragma once

#include <string>

#include "libs/Value.h"

namespace club::datagen {

std::string leagueTeamId(const std::string& squadKey);
std::string newcomerTeamId(size_t newcomer);
// The opponents' id in a guild challenge is this code and `allStarsSuffix`.
std::string challengeCountryCode(const Value& guildChallenge);

}  // namespace club::datagen
