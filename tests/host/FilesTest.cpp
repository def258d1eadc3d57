#include <gtest/gtest.h>

#include <fstream>

#include "host/Files.h"
#include "support/Client.h"

namespace club {
namespace {

TEST(Files, NamesNeverLeadOutOfTheFolder) {
  const Folder folder;
  const Files files(folder.path + "/data");
  const char* names[] = {"plain", "../escape", "/etc/passwd", "..", ".", "a\\b", "a%2Fb", "a/b", "", "\n"};
  for (const char* name : names) ASSERT_TRUE(files.write("cacheSnapshots", name, name));
  for (const char* name : names) EXPECT_EQ(files.read("cacheSnapshots", name), name);
  size_t outside = 0;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder.path))
    if (entry.is_regular_file())
      outside += entry.path().parent_path() != folder.path + "/data/cacheSnapshots";
  EXPECT_EQ(outside, 0);
  EXPECT_EQ(files.path("", "keyChat"), folder.path + "/data/keyChat.json");
}

TEST(Files, AFailedWriteCostsNothing) {
  const Folder folder;
  const Files files(folder.path);
  ASSERT_TRUE(files.write("", "a", "old"));
  std::filesystem::create_directory(folder.path + "/a.json.new");  // stands in the way of the new text
  EXPECT_FALSE(files.write("", "a", "new"));
  EXPECT_EQ(files.read("", "a"), "old");
}

TEST(Preferences, StayAndSurviveABrokenFile) {
  const Folder folder;
  const Files files(folder.path);
  {
    Preferences preferences(files);
    preferences.set("a", "1");
    preferences.set("b", "\"text\"");
    preferences.remove("a");
  }
  EXPECT_EQ(Preferences(files).get("b"), "\"text\"");
  std::ofstream(files.path("", "preferences")) << "{\"b\": \"te";
  Preferences again(files);
  EXPECT_EQ(again.get("b"), "");
  EXPECT_TRUE(std::filesystem::exists(files.path("", "preferences") + ".broken"));
}

}  // namespace
}  // namespace club
