// The dialogues before and after story matches
#include "datagen/opponents/Tables.h"
#include "rules/TableConstants.h"

namespace club::datagen {

Value makeStageDialogueTable(World& world, Rng&) {
  constexpr std::pair<const char*, int> moments[] = {{"before", QuestPlotShowPos::MATCH_STAGE_BEFORE},
                                                     {"after", QuestPlotShowPos::MATCH_STAGE_AFTER}};
  Value table = Value::record();
  for (const auto& [stage, talk] : world.list("Dialogue").entries()) {
    Value positions = Value::record();
    int number = 0;
    for (const auto& [moment, position] : moments) {
      const std::string type = std::to_string(position);
      const Value lines = Value::list();
      for (const Value& line : talk[moment].items()) {
        const std::string text = line.text();
        const size_t colon = text.find(": ");
        ++number;
        lines.push({{"ID", stage.text() + '_' + std::to_string(number)},
                    {"questID", stage},
                    {"text", text.substr(colon + 2)},
                    {"textType", text.substr(0, colon)},
                    {"type", type}});
      }
      if (lines.size() > 0) positions.set(type, lines);
    }
    table.set(stage, positions);
  }
  return table;
}

}  // namespace club::datagen
