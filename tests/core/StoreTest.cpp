#include <gtest/gtest.h>

#include <fstream>

#include "core/Store.h"
#include "support/Client.h"

namespace club {
namespace {

void restart(Client& c) {
  c.host().restart();
  c.frames();
}

TEST(Store, ChangingAFetchedValueChangesTheStoredValue) {
  Client c;
  EXPECT_TRUE(cache().get("playerInfo").isAbsent());
  cache().setLocalData("playerInfo", {{"lvl", 9}});
  cache().get("playerInfo").set("lvl", 10);
  EXPECT_EQ(cache().get("playerInfo")["lvl"], 10);
}

TEST(Store, SavedValuesSurviveARestart) {
  Client c;
  EXPECT_TRUE(cache().setLocalData("choice", 5, Persistence::Preference));
  EXPECT_TRUE(cache().setLocalData("../list", Value::list({"a"}), Persistence::File));
  EXPECT_TRUE(cache().setLocalData("memory", 1));
  EXPECT_FALSE(cache().setLocalData("choice", 6)) << "a saved entry can't be changed without saving it";
  restart(c);
  EXPECT_EQ(cache().get("choice"), 5);
  EXPECT_EQ(cache().get("../list"), Value::list({"a"}));
  EXPECT_TRUE(cache().get("memory").isAbsent());
  EXPECT_TRUE(std::filesystem::exists(c.folder() + "/%2E.%2Flist.json"));

  cache().setLocalData("choice", "", Persistence::Preference);
  std::ofstream(c.folder() + "/%2E.%2Flist.json") << "[broken";
  restart(c);
  EXPECT_FALSE(cache().isPersistent("choice"));
  EXPECT_TRUE(cache().get("../list").isAbsent() && cache().isPersistent("../list"));
}

TEST(Store, ReportsFilesThatCannotBeWritten) {
  Client c;
  EXPECT_TRUE(cache().setLocalData("list", 1, Persistence::File));
  std::filesystem::create_directory(c.folder() + "/list.json.new");
  EXPECT_FALSE(cache().setLocalData("list", 2, Persistence::File));
  EXPECT_FALSE(c.errors().empty());
  EXPECT_EQ(cache().get("list"), 2);
  restart(c);
  EXPECT_EQ(cache().get("list"), 1);
}

TEST(Store, NeverOverwritesAnUnreadableFile) {
  Client c;
  EXPECT_TRUE(cache().setLocalData("list", 1, Persistence::File));
  restart(c);
  const std::string file = c.folder() + "/list.json";
  std::filesystem::rename(file, file + ".aside");
  std::filesystem::create_directory(file);  // can be opened, but not read
  EXPECT_THROW(cache().setLocalData("list", 2, Persistence::File), std::runtime_error);
  std::filesystem::remove(file);
  std::filesystem::rename(file + ".aside", file);
  EXPECT_EQ(cache().get("list"), 1);
}

TEST(Store, AKeyNamedPreferencesDoesNotOverwriteThePreferencesFile) {
  Client c;
  cache().setLocalData("choice", 5, Persistence::Preference);
  cache().setLocalData("cut text", "caf\xc3", Persistence::Preference);
  c.frames();
  for (const char* key : {"preferences", "host/preferences", "../host/preferences"})
    cache().setLocalData(key, 1, Persistence::File);
  EXPECT_EQ(Preferences(files()).get("choice"), "5");
}

}  // namespace
}  // namespace club
