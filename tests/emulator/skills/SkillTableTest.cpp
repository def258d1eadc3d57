#include <gtest/gtest.h>

#include <cmath>
#include <fstream>
#include <sstream>

#include "emulator/libs/Json.h"
#include "emulator/skills/SkillTable.h"

namespace emulator {
namespace {

JsonValue readTable(const char* name) {
  std::ifstream file(std::string(PROJECT_DIR "/data/") + name);
  std::ostringstream text;
  text << file.rdbuf();
  return parseJson(text.str());
}

// Returns the value of a skill's description at this level, in per cent.
double told(const JsonField& series, int level) {
  if (!series["values"])
    return series["factor"].number(0, 100) * (level + series["offset"].number(0, 100, 0));
  const auto values = series["values"].items();
  return values[std::min(values.size(), std::size_t(level)) - 1].number(0, 100);
}

// True if the skill or one of its buffs has this strength.
bool does(SkillId id, int level, double percent) {
  const SkillRow& row = skillRow(id);
  const auto isIt = [&](Range range) {
    double value = std::abs(valueAtLevel(range, level) * 100);
    if (id == SkillId::AdaptionMaster) value = std::min(value, 100.0);
    return std::abs(value - percent) < 1e-6;
  };
  return isIt(row.factor) || std::any_of(row.buffs.begin(), row.buffs.end(),
                                         [&](const BuffRow& buff) { return isIt(buff.share); });
}

}  // namespace

TEST(SkillTable, EachSkillsEffectsMatchItsDescription) {
  const JsonValue table = readTable("Skills.json");
  for (int i = 0; i < skillCount; ++i) {
    const auto id = static_cast<SkillId>(i);
    const auto effects = JsonField(table)[skillIdText(id)]["series"]["lvl"].items();
    EXPECT_FALSE(effects.empty()) << skillIdText(id);
    for (const JsonField& effect : effects) {
      for (const int level : {1, 2, 37, 100}) {
        EXPECT_TRUE(does(id, level, told(effect, level)))
            << skillIdText(id) << " at level " << level << ": " << told(effect, level) << " %";
      }
    }
  }
}

}  // namespace emulator
