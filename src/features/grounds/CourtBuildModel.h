// The club's grounds: buildings, each at a level, of which one at a time is being raised. The grasses and
// weathers that the technology hall develops count as buildings, too.
//
//   const CourtBuildModel grounds;
//   level->set(grounds.getBuildLevel(CourtBuildType::StadiumBuild));
//   price->set(formatNumWithUnit(buildingAt(CourtBuildType::StadiumBuild, 3)["cost"]));
//
// A model is a view over the one record that the store holds, which comes with the answers to "build/info"
// and "player/homeEvent". Absent before the first of them, it reads as if nothing were built. Of another club
// the server tells grass and weather alone: `CourtBuildModel{reply.val}`.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/EventSystem.h"
#include "tessel/StoreKeys.h"

namespace club {

// As the server and the tables call them
namespace CourtBuildType {
inline constexpr const char *StadiumBuild = "Stadium", *AudienceBuild = "Audience",
                            *LightingBuild = "Lighting", *ScoreBoardBuild = "Board", *StoreBuild = "Store",
                            *ParkingBuild = "Parking", *ScoutBuild = "Scout",
                            *CommunicationBuild = "Communication", *TechnologyHallBuild = "TechnologyHall",
                            *GrassBuild = "Common", *SunShineBuild = "SunShine";  // these two do nothing
}  // namespace CourtBuildType

// What every club finds the same
Value buildingAt(const Value& type, int level);  // its row of `Building`, absent above the top level
bool isGrass(std::string_view type);
bool isWeather(std::string_view type);
std::vector<std::string> getBuildChild(std::string_view parent);  // what stands in the stadium or the hall
std::string getBuildIcon(std::string_view type, int level);       // pictures, "" without one
std::string getMainBuildFloor(std::string_view type, int level);
std::string getTechnologyIcon(std::string_view type);
std::string getBuildBorderEffectName(std::string_view type);  // around what is being built
double getBuildIndex(std::string_view type, int level);       // its figure: seats, or a share of 1

// What a technology takes from those who play in it.
struct CourtEffect {
  Value skills, attributes;  // lists, of which one is absent
  double amount = 0;
};
CourtEffect getEffect(const Value& type, int level);

inline constexpr Event<> ChangeTechnologySetting{"ChangeTechnologySetting"};

struct CourtBuildModel {
  const Value data = stored::CourtBuildData.get();  // {list, cd, matchSet}

  int getBuildLevel(const Value& type) const { return data["list"][type]["lvl"].toint(); }
  void setBuildLevel(const Value& type, int level) const;

  // The building that is being raised, until when (for `countDown`), and the seconds that are left
  std::string getBuildUpgradingType() const { return data["cd"]["type"].text(); }
  Value getBuildEnd() const { return data["cd"]["ends"]; }
  double getBuildUpgradingTime() const;
  bool hasBuildUpgrading() const { return getBuildUpgradingTime() > 0; }
  double getBuildTime(const Value& type) const;
  void setBuildTime(const Value& type, double seconds) const;
  double getChildBuildTime(std::string_view parent) const;  // of the one in it that is being raised

  // What else a building needs
  struct Condition {
    bool met = false;
    Value required = 0;  // the level,
    std::string kind;    // of the "League" or the "Stadium"
  };
  Condition isBuildOpen(const Value& type, int level) const;  // for this level
  Condition isBuildUnlock(const Value& type) const;           // at all
  bool hasCanUpBuilding() const;
  bool hasBuildChildCanUp(std::string_view parent) const;

  // Grass and weather of a kind of match: {type, lvl}
  Value getDevelopSet(const Value& matchKind, const Value& developKind) const {
    return data["matchSet"][matchKind][developKind];
  }
  void matchSet(const Value& matchKind, const Value& developKind, const Value& type) const;

 private:
  Condition judgeCondition(const Value& condition) const;
  bool canUp(const Value& type) const;
};

}  // namespace club
