// The buildings on the club's grounds, and their levels. Grass and weather count as buildings.
//
//   const CourtBuildModel grounds;
//   level->set(grounds.getBuildingLevel(CourtBuildType::StadiumBuild));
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

namespace CourtBuildType {
inline constexpr const char *StadiumBuild = "Stadium", *AudienceBuild = "Audience",
                            *LightingBuild = "Lighting", *ScoreBoardBuild = "Board", *StoreBuild = "Store",
                            *ParkingBuild = "Parking", *ScoutBuild = "Scout",
                            *CommunicationBuild = "Communication", *TechnologyHallBuild = "TechnologyHall",
                            *GrassBuild = "Common", *SunShineBuild = "SunShine";  // default grass and weather
}  // namespace CourtBuildType

Value buildingRow(const Value& type, int level);  // row of `Building`; absent above the highest level
Value getBuildingName(const Value& type);
Value getBuildingDescription(const Value& type);
bool isGrass(std::string_view type);
bool isWeather(std::string_view type);
std::vector<std::string> getChildBuildings(std::string_view parent);  // parts of the stadium, or technologies
std::string getBuildingIcon(std::string_view type, int level);
std::string getTechnologyIcon(std::string_view type);
std::string getBuildingBorderEffectName(std::string_view type);
// For example the number of seats
double getBuildingBenefit(std::string_view type, int level);

struct GrassOrWeatherPenalty {
  Value skills, attributes;
  double amount = 0;
};
GrassOrWeatherPenalty getEffect(const Value& type, int level);

inline bool isDefaultGrassOrWeather(const Value& type) {
  return type == CourtBuildType::GrassBuild || type == CourtBuildType::SunShineBuild;
}

Task<bool> ensureGroundsLoaded();

struct CourtBuildModel {
  static constexpr Event<> Changed{"Grounds_Changed"};

  // {list: {type: {lvl}}, cd: {type, ends}, matchSet: {kind of match: {grass, weather}}}
  const Value data = stored::GroundsData.get();

  bool isLoaded() const { return data.isRecord(); }

  int getBuildingLevel(const Value& type) const { return data["list"][type]["lvl"].toint(); }
  std::string getBuildingNameAndLevel(const Value& type) const;  // "Stadium Lv3"

  // The type stays set until the server confirms completion, which may be after the countdown.
  std::string getBuildingUnderConstruction() const { return data["cd"]["type"].text(); }
  Value getConstructionEndTime() const { return data["cd"]["ends"]; }
  double getConstructionTimeLeft() const;  // in seconds
  double getConstructionProgress() const;
  bool isConstructing() const { return getConstructionTimeLeft() > 0; }
  double getConstructionTimeLeftFor(const Value& type) const;  // in seconds; 0 if nobody works on it
  double getChildConstructionTimeLeft(std::string_view parent) const;
  void markConstructionStarted(const Value& type, int oldLevel, const Value& seconds) const;
  void markConstructionFinished(const Value& type, int newLevel) const;

  struct Condition {
    bool isMet = false;
    Value requiredLevel = 0;
    std::string kind;  // "League" or "Stadium"
  };
  Condition getLevelCondition(const Value& type, int level) const;  // the condition for reaching this level
  Condition getUnlockCondition(const Value& type) const;
  bool canUpgradeAnyBuilding() const;
  bool canUpgradeAnyChild(std::string_view parent) const;

  // Returns {type, lvl}. `group` is "grass" or "weather".
  Value getGrassOrWeather(const Value& matchKind, const Value& group) const;
  void setGrassOrWeather(const Value& matchKind, const Value& group, const Value& type) const;

 private:
  void setBuildingLevel(const Value& type, int level) const;
  Condition checkCondition(const Value& condition) const;
  bool canUpgrade(const Value& type) const;
};

}  // namespace club
