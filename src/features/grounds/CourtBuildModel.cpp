#include "features/grounds/CourtBuildModel.h"

#include <algorithm>

#include "core/Tables.h"
#include "core/tableText.h"
#include "features/grounds/Construction.h"
#include "game/account/PlayerGenericModel.h"
#include "game/account/Records.h"
#include "game/requests/Shared.h"
#include "tessel/ReplyListeners.h"
#include "tessel/Resources.h"
#include "tessel/control/Timer.h"

namespace club {
namespace {

using namespace CourtBuildType;

enum class Technology { None, Grass, Weather };

struct BuildType {
  std::string_view type;
  std::string_view parent = "";
  std::string pictures = "";  // folder
  const char* border = "";
  Technology technology = Technology::None;
};

const std::string images = "Assets/MorvaneRes/Game/UI/Scene/Court/Images/";

BuildType technologyType(std::string_view type, Technology technology) {
  return {type, TechnologyHallBuild, "TechnologyHall/" + std::string(type), "", technology};
}

const BuildType buildTypes[] = {
    {StadiumBuild, "", "Main", "QJ_JianSheZhong_01_QC00"},
    {AudienceBuild, StadiumBuild, "Audience"},
    {LightingBuild, StadiumBuild, "Lighting"},
    {ScoreBoardBuild, StadiumBuild, "Board"},
    {StoreBuild, StadiumBuild, "Store"},
    {ParkingBuild, "", "Main", "QJ_JianSheZhong_01_TCC00"},
    {ScoutBuild, "", "Main", "QJ_JianSheZhong_01_QTS00"},
    {CommunicationBuild, "", "", "QJ_JianSheZhong_01_JL00"},
    {TechnologyHallBuild},
    {GrassBuild, "", "", "", Technology::Grass},
    technologyType("Mixed", Technology::Grass),
    technologyType("NatureShort", Technology::Grass),
    technologyType("NatureLong", Technology::Grass),
    technologyType("ArtificialShort", Technology::Grass),
    technologyType("ArtificialLong", Technology::Grass),
    {SunShineBuild, "", "", "", Technology::Weather},
    technologyType("Rain", Technology::Weather),
    technologyType("Snow", Technology::Weather),
    technologyType("Wind", Technology::Weather),
    technologyType("Fog", Technology::Weather),
    technologyType("Sand", Technology::Weather),
    technologyType("Heat", Technology::Weather),
};

const BuildType& buildTypeOf(std::string_view type) {
  static const BuildType unknown{};
  const auto found = std::ranges::find(buildTypes, type, &BuildType::type);
  return found == std::end(buildTypes) ? unknown : *found;
}

// Intended: from level 7 on, the car park's icon is the icon of level 4.
constexpr int firstBigLevel = 7, bigParkingPictureLevel = 4;

// Treats a construction with no time left as finished.
void saveGrounds(const Value& grounds) {
  if (!grounds.isRecord()) return;
  const Value type = grounds["cd"]["type"], secondsLeft = grounds["cd"]["lastTime"];
  const Value endsAt = refreshTimeAfter(secondsLeft);
  grounds.set("cd", endsAt.isAbsent() ? Value::record() : Value{{"type", type}, {"ends", endsAt}});
  replaceContent(stored::GroundsData, grounds);
  sendSafely(CourtBuildModel::Changed);
}

LISTEN_TO_REPLIES([](ReplyListeners& on) {
  on.reply[grounds::buildInfo.path].push_back([](const Reply& reply) { saveGrounds(reply.val); });
  on.reply[req::playerHomeEvent.path].push_back([](const Reply& reply) { saveGrounds(reply.val["build"]); });
});

}  // namespace

Value buildingRow(const Value& type, int level) {
  return level < 0 ? Value() : tables()["Building"][type][level];
}

Value getBuildingName(const Value& type) {
  const Value row = tables()["BuildingBase"][type];
  return tableText(row["name"], row["fullName"]);
}

Value getBuildingDescription(const Value& type) {
  const Value row = tables()["BuildingBase"][type];
  return tableText(row["fuctionDesc"], row["clearDesc"]);
}

bool isGrass(std::string_view type) { return buildTypeOf(type).technology == Technology::Grass; }
bool isWeather(std::string_view type) { return buildTypeOf(type).technology == Technology::Weather; }

std::vector<std::string> getChildBuildings(std::string_view parent) {
  std::vector<std::string> children;
  for (const BuildType& each : buildTypes)
    if (!parent.empty() && each.parent == parent) children.emplace_back(each.type);
  return children;
}

// ---- Pictures ----

std::string getBuildingIcon(std::string_view type, int level) {
  const bool isBigParking = type == ParkingBuild && level >= firstBigLevel;
  const std::string name =
      buildingRow(type, isBigParking ? bigParkingPictureLevel : level)["picIndex"].text();
  if (name.empty() || buildTypeOf(type).pictures.empty()) return "";
  return resources().loadRes(images + buildTypeOf(type).pictures + "/" + name + ".png");
}

std::string getTechnologyIcon(std::string_view type) {
  return resources().loadRes(images + "TechnologyHall/Details/" + std::string(type) + "_Icon.png");
}

std::string getBuildingBorderEffectName(std::string_view type) { return buildTypeOf(type).border; }

// ---- Effects of levels ----

double getBuildingBenefit(std::string_view type, int level) {
  constexpr double unitsPerWhole = 10000;
  const double index = buildingRow(type, level)["index"][0].num();
  return type == AudienceBuild || type == ParkingBuild ? index : index / unitsPerWhole;
}

GrassOrWeatherPenalty getEffect(const Value& type, int level) {
  const Value base = tables()["BuildingBase"][type], row = buildingRow(type, level);
  if (base["skillAffect"].size() > 0) return {base["skillAffect"], {}, row["skillEffect"].num()};
  if (base["attrAffect"].size() > 0) return {{}, base["attrAffect"], row["attrEffect"].num()};
  return {};
}

// ---- The club's own buildings ----

Task<bool> ensureGroundsLoaded() {
  if (!CourtBuildModel().isLoaded()) co_await grounds::buildInfo();
  co_return CourtBuildModel().isLoaded();
}

void CourtBuildModel::setBuildingLevel(const Value& type, int level) const {
  if (const Value building = data["list"][type]; building.isRecord()) building.set("lvl", level);
}

std::string CourtBuildModel::getBuildingNameAndLevel(const Value& type) const {
  return getBuildingName(type).text() + " Lv" + std::to_string(getBuildingLevel(type));
}

double CourtBuildModel::getConstructionTimeLeft() const { return secondsUntil(getConstructionEndTime()); }

double CourtBuildModel::getConstructionProgress() const {
  const std::string type = getBuildingUnderConstruction();
  const double totalSeconds = buildingRow(type, getBuildingLevel(type) + 1)["time"].num() * 60;
  return totalSeconds > 0 ? std::clamp(1 - getConstructionTimeLeft() / totalSeconds, 0.0, 1.0) : 1;
}

double CourtBuildModel::getConstructionTimeLeftFor(const Value& type) const {
  return data["cd"]["type"] == type ? getConstructionTimeLeft() : 0;
}

double CourtBuildModel::getChildConstructionTimeLeft(std::string_view parent) const {
  double secondsLeft = 0;
  for (const std::string& child : getChildBuildings(parent))
    secondsLeft = std::max(secondsLeft, getConstructionTimeLeftFor(child));
  return secondsLeft;
}

void CourtBuildModel::markConstructionStarted(const Value& type, int oldLevel, const Value& seconds) const {
  setBuildingLevel(type, oldLevel);
  data.set("cd", {{"type", type}, {"ends", endTimeAfter(seconds)}});
  sendSafely(Changed);
}

void CourtBuildModel::markConstructionFinished(const Value& type, int newLevel) const {
  setBuildingLevel(type, newLevel);
  data.set("cd", Value::record());
  sendSafely(Changed);
}

Value CourtBuildModel::getGrassOrWeather(const Value& matchKind, const Value& group) const {
  const Value setting = data["matchSet"][matchKind][group], type = setting.has("type") ? setting["type"]
                                                                   : group == "grass"  ? GrassBuild
                                                                                       : SunShineBuild;
  return {{"type", type}, {"lvl", std::max({1, setting["lvl"].toint(), getBuildingLevel(type)})}};
}

void CourtBuildModel::setGrassOrWeather(const Value& matchKind, const Value& group, const Value& type) const {
  if (!isLoaded()) return;
  data.ensureRecordAt("matchSet").ensureRecordAt(matchKind).set(group, {{"type", type}});
  sendSafely(Changed);
}

// ---- Conditions for upgrades ----

CourtBuildModel::Condition CourtBuildModel::checkCondition(const Value& condition) const {
  if (!condition.isList()) return {};  // no upgrade leads to this level
  Condition result{.requiredLevel = condition[1], .kind = condition[0].text()};
  double reachedLevel = -1;
  if (result.kind == "League") reachedLevel = PlayerGenericModel().getLeagueLevel();
  if (result.kind == "Stadium") reachedLevel = getBuildingLevel(StadiumBuild);
  result.isMet = reachedLevel >= result.requiredLevel.num();
  return result;
}

CourtBuildModel::Condition CourtBuildModel::getLevelCondition(const Value& type, int level) const {
  return checkCondition(buildingRow(type, level)["condition"]);
}

CourtBuildModel::Condition CourtBuildModel::getUnlockCondition(const Value& type) const {
  return checkCondition(tables()["BuildingBase"][type]["condition"]);
}

bool CourtBuildModel::canUpgrade(const Value& type) const {
  return getLevelCondition(type, getBuildingLevel(type) + 1).isMet &&
         (buildTypeOf(type.view()).parent != TechnologyHallBuild || getUnlockCondition(type).isMet);
}

bool CourtBuildModel::canUpgradeAnyBuilding() const {
  for (const auto& [type, levels] : tables()["Building"].entries())
    if (type != CommunicationBuild && canUpgrade(type)) return true;
  return false;
}

bool CourtBuildModel::canUpgradeAnyChild(std::string_view parent) const {
  return std::ranges::any_of(getChildBuildings(parent),
                             [this](const Value& type) { return canUpgrade(type); });
}

}  // namespace club
