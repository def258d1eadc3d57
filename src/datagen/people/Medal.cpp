// The medals, in ten shapes and five qualities
#include <array>

#include "datagen/people/Tables.h"
#include "rules/TableConstants.h"

namespace club::datagen {
namespace {

struct Shape {
  const char *name, *attribute;
};
// Don't change the order: the medals' ids depend on it.
constexpr std::array<Shape, 10> shapes = {{{"Compass", "pass"},
                                           {"Arrow", "shoot"},
                                           {"Feather", "dribble"},
                                           {"Hook", "steal"},
                                           {"Anchor", "intercept"},
                                           {"Shield", "goalkeeping"},
                                           {"Owl", "anticipation"},
                                           {"Horn", "commanding"},
                                           {"Lantern", "composure"},
                                           {"Wing", "launching"}}};

struct Quality {
  const char* metal;
  int attribute;
  int minExtra, maxExtra;  // range of the bonus for a second attribute, in thousandths
  int skillLevels;
  int blessings;
  int upgrade;   // price of the next quality, in stardust
  int stardust;  // gained by splitting the medal
};
constexpr std::array<Quality, 5> qualities = {{{"Tin", 10, 0, 0, 0, 0, 100, 20},
                                               {"Bronze", 20, 1, 10, 0, 0, 300, 60},
                                               {"Silver", 30, 10, 20, 1, 1, 900, 180},
                                               {"Gold", 40, 20, 40, 2, 2, 2700, 540},
                                               {"Diamond", 50, 40, 80, 3, 3, 0, 1620}}};
// In Star Charms, indexed by the medal's number of blessings
constexpr std::array<int, 4> blessingPrices = {20, 60, 150, 0};
constexpr int blessingChange = 30;
constexpr const char* stardustId = "1";

int idOf(int quality, int blessings, int shape) { return 1000 * quality + 100 * blessings + shape; }

Value medalRow(int quality, int blessings, int shape) {
  const Quality& level = qualities[static_cast<size_t>(quality) - 1];
  const auto& [shapeName, attribute] = shapes[static_cast<size_t>(shape) - 1];
  const std::string picture = "Medal" + std::to_string(idOf(quality, 0, shape));
  const bool isBestQuality = quality == static_cast<int>(qualities.size()),
             canBless = blessings < level.blessings;

  Value states = Value::list();
  if (!isBestQuality) states.push(std::to_string(MedalUpgrade::Quality));
  if (canBless) states.push(std::to_string(MedalUpgrade::Blessing));
  if (blessings > 0) states.push(std::to_string(MedalUpgrade::OtherBlessing));

  // The game reads `TopLimit` as the lower limit, and `DownLimit` as the upper one.
  Value row = {{"name", std::string(level.metal) + " " + shapeName},
               {"quality", quality},
               {"boxQuality", quality + 1},
               {"medalType", shape},
               {"medalQualityName", shapeName},
               {"picIndex", picture},
               {"brokenPic", picture + "_Broken"},
               {"medalBaseType", {{attribute, std::to_string(level.attribute)}}},
               {"additionalAttributeTopLimit", level.minExtra},
               {"additionalAttributeDownLimit", level.maxExtra},
               {"additionalSkillLevelUp", level.skillLevels},
               {"blessSkillLevel", blessings},
               {"BlessMark", blessings},
               {"medalState", states},
               {"medalAdvanced", isBestQuality ? 0 : idOf(quality + 1, blessings, shape)},
               {"medalAdvancedProbability", 800},
               {"decompositionBase", level.stardust}};
  if (!isBestQuality) row.set("medalAdvancedConsume", {{stardustId, std::to_string(level.upgrade)}});
  if (level.blessings > 0) {
    row.set("medalBlessAdvanced", canBless ? idOf(quality, blessings + 1, shape) : 0);
    row.set("medalbelssAdvamcedConsume", canBless ? blessingPrices[static_cast<size_t>(blessings)] : 0);
    row.set("medalbelssChangeConsume", blessings > 0 ? blessingChange : 0);
  }
  return row;
}

}  // namespace

Value makeMedalTable(World&, Rng&) {
  Value table = Value::record();
  for (int quality = 1; quality <= static_cast<int>(qualities.size()); ++quality)
    for (int blessings = 0; blessings <= qualities[static_cast<size_t>(quality) - 1].blessings; ++blessings)
      for (int shape = 1; shape <= static_cast<int>(shapes.size()); ++shape)
        table.set(std::to_string(idOf(quality, blessings, shape)), medalRow(quality, blessings, shape));
  return table;
}

}  // namespace club::datagen
