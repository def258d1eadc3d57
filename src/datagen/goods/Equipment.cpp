// The footballers' equipment
#include <algorithm>
#include <vector>

#include "datagen/goods/Tables.h"
#include "rules/TableConstants.h"

namespace club::datagen {
namespace {

struct Quality {
  const char *gear, *food, *badge;
  int cardLvl;
  int pieces;
  int priceUp;
};

constexpr Quality qualities[] = {
    {"Youth", "Plain", "Tin", 1, 1, 2000},          {"Club", "Tasty", "Copper", 10, 3, 5000},
    {"League", "Choice", "Bronze", 20, 6, 12000},   {"Pro", "Fine", "Silver", 30, 12, 30000},
    {"Elite", "Prime", "Gold", 40, 20, 70000},      {"Champion", "Gourmet", "Platinum", 50, 28, 150000},
    {"Legend", "Royal", "Diamond", 60, 36, 300000},
};

const char* firstWord(const Quality& quality, int type) {
  if (type == KindId::FOOD) return quality.food;
  if (type == KindId::BADGE) return quality.badge;
  return quality.gear;
}

void rankByName(const Value& table) {
  std::vector<std::string> names;
  for (const auto& [id, row] : table.entries()) names.push_back(row["name"].text());
  std::ranges::sort(names);
  for (const auto& [id, row] : table.entries())
    row.set("letterturnID", std::ranges::lower_bound(names, row["name"].text()) - names.begin() + 1);
}

}  // namespace

Value makeEquipmentTable(World& world, Rng&) {
  Value table = Value::record();
  for (int digit = 1; digit <= static_cast<int>(std::size(qualities)); ++digit) {
    const Quality& quality = qualities[digit - 1];
    for (const EquipmentKind& kind : world.equipment) {
      const int type = kind.kind.front() - '0';
      table.set(std::to_string(digit) + kind.kind, {{"name", firstWord(quality, type) + (' ' + kind.name)},
                                                    {"note", kind.note},
                                                    {"quality", digit},
                                                    {"type", type},
                                                    {"baseID", std::stoi(kind.kind)},
                                                    {"letterturnID", 0},
                                                    {"cardLvl", quality.cardLvl},
                                                    {"pieceNum", quality.pieces},
                                                    {"priceUp", quality.priceUp},
                                                    {"upgrade", 0}});
    }
  }
  rankByName(table);
  return table;
}

}  // namespace club::datagen
