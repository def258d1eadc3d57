// The ids of teams. A team plays with the squad of the same name in the story and in guild challenges; in the
// league and in guild wars its id is that of the squad, "_" and a digit, as several may share a squad.
#pragma once

#include <string>

#include "libs/Value.h"

namespace club::datagen {

std::string leagueTeamOf(const std::string& setting);
std::string newcomerTeam(size_t newcomer);
std::string challengeCountry(const Value& guildChallenge);

}  // namespace club::datagen
