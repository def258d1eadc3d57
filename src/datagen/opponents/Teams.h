// The ids of teams. In the story and in guild challenges, the id is the squad's name. In the league and in
// guild wars, several teams may share a squad, so "_" and a digit follow.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club::datagen {

std::string leagueTeamId(const std::string& squadKey);
std::string newcomerTeamId(size_t newcomer);
std::string challengeCountryCode(const Value& guildChallenge);

}  // namespace club::datagen
