// The opponents in the league
#include "datagen/opponents/Squads.h"
#include "datagen/opponents/Tables.h"
#include "datagen/opponents/Teams.h"
#include "sides/Strength.h"

namespace club::datagen {
using namespace sides;

namespace {

constexpr size_t newcomersPerLevel = 8, newcomerSquadCount = 4;
constexpr const char* newcomerSquadPrefix = "Chushi";
constexpr double spread = 0.2;  // the clubs of a level are up to 20% weaker or stronger than its average

struct Team {
  std::string setting, id;
  int difficulty, attributeSum;
};

int attributeSumOf(World& world, const std::string& setting) {
  for (const Squad& squad : squads(world))
    if (squad.key == setting) return squad.averageAttributeSum;
  throw std::out_of_range("no squad " + setting);
}

std::vector<Team> newcomersOf(World& world, const Value& level) {
  std::vector<Team> teams;
  const size_t first = (static_cast<size_t>(level["level"].toint()) - 1) * newcomersPerLevel;
  for (size_t newcomer = first; newcomer < first + newcomersPerLevel; ++newcomer) {
    const std::string id = newcomerTeamId(newcomer), setting = id.substr(0, id.find('_'));
    teams.push_back({setting, id, level["difficulty"].toint(), attributeSumOf(world, setting)});
  }
  return teams;
}

std::vector<Team> clubsOf(const Value& level) {
  std::vector<Team> teams;
  const double last = static_cast<double>(level["clubs"].size()) - 1;
  for (const Value& club : level["clubs"].items()) {
    const double fraction = static_cast<double>(teams.size()) / last;
    const double power = level["power"].num() * (1 + spread * (2 * fraction - 1));
    teams.push_back({club.text(), leagueTeamId(club.text()),
                     difficultyFor(power, level["skillNumber"].toint(), level["skillLv"].toint()),
                     defaultAttributeSum});
  }
  return teams;
}

}  // namespace

std::string leagueTeamId(const std::string& squadKey) { return squadKey + "_1"; }

std::string newcomerTeamId(size_t newcomer) {
  return newcomerSquadPrefix + std::to_string(newcomer % newcomerSquadCount + 1) + '_' +
         std::to_string(newcomer / newcomerSquadCount + 1);
}

Value makeLeagueTeamTable(World& world, Rng&) {
  Value table = Value::record();
  for (const Value& level : world.list("LeagueClubs")["levels"].items()) {
    int number = 0;
    for (const Team& team : level.has("clubs") ? clubsOf(level) : newcomersOf(world, level)) {
      ++number;
      const std::string id = "C" + level["level"].text() + twoDigits(number);
      const int skillNumber = level["skillNumber"].toint(), skillLv = level["skillLv"].toint();
      table.set(id, {{"leagueTeamID", id},
                     {"leagueLvl", level["level"]},
                     {"teamID", team.id},
                     {"settingID", team.setting},
                     {"difficulty", team.difficulty},
                     {"skillNumber", skillNumber},
                     {"skillLv", skillLv},
                     {"power", teamPower({team.difficulty, skillNumber, skillLv}, team.attributeSum)},
                     {"teamName", ""}});
    }
  }
  return table;
}

Value makeLeagueTeamsByLevelTable(World& world, Rng&) {
  Value table = Value::record();
  for (const auto& [id, team] : world.table("LeagueTeam").entries()) {
    const std::string level = team["leagueLvl"].text();
    table.ensureListAt(level).push(id);
  }
  return table;
}

}  // namespace club::datagen
