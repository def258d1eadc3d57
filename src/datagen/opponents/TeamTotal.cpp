// Names and crests of the computer clubs
#include "datagen/opponents/Squads.h"
#include "datagen/opponents/Tables.h"
#include "datagen/opponents/Teams.h"

namespace club::datagen {

Value makeTeamTable(World& world, Rng&) {
  Value table = Value::record();
  for (const Club& club : world.clubs)
    for (const std::string suffix : {"", secondTeamSuffix})
      for (const std::string& id : {club.key + suffix, leagueTeamId(club.key + suffix)})
        table.set(id,
                  {{"teamName", club.name + (suffix.empty() ? "" : " " + suffix)}, {"teamLogo", club.key}});

  const Value newcomers = world.list("LeagueClubs")["newcomers"];
  for (size_t i = 0; i < newcomers.size(); ++i) {
    const Value robot = newcomers[i]["robotID"];
    table.set(newcomerTeamId(i), {{"teamName", newcomers[i]["name"]},
                                  {"teamLogo", robot.isAbsent() ? newcomers[i]["crest"] : robot},
                                  {"robotID", robot}});
  }
  for (const auto& [id, challenge] : world.table("GuildChallengeBase").entries()) {
    const std::string team = challengeCountryCode(challenge) + allStarsSuffix;
    table.set(team, {{"teamName", challenge["fullName"]}, {"teamLogo", team}});
  }
  return table;
}

}  // namespace club::datagen
