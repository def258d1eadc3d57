// The tables that this program generates. Each folder lists its own tables.
#pragma once

#include <filesystem>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "datagen/World.h"

namespace club::datagen {

struct GeneratedTable {
  const char* name;
  Value (*make)(World& world, Rng& rng);  // each table has its own random numbers
};

std::span<const GeneratedTable> peopleTables();
std::span<const GeneratedTable> opponentTables();
std::span<const GeneratedTable> goodsTables();
std::span<const GeneratedTable> clubTables();

const std::vector<GeneratedTable>& generatedTables();

// Returns the generated table. Values in data/source/pins/<name>.json replace generated values.
Value makeTable(const GeneratedTable& table, World& world, const std::filesystem::path& data);

std::string tableText(const Value& table);  // one row in each line, so a diff shows the changed rows

}  // namespace club::datagen
