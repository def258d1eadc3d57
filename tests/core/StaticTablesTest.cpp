#include <gtest/gtest.h>

#include <fstream>

#include "core/StaticTables.h"
#include "libs/Json.h"
#include "trial/TemporaryFolder.h"

namespace club {
namespace {

class StaticTablesTest : public testing::Test {
 protected:
  const TemporaryFolder folder;
  const std::filesystem::path data = folder.path;

  void SetUp() override {
    std::filesystem::create_directories(data / "distribute" / "north");
    for (const char* name : {"ItemContent", "Paster", "RedPacket", "Medal", "ExchangeItem"}) ship(name, "{}");
    ship("Item", R"({"1": {"name": "Vitamin", "sale": 1}, "2001": {"name": "Ticket"}, "gift": {}})");
  }
  void ship(const std::string& name, const std::string& text) {
    std::ofstream(data / (name + ".json")) << text;
  }
};

TEST_F(StaticTablesTest, ChangingAFetchedRowChangesTheTable) {
  StaticTables tables(data);
  tables["Item"]["1"].set("name", "Tonic");
  EXPECT_EQ(tables.row("Item", 1)["name"], "Tonic");
}

TEST_F(StaticTablesTest, AnEditionsOwnTableReplacesTheCommonOne) {
  ship("distribute/north/Item", R"({"1": {"name": "Cod liver oil"}})");
  StaticTables tables(data, {"south", "north"});
  EXPECT_EQ(tables.row("Item", 1)["name"], "Cod liver oil");
  EXPECT_TRUE(tables["Medal"].isRecord());
}

TEST_F(StaticTablesTest, ErrorsNameTheMissingOrBrokenTable) {
  ship("Broken", R"({"1": )");
  StaticTables tables(data);
  for (const char* name : {"Broken", "Nowhere"}) {
    try {
      tables[name];
      ADD_FAILURE() << name << " loaded";
    } catch (const TableError& error) {
      EXPECT_NE(std::string(error.what()).find(name), std::string::npos);
    }
  }
}

TEST_F(StaticTablesTest, RowsFromTheServerReplaceLocalRowsUntilTheTablesAreReloaded) {
  StaticTables tables(data);
  EXPECT_EQ(tables.highestPatchableRowIds()["Item"].num(), 2001);
  EXPECT_EQ(tables.highestPatchableRowIds()["Medal"].num(), 0);

  tables.patch(parseJson(R"({"Item": {"1": {"name": "Tonic"}, "3000": {"name": "Horn"}, "2001": "junk"},
                            "Card": {"Ann1": {}}, "Medal": 5})"));
  EXPECT_EQ(tables.row("Item", 1)["name"], "Tonic");
  EXPECT_FALSE(tables.row("Item", 1).has("sale"));
  EXPECT_EQ(tables.row("Item", 3000)["name"], "Horn");
  EXPECT_EQ(tables.row("Item", 2001)["name"], "Ticket") << "rows that aren't records must be ignored";
  EXPECT_EQ(tables.highestPatchableRowIds()["Item"].num(), 3000);

  tables.patch("nothing");
  tables.reload();
  EXPECT_EQ(tables.row("Item", 1)["name"], "Vitamin");
}

TEST_F(StaticTablesTest, AFormulaInARowExpandsToOneValuePerLevel) {
  ship("Skills", R"({"A07": {"skillID": "A07", "series": {
    "power": {"factor": 125, "offset": 10},
    "bless": {"values": [330, 600, 5000]},
    "lvl": [{"factor": 0.6, "offset": 10, "text": true}, {"factor": 0.1, "offset": 10, "text": true}],
    "plus": {"pass": {"factor": 2}}}}})");
  StaticTables tables(data);
  const Value skill = tables["Skills"]["A07"];
  EXPECT_EQ(skill["power1"], 1375);
  EXPECT_EQ(skill["power100"], 13750);
  EXPECT_FALSE(skill.has("power0") || skill.has("power101") || skill.has("series"));
  EXPECT_EQ(skill["bless2"], 600);
  EXPECT_EQ(skill["bless100"], 5000);
  EXPECT_EQ(skill["lvl5"], Value::list({"9", "1.5"}));
  EXPECT_EQ(skill["lvl1"], Value::list({"6.6", "1.1"}));
  EXPECT_EQ(skill["plus7"]["pass"], 14);
}

}  // namespace
}  // namespace club
