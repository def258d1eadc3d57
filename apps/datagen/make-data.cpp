// Generates some of the tables in data/: make-data [DATA_FOLDER] [TABLE...]
//
// Run it after changing a generator or a list in data/source/, and commit the results.
#include <algorithm>
#include <exception>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <stdexcept>
#include <string>
#include <vector>

#include "datagen/Generated.h"

int main(int argc, char** argv) try {
  const std::filesystem::path data = argc > 1 ? argv[1] : PROJECT_DIR "/data";
  if (!std::filesystem::is_directory(data)) throw std::runtime_error("no such folder: " + data.string());
  const std::vector<std::string> wanted(argv + std::min(argc, 2), argv + argc);
  for (const std::string& name : wanted)
    if (std::ranges::count(club::datagen::allTableGenerators(), name, &club::datagen::TableGenerator::name) ==
        0)
      throw std::runtime_error("no such table: " + name);
  club::datagen::World world(data);
  for (const auto& table : club::datagen::allTableGenerators()) {
    if (!wanted.empty() && std::ranges::find(wanted, table.name) == wanted.end()) continue;
    const auto rows = world.table(table.name);
    std::ofstream out(data / (std::string(table.name) + ".json"), std::ios::binary);
    out << club::datagen::formatTable(rows);
    if (!out.flush()) throw std::runtime_error(std::string("cannot write table ") + table.name);
    std::cout << table.name << ": " << rows.size() << " rows\n";
  }
} catch (const std::exception& problem) {
  std::cerr << "make-data: " << problem.what() << '\n';
  return 1;
}
