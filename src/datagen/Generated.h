// The tables that this program makes. Each area of the game lists its own in its folder.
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
  Value (*make)(World& world, Rng& rng);  // the draws of one table never touch another's
};

std::span<const GeneratedTable> peopleTables();
std::span<const GeneratedTable> opponentTables();
std::span<const GeneratedTable> goodsTables();
std::span<const GeneratedTable> clubTables();

const std::vector<GeneratedTable>& generatedTables();  // all of them

// Rows of data/source/pins/<name>.json lie over the made ones: a member given there holds, whatever was
// drawn.
Value makeTable(const GeneratedTable& table, World& world, const std::filesystem::path& data);

std::string tableText(const Value& table);  // one row a line, so that a change shows as one

}  // namespace club::datagen
