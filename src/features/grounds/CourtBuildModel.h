// The club's grounds: buildings with levels. Only one building at a time can be under construction. Grasses
// and weathers from the technology hall count as buildings.
//
//   const CourtBuildModel grounds;
//   level->set(grounds.getBuildLevel(CourtBuildType::StadiumBuild));
//   price->set(formatNumWithUnit(buildingRow(CourtBuildType::StadiumBuild, 3)["cost"]));
//
// All models share one record in the store. Each reply to "build/info" or "player/homeEvent" updates this
// record. A model that was created before the first reply has no buildings. For another club, the server
// sends only the grass and the weather. `CourtBuildModel{reply.val}` reads them.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/EventSystem.h"
#include "host/Task.h"
#include "tessel/StoreKeys.h"

namespace club::stored {
inline constexpr StoreKey GroundsData{"keyCourtBuild"};
}  // namespace club::stored

namespace club {

// Names that the server and the tables use
namespace CourtBuildType {
inline constexpr const char *StadiumBuild = "Stadium", *AudienceBuild = "Audience",
                            *LightingBuild = "Lighting", *ScoreBoardBuild = "Board", *StoreBuild = "Store",
                            *ParkingBuild = "Parking", *ScoutBuild = "Scout",
                            *CommunicationBuild = "Communication", *TechnologyHallBuild = "TechnologyHall",
                            *GrassBuild = "Common", *SunShineBuild = "SunShine";  // these two have no effect
}  // namespace CourtBuildType

// Data that is the same for every club
Value buildingRow(const Value& type, int level);  // row of `Building`; absent above the highest level
bool isGrass(std::string_view type);
bool isWeather(std::string_view type);
std::vector<std::string> getBuildChild(std::string_view parent);  // buildings in the stadium, or technologies
std::string getBuildIcon(std::string_view type, int level);       // path of a picture, or ""
std::string getMainBuildFloor(std::string_view type, int level);  // not used by any screen yet
std::string getTechnologyIcon(std::string_view type);
// Name of the effect that surrounds a building during construction
std::string getBuildBorderEffectName(std::string_view type);
// Returns the building's effect as a number: seats, a percentage (for the car park) or a fraction.
double getBuildIndex(std::string_view type, int level);

// The skills or attributes that a type of grass or weather weakens, and by how much
struct PitchEffect {
  Value skills, attributes;  // at most one of the two lists is present
  double amount = 0;
};
PitchEffect getEffect(const Value& type, int level);

// The default grass and weather have no effect. Every club has them, and they can't be upgraded.
inline bool isDefaultType(const Value& type) {
  return type == CourtBuildType::GrassBuild || type == CourtBuildType::SunShineBuild;
}

Task<bool> loadGrounds();  // does nothing if the grounds are loaded; returns false if the request failed

struct CourtBuildModel {
  static constexpr Event<> Changed{"Grounds_Changed"};  // the record, a level or a selection has changed

  // {list: {type: {lvl}}, cd: {type, ends}, matchSet: {kind of match: {grass, weather}}}
  const Value data = stored::GroundsData.get();

  bool isLoaded() const { return data.isRecord(); }

  int getBuildLevel(const Value& type) const { return data["list"][type]["lvl"].toint(); }
  std::string getBuildLevelStr(const Value& type) const;  // "Stadium Lv3"

  // Returns the type of the building under construction, or "". When the construction time is over, the type
  // remains set until the result is known.
  std::string getBuildUpgradingType() const { return data["cd"]["type"].text(); }
  Value getBuildEndTime() const { return data["cd"]["ends"]; }  // end of the construction, for `countDown`
  double getBuildUpgradingTime() const;
  double getBuildProgress() const;  // from 0 to 1
  bool hasBuildUpgrading() const { return getBuildUpgradingTime() > 0; }
  double getBuildTime(const Value& type) const;
  double getChildBuildTime(std::string_view parent) const;  // for the buildings inside `parent`
  // `level` is the level before the upgrade
  void startConstruction(const Value& type, int level, const Value& seconds) const;
  void finishConstruction(const Value& type, int level) const;  // `level` is the new level

  // A condition for an upgrade: a certain level of the league or the stadium
  struct Condition {
    bool met = false;
    Value required = 0;  // the required level
    std::string kind;    // "League" or "Stadium"
  };
  Condition isBuildOpen(const Value& type, int level) const;  // the condition for reaching this level
  Condition isBuildUnlock(const Value& type) const;           // the condition for unlocking the building
  bool hasCanUpBuilding() const;
  bool hasBuildChildCanUp(std::string_view parent) const;

  // The grass or the weather for a kind of match: {type, lvl}. `group` is "grass" or "weather".
  Value getMatchSetting(const Value& matchKind, const Value& group) const;
  void matchSet(const Value& matchKind, const Value& group, const Value& type) const;

 private:
  void setBuildLevel(const Value& type, int level) const;
  Condition judgeCondition(const Value& condition) const;
  bool canUpgrade(const Value& type) const;
};

}  // namespace club
