// Rules of the progress, club and kit tables. ReferencesTest checks references.
#include <gtest/gtest.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <memory>
#include <sstream>

#include "datagen/Tables.h"
#include "emulator/skills/Buffs.h"
#include "emulator/skills/SkillTable.h"
#include "emulator/skills/Weather.h"
#include "emulator/state/Match.h"

namespace club::datagen {
namespace {

TEST(ClubRules, TheTotalPointsForALevelIncludeThePointsForAllEarlierLevels) {
  constexpr const char* sums[][3] = {{"CardLevel", "cardExp", "cumCardExp"},
                                     {"PlayerLevel", "playerExp", "cumPlayerExp"},
                                     {"HonorLevel", "honorPoint", "cumHonorPoint"}};
  for (const auto& [table, step, total] : sums) {
    double sum = 0;
    for (size_t level = 1; level <= tables()[table].size(); ++level) {
      const Value row = tables().row(table, level);
      sum += row[step].num();
      EXPECT_EQ(row[total], sum) << table << ' ' << level << ' ' << total;
    }
  }
}

TEST(ClubRules, EachLevelAnnouncesTheNextModeThatItsEditionUnlocks) {
  StaticTables trialTables(PROJECT_DIR "/data", {"trial"});
  for (const auto& [level, row] : trialTables["PlayerLevel"].entries()) {
    double nextLevel = 1e9;
    for (const auto& [mode, limit] : trialTables["LevelLimit"].entries())
      if (limit["hasTip"] == 1 && limit["playerLevel"].num() > level.num())
        nextLevel = std::min(nextLevel, limit["playerLevel"].num());
    const std::string tip = row["tip"].text(),
                      start = "Reach Squad Lv." + Value(nextLevel).text() + " to unlock ";
    EXPECT_TRUE(nextLevel == 1e9 || level == 1 ? tip.empty() : tip.starts_with(start)) << level.text() << tip;
    for (const auto& [field, value] : tables().row("PlayerLevel", level).entries())
      if (field != "tip") EXPECT_EQ(row[field], value) << level.text() << ' ' << field.text();
  }
}

// Checks that the rows' ranges of ranks or scores have no gaps and no overlaps.
void expectUnbroken(const std::string& table, const std::string& first, const std::string& last,
                    double from) {
  visit(table, "", [&](const std::string& place, const Value& row) {
    EXPECT_EQ(row[first], from) << table << ' ' << place << ' ' << first;
    from = row[last].num() + 1;
  });
}

TEST(ClubRules, RankAndScoreRangesHaveNoGapsOrOverlaps) {
  expectUnbroken("ArenaGrade", "minScore", "maxScore", 1);
  expectUnbroken("LadderDailyReward", "rankHigh", "rankLow", 1);
  expectUnbroken("PeakReward", "low", "high", 1);
  expectUnbroken("PeakRankReward", "low", "high", 1);
}

bool isColour(const std::string& text) {
  std::istringstream in(text);
  int count = 0;
  for (std::string part; std::getline(in, part, ','); ++count) {
    std::istringstream number(part);
    double value = -1;
    if (!(number >> value) || value < 0 || value > 1) return false;
  }
  return count == 4;
}

TEST(ClubRules, ColoursAreFourNumbersFromZeroToOne) {
  constexpr const char* members[] = {"maskRedChannel", "maskGreenChannel", "maskBlueChannel", "backNumColor",
                                     "trouNumColor",   "redChannel",       "greenChannel",    "blueChannel",
                                     "FirstColor",     "SecondColor"};
  for (const char* table : {"AwayShirt", "GKShirt", "HomeShirt", "InitShirt", "Shirt", "TeamLogoColor"})
    for (const char* member : members)
      visit(table, member, [&](const std::string& place, const Value& colour) {
        EXPECT_TRUE(colour == "" || isColour(colour.text()))
            << table << ' ' << place << ": " << colour.text();
      });
}

TEST(ClubRules, EveryBuildingUpgradeHasARequirement) {
  for (const auto& [type, rows] : tables()["Building"].entries()) {
    const double given =
        std::max(tables().row("BuildingBase", type)["initLvl"].num(), rows.size() == 2 ? 1.0 : 0.0);
    for (const Value& row : rows.items())
      EXPECT_EQ(row["condition"].isList(), row["lvl"].num() > given)
          << "Building " << row["ID"].text() << " condition";
  }
}

// Returns what a level of grass or weather weakens in a match, and by how much.
std::map<std::string, double> weakenedInMatch(const std::string& type, int level) {
  const auto match = std::make_unique<emulator::Match>(1);
  const bool isGrass = tables().row("BuildingBase", type)["attrAffect"].isList();
  emulator::initWeatherAndGrassEffect(
      *match, isGrass ? emulator::WeatherAndGrass{.grass = type, .grassLevel = level}
                      : emulator::WeatherAndGrass{.weather = type, .weatherLevel = level});
  std::map<std::string, double> weakened;
  for (size_t i = 0; i < emulator::allAbilities.size(); ++i)
    if (const double share = match->grassTechEffect.*emulator::allAbilities[i]; share > 0)
      weakened[std::string(emulator::abilityNames[i])] = std::round(100 * share);
  for (int i = 0; i < emulator::skillCount; ++i)
    if (const auto skill = static_cast<emulator::SkillId>(i);
        emulator::has(match->skillsWeakenedByWeather, skill))
      weakened[std::string(emulator::skillIdText(skill))] = match->weatherEffectSkillDecrease;
  return weakened;
}

TEST(ClubRules, GrassAndWeatherWeakenWhatTheirPagesSay) {
  for (const auto& [type, row] : tables()["BuildingBase"].entries())
    for (const auto& [weakened, amount] :
         {std::pair{"attrAffect", "attrEffect"}, {"skillAffect", "skillEffect"}})
      if (row[weakened].isList())
        for (int level = 1; level <= 10; ++level) {
          std::map<std::string, double> onPage;
          for (const Value& each : row[weakened].items())
            onPage[each.text()] = tables().row("Building", type)[level][amount].num();
          EXPECT_EQ(onPage, weakenedInMatch(type.text(), level)) << type.text() << ' ' << level;
        }
}

TEST(ClubRules, EveryFormationListsAll26Positions) {
  for (const auto& [id, row] : tables()["Formation"].entries()) {
    std::vector<double> positions;
    for (const char* list : {"posArray", "emptyPosArray"})
      for (const Value& position : row[list].items()) positions.push_back(position.num());
    std::ranges::sort(positions);
    ASSERT_EQ(positions.size(), 26u) << "Formation " << id.text();
    for (size_t i = 0; i < positions.size(); ++i) EXPECT_EQ(positions[i], i + 1) << "Formation " << id.text();
    EXPECT_EQ(row["posArray"].size(), row["coorArray"].size()) << "Formation " << id.text();
    EXPECT_EQ(row["emptyPosArray"].size(), row["emptyCoorArray"].size()) << "Formation " << id.text();
  }
}

std::string lower(std::string text) {
  std::ranges::transform(text, text.begin(), [](unsigned char c) { return std::tolower(c); });
  return text;
}

// The name generator finds only forbidden words in capitals, so it would accept them in small letters.
TEST(ClubRules, SuggestedClubNamesContainNoForbiddenWords) {
  std::vector<std::string> forbidden;
  visit("FilterWords", "",
        [&](const std::string&, const Value& word) { forbidden.push_back(lower(word.text())); });
  const auto part = [](const char* name) {
    std::vector<std::string> words{""};
    for (const auto& [length, group] : tables()["ClubNameGenerate"][name].entries())
      for (const Value& word : group.items()) words.push_back(lower(word.text()));
    return words;
  };
  const auto middles = part("objectName"), ends = part("fcName");
  for (const std::string& city : part("cityName"))
    for (const std::string& middle : middles)
      for (const std::string& end : ends)
        for (const std::string& word : forbidden)
          if ((city + middle + end).find(word) != std::string::npos)
            ADD_FAILURE() << "ClubNameGenerate: " << city + middle + end << " contains " << word;
}

}  // namespace
}  // namespace club::datagen
