// Prices, construction times and effects of the club's buildings and technologies
#include <cmath>

#include "datagen/club/Tables.h"

namespace club::datagen {
namespace {

constexpr int topLevel = 10;

constexpr int pictureLevels[] = {1, 2, 4, 7, 10};
// `{first level, number of the look}`
constexpr int lookLevels[][2] = {{1, 1}, {4, 3}, {7, 5}};

struct Building {
  const char* name;
  double costShare;
  const char* requirement;  // a building or "League", which must reach the same level first
  int baseEffect = 0, effectPerLevel = 0;
  const char* model = "";
};

// Units of the effects: seats for Audience, percent for Parking, otherwise 0.01%
constexpr Building buildings[] = {
    {"Stadium", 1, "League", 0, 0, "QC"},   {"Audience", 0.6, "Stadium", 3000, 4500},
    {"Board", 0.3, "Stadium", 0, 400},      {"Lighting", 0.35, "Stadium", 0, 500},
    {"Store", 0.5, "Stadium", 0, 800},      {"Parking", 0.45, "Stadium", 55, 4, "TCC"},
    {"Scout", 0.55, "League", 0, 0, "QTS"},
};

struct Technology {
  const char* name;
  int league;                     // the lowest league level for improvements, or 0 if there are none
  int attributeLossPerLevel = 0;  // in percent
  int skillLossPerLevel = 0;
};
constexpr Technology technologies[] = {
    {"Common", 0},        {"Mixed", 1, 1},           {"NatureShort", 2, 5},
    {"NatureLong", 2, 5}, {"ArtificialShort", 3, 5}, {"ArtificialLong", 3, 5},
    {"SunShine", 0},      {"Rain", 1, 0, 1},         {"Snow", 1, 0, 1},
    {"Wind", 2, 0, 1},    {"Fog", 2, 0, 1},          {"Heat", 3, 0, 1},
    {"Sand", 3, 0, 1},
};

constexpr double technologyShare = 0.4;

int stadiumCost(int level) { return 62500 * (level * level + 5 * level + 22); }
int stadiumTime(int level) { return 360 * level; }  // in minutes
int rounded(double number, int step) { return static_cast<int>(std::lround(number / step)) * step; }

Value levelRow(const std::string& type, int level, double share) {
  const bool isBuilt = level > 0;
  Value row = {{"ID", type + std::to_string(level)},
               {"type", type},
               {"lvl", level},
               {"cost", isBuilt ? rounded(share * stadiumCost(level), 1000) : 0},
               {"time", isBuilt ? rounded(share * stadiumTime(level), 10) : 0}};
  for (const char* text :
       {"condition", "conditionDesc", "picIndex", "resIndex", "effectRes", "buildingNode", "index"})
    row.set(text, "");
  row.set("attrEffect", 0);
  row.set("skillEffect", 0);
  return row;
}

void addRequirement(const Value& row, const std::string& kind, int level) {
  row.set("condition", Value::list({kind, std::to_string(level)}));
  row.set("conditionDesc", kind + " reaches Lv." + std::to_string(level));
}

void makeFree(const Value& row) {
  row.set("cost", 0);
  row.set("time", 0);
}

void giveLooks(const Value& row, const std::string& type, int level, const std::string& model) {
  int picture = 0, look = 0;
  for (const int from : pictureLevels)
    if (level >= from) picture = from;
  for (const auto& [from, number] : lookLevels)
    if (level >= from) look = number;
  row.set("picIndex", type + std::to_string(picture));
  if (model.empty()) return;
  const std::string name = "LV" + std::to_string(look), node = "QJ_" + model + "_" + name + "_Build0";
  row.set("resIndex", type + "_" + name);
  row.set("effectRes", type + "_UpGrade_" + name);
  row.set("buildingNode", node + "1|" + node + "2");
}

Value buildingRows(const Building& building) {
  Value rows = Value::list();
  for (int level = 0; level <= topLevel; ++level) {
    const Value row = levelRow(building.name, level, building.costShare);
    // New clubs start with the Stadium and the Scout Agency.
    const bool isFree = std::string_view(building.requirement) == "League" && level == 1;
    if (level > 0) giveLooks(row, building.name, level, building.model);
    if (level > 0 && !isFree) addRequirement(row, building.requirement, level);
    if (isFree) makeFree(row);
    if (building.effectPerLevel > 0)
      row.set("index", Value::list({std::to_string(building.baseEffect + level * building.effectPerLevel)}));
    rows.push(row);
  }
  return rows;
}

Value technologyRows(const Technology& technology) {
  Value rows = Value::list();
  const int maxLevel = technology.league > 0 ? topLevel : 1;
  for (int level = 0; level <= maxLevel; ++level) {
    const Value row = levelRow(technology.name, level, technologyShare);
    if (level > 0) row.set("picIndex", technology.name);
    if (level > 1)
      addRequirement(row, "League", std::max(level, technology.league));
    else
      makeFree(row);
    row.set("attrEffect", level * technology.attributeLossPerLevel);
    row.set("skillEffect", level * technology.skillLossPerLevel);
    rows.push(row);
  }
  return rows;
}

}  // namespace

Value makeBuildingTable(World&, Rng&) {
  Value table = Value::record();
  for (const Building& building : buildings) table.set(building.name, buildingRows(building));
  for (const Technology& technology : technologies) table.set(technology.name, technologyRows(technology));
  return table;
}

}  // namespace club::datagen
