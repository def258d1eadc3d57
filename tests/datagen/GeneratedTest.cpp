// The generated tables in data/ must equal the generator's current output.
#include <gtest/gtest.h>

#include <fstream>
#include <iterator>

#include "datagen/Generated.h"

namespace club::datagen {
namespace {

TEST(GeneratedTables, MatchTheOutputOfTheirGenerators) {
  const std::filesystem::path data = PROJECT_DIR "/data";
  World world(data);
  for (const TableGenerator& table : allTableGenerators()) {
    std::ifstream in(data / (std::string(table.name) + ".json"), std::ios::binary);
    const std::string committed{std::istreambuf_iterator<char>(in), {}};
    EXPECT_TRUE(committed == formatTable(world.table(table.name)))
        << table.name << " is out of date: run make-data and commit what it writes";
  }
}

}  // namespace
}  // namespace club::datagen
