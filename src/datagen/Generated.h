// All generated tables, with the functions that make and format them
#pragma once

#include <filesystem>
#include <span>
#include <string>
#include <vector>

#include "datagen/World.h"

namespace club::datagen {

struct TableGenerator {
  const char* name;
  Value (*make)(World& world, Rng& rng);
};

std::span<const TableGenerator> peopleTableGenerators();
std::span<const TableGenerator> opponentTableGenerators();
std::span<const TableGenerator> equipmentTableGenerators();
std::span<const TableGenerator> clubTableGenerators();

const std::vector<TableGenerator>& allTableGenerators();

// Values in data/source/pins/<table>.json override generated values.
Value makeTable(const TableGenerator& generator, World& world, const std::filesystem::path& data);

std::string formatTable(const Value& table);

}  // namespace club::datagen
