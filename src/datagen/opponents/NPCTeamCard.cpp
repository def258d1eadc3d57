// The line-ups of computer-controlled teams
#include <algorithm>

#include "datagen/opponents/Squads.h"
#include "datagen/opponents/Tables.h"
#include "datagen/opponents/Teams.h"
#include "sides/Attributes.h"
#include "sides/LineUps.h"

namespace club::datagen {
using namespace sides;

namespace {

using Ids = std::vector<std::string>;

Ids firstEleven(const Squad& squad) {
  Ids ids;
  for (int number = 1; number <= starters; ++number) ids.push_back(squad.cardId(number));
  return ids;
}

Ids secondEleven(const Squad& squad) {
  Ids ids = firstEleven(squad);
  for (int number = starters + 1; number <= squadSize; ++number)
    ids[replacedStarters[number - starters - 1] - 1] = squad.cardId(number);
  return ids;
}

Ids allStars(World& world, const std::vector<Squad>& clubs) {
  const auto positions = positionsInFormation(world, clubs.front().formation);
  Ids ids;
  for (size_t index = 0; index < positions.size(); ++index)
    for (size_t tries = 0; ids.size() == index; ++tries) {
      const Squad& club = clubs[(index + tries) % clubs.size()];
      const auto clubPositions = positionsInFormation(world, club.formation);
      if (const auto found = std::ranges::find(clubPositions, positions[index]); found != clubPositions.end())
        ids.push_back(club.cardId(static_cast<int>(found - clubPositions.begin()) + 1));
    }
  return ids;
}

Value lineUp(World& world, int formation, const Ids& ids) {
  const Value cards = world.table("NPCCard");
  const auto positions = positionsInFormation(world, formation);
  const Value members = Value::record(), athletes = Value::list(),
              team = {{"formationID", formation}, {"athletes", athletes}};
  // The last footballer is the goalkeeper, who wears number 1.
  for (size_t index = 0; index < ids.size(); ++index) {
    const Value card = cards[ids[index]], position = std::stoi(positions[index]), skills = Value::record();
    members.set(
        ids[index],
        {{"cardID", ids[index]}, {"number", starters - static_cast<int>(index)}, {"position", position}});
    for (const Value& skill : card["skill"].items()) skills.set(skill, 1);
    athletes.push({{"role", position}, {"abilities", toMatchAbilities(card)}, {"skills", skills}});
  }
  chooseCaptainAndTakers(team);
  team.take("athletes");  // needed only for this choice
  team.set("members", members);
  return team;
}

}  // namespace

Value makeNPCLineUpTable(World& world, Rng&) {
  Value table = Value::record();
  for (const Squad& squad : squads(world)) {
    table.set(squad.key, lineUp(world, squad.formation, firstEleven(squad)));
    table.set(squad.key + secondTeamSuffix, lineUp(world, squad.formation, secondEleven(squad)));
  }
  for (const auto& [id, challenge] : world.table("GuildChallengeBase").entries()) {
    const std::string country = challengeCountryCode(challenge);
    std::vector<Squad> clubs = clubSquads(world);
    std::erase_if(clubs, [&](const Squad& squad) { return squad.country != country; });
    table.set(country + allStarsSuffix, lineUp(world, clubs.front().formation, allStars(world, clubs)));
  }
  return table;
}

}  // namespace club::datagen
