#include "datagen/Generated.h"

#include "libs/Json.h"

namespace club::datagen {
namespace {

constexpr uint64_t seed = 20161;

// Each table has its own random numbers, so using more of them in one table doesn't change the others.
Rng rngFor(std::string_view name) {
  uint64_t hash = seed;
  for (const char c : name) hash = (hash ^ static_cast<unsigned char>(c)) * 1099511628211u;
  return Rng(hash);
}

void applyPins(const Value& table, const Value& pins) {
  for (const auto& [key, pinned] : pins.entries()) {
    const Value row = table[key];
    if (!row.isRecord() || !pinned.isRecord())
      table.set(key, pinned);
    else
      for (const auto& [member, value] : pinned.entries()) row.set(member, value);
  }
}

}  // namespace

const std::vector<TableGenerator>& allTableGenerators() {
  static const std::vector<TableGenerator> all = [] {
    std::vector<TableGenerator> tables;
    for (const auto& generators : {peopleTableGenerators(), opponentTableGenerators(),
                                   equipmentTableGenerators(), clubTableGenerators()})
      tables.insert(tables.end(), generators.begin(), generators.end());
    return tables;
  }();
  return all;
}

Value makeTable(const TableGenerator& generator, World& world, const std::filesystem::path& data) {
  Rng rng = rngFor(generator.name);
  const Value table = generator.make(world, rng);
  const auto pins = data / "source" / "pins";
  if (std::filesystem::exists(pins / (std::string(generator.name) + ".json")))
    applyPins(table, StaticTables(pins)[generator.name]);
  return table;
}

std::string formatTable(const Value& table) {
  std::string text = table.isList() ? "[" : "{";
  const char* separator = "\n  ";
  for (const Value& row : table.items()) {
    text += separator + toJson(row);
    separator = ",\n  ";
  }
  for (const auto& [key, row] : table.entries()) {
    text += separator + toJson(key.text()) + ": " + toJson(row);
    separator = ",\n  ";
  }
  return text + (table.size() > 0 ? "\n" : "") + (table.isList() ? "]\n" : "}\n");
}

}  // namespace club::datagen
