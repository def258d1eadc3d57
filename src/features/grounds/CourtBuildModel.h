// The club's grounds: buildings, each at a level, of which one at a time is being raised. The grasses and
// weathers that the technology hall develops count as buildings, too.
//
//   const CourtBuildModel grounds;
//   level->set(grounds.getBuildLevel(CourtBuildType::StadiumBuild));
//   price->set(formatNumWithUnit(buildingAt(CourtBuildType::StadiumBuild, 3)["cost"]));
//
// A model is a view over the one record that the store holds, which comes with the answers to "build/info"
// and "player/homeEvent": it stays the same record, so a model is always right, except for one that was made
// before the first of them. That one reads as if nothing were built. Of another club the server tells grass
// and weather alone: `CourtBuildModel{reply.val}`.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "core/EventSystem.h"
#include "host/Task.h"
#include "tessel/StoreKeys.h"

namespace club::stored {
inline constexpr StoreKey CourtBuildData{"keyCourtBuild"};
}  // namespace club::stored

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
std::string getMainBuildFloor(std::string_view type, int level);  // no screen shows it yet
std::string getTechnologyIcon(std::string_view type);
std::string getBuildBorderEffectName(std::string_view type);  // around what is being built
double getBuildIndex(std::string_view type, int level);       // its figure: seats, or a share of 1

// What a technology takes from those who play in it.
struct CourtEffect {
  Value skills, attributes;  // lists, of which one is absent
  double amount = 0;
};
CourtEffect getEffect(const Value& type, int level);

// The usual grass and weather, which take nothing, are there for everybody and can't be developed.
inline bool isDefaultType(const Value& type) {
  return type == CourtBuildType::GrassBuild || type == CourtBuildType::SunShineBuild;
}

Task<bool> loadGrounds();  // unless they are known already; false if the server doesn't tell

struct CourtBuildModel {
  static constexpr Event<> Changed{"Grounds_Changed"};  // a new record, a level or a choice

  const Value data = stored::CourtBuildData.get();  // {list, cd, matchSet}

  bool isLoaded() const { return data.isRecord(); }

  int getBuildLevel(const Value& type) const { return data["list"][type]["lvl"].toint(); }
  std::string getBuildLevelStr(const Value& type) const;  // "Stadium Lv3"

  // The building that is being raised, and the seconds that are left, which run by themselves. After the last
  // one it is still named, until the server has told what has become of it.
  std::string getBuildUpgradingType() const { return data["cd"]["type"].text(); }
  Value getBuildEnd() const { return data["cd"]["ends"]; }  // for `countDown`
  double getBuildUpgradingTime() const;
  double getBuildProgress() const;  // from 0 to 1
  bool hasBuildUpgrading() const { return getBuildUpgradingTime() > 0; }
  double getBuildTime(const Value& type) const;
  double getChildBuildTime(std::string_view parent) const;  // of the one in it that is being raised
  void startConstruction(const Value& type, int level, const Value& seconds) const;  // from this level up,
  void finishConstruction(const Value& type, int level) const;  // and now it has this one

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

  // Grass and weather of a kind of match: {type, lvl}. The groups are "grass" and "weather".
  Value getDevelopSet(const Value& matchKind, const Value& group) const;
  void matchSet(const Value& matchKind, const Value& group, const Value& type) const;

 private:
  void setBuildLevel(const Value& type, int level) const;
  Condition judgeCondition(const Value& condition) const;
  bool canUp(const Value& type) const;
};

}  // namespace club
