#include "datagen/opponents/Squads.h"

#include <map>

namespace club::datagen {
using namespace sides;

namespace {

constexpr std::array formations = {10, 7, 3, 11, 8, 23, 30, 16, 12, 31, 24, 43};
const std::map<std::string, int> qualities = {{"POR", 3}, {"NED", 4}, {"FRA", 5},
                                              {"ITA", 6}, {"ENG", 6}, {"SPA", 6}};

}  // namespace

std::vector<Squad> clubSquads(World& world) {
  std::vector<Squad> all;
  for (const Club& club : world.clubs)
    all.push_back({club.key, club.country, formations[all.size() % formations.size()], defaultAttributeSum,
                   qualities.at(club.country), ""});
  return all;
}

std::vector<Squad> squads(World& world) {
  std::vector<Squad> all = clubSquads(world);
  for (const Value& row : world.list("Squads").items())
    all.push_back({row["key"].text(), row["country"].text(), row["formation"].toint(),
                   row["attributes"].toint(), row["quality"].toint(), row["tutorial"].text()});
  return all;
}

std::vector<std::string> positionsInFormation(World& world, int formation) {
  std::vector<std::string> positions;
  for (const Value& position : world.table("Formation")[std::to_string(formation)]["posArray"].items())
    positions.push_back(position.text());
  return positions;
}

}  // namespace club::datagen
