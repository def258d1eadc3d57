#include <gtest/gtest.h>

#include "core/Tables.h"
#include "match/demoMatch/ScriptedMatchSetup.h"
#include "support/Client.h"
#include "support/Texts.h"

namespace club::demoMatch {
namespace {

TEST(ScriptedRecord, EveryFootballerInAScriptedMatchExistsInTheGameTables) {
  Client c;
  c.host().texts.setTable(english());
  for (const char* table : {"DemoMatchInitializer", "HeroMatchInitializer"}) {
    const Value record = scriptedMatch(table)->data;
    EXPECT_EQ(record["player"]["teamName"], "Brennor");
    for (const char* side : {"player", "opponent"})
      for (const Value& athlete : record[side]["athletes"].items())
        EXPECT_TRUE(tables()["NPCCard"].has(athlete["cid"].text())) << table << ' ' << athlete["cid"].text();
    record["player"].set("teamName", "changed");
    EXPECT_EQ(scriptedMatch(table)->data["player"]["teamName"], "Brennor")
        << "changes to one match must not affect the next";
  }
}

}  // namespace
}  // namespace club::demoMatch
