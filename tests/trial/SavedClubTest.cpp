// Loading clubs from damaged or unusual files.
#include <gmock/gmock.h>
#include <sys/stat.h>

#include <filesystem>
#include <fstream>

#include "libs/Json.h"
#include "libs/Random.h"
#include "support/Client.h"
#include "trial/SavedClub.h"

namespace club {
namespace {

struct SavedClubs : testing::Test {
  Client c;
  const Files& files = c.host().files;
  const TrialClub club{1};
  const std::string path = files.path("trial", "club");

  LoadedClub restored() {
    return loadOrCreateClub(files, [this] { return club; });
  }
  // Sets the player's money at the last start and now.
  void play(double before, double now) {
    club.info.set("m", before);
    ASSERT_TRUE(save(club, files));
    restored();
    club.info.set("m", now);
    ASSERT_TRUE(save(club, files));
  }
  std::string saved() { return files.read("trial", "club").value_or(""); }
  void replace(const std::string& bytes) { std::ofstream(path, std::ios::binary) << bytes; }
};

std::string damaged(std::string bytes, Random& chance) {
  const auto index = static_cast<size_t>(chance.integer(0, static_cast<int>(bytes.size()) - 1));
  switch (chance.integer(1, 3)) {
    case 1: bytes[index] = static_cast<char>(bytes[index] ^ 1 << chance.integer(0, 7)); break;
    case 2: bytes.erase(index, static_cast<size_t>(chance.integer(1, 1000))); break;
    default: bytes.resize(index);
  }
  return bytes;
}

TEST_F(SavedClubs, ADamagedFileIsReplacedByTheLastBackup) {
  play(111, 222);
  const std::string whole = saved();
  EXPECT_TRUE(hasSavedClub(files));
  Random chance(1);
  for (int copy = 0; copy < 100; ++copy) {
    replace(damaged(whole, chance));
    EXPECT_FALSE(isSavedClubUnreadable(files)) << "the backup must be readable";
    const LoadedClub found = restored();
    EXPECT_EQ(found.club.info["m"], 111) << copy;
    EXPECT_THAT(found.warning, testing::HasSubstr(path + ".broken"));
    EXPECT_FALSE(std::filesystem::exists(path));
    EXPECT_NE(c.errors(), "");
  }
}

TEST_F(SavedClubs, AnUnreadableFileIsReplacedByTheLastBackup) {
  const std::function<void()> causes[] = {
      [&] { std::filesystem::create_symlink("/proc/self/mem", path); },  // an I/O error at the first byte
      [&] { std::filesystem::create_directories(path + "/within"); },
      [&] { ::mkfifo(path.c_str(), S_IRWXU); },  // nobody writes into the pipe
  };
  for (const auto& cause : causes) {
    play(111, 222);
    std::filesystem::remove(path);
    cause();
    EXPECT_EQ(restored().club.info["m"], 111);
    EXPECT_NE(c.errors(), "");
  }
}

TEST_F(SavedClubs, DamagedFilesAreKeptIfNoBackupIsReadable) {
  play(111, 222);
  for (const char* name : {"club", "before"})
    std::ofstream(files.path("trial", name)) << "{\"player\": {\"in";
  EXPECT_THROW(restored(), std::runtime_error);
  EXPECT_TRUE(std::filesystem::exists(path));
  EXPECT_TRUE(isSavedClubUnreadable(files));
}

TEST_F(SavedClubs, FilesWithoutAChecksumCanBeLoaded) {
  club.info.set("m", 333);
  replace(toJson(club.state));
  const LoadedClub found = restored();
  EXPECT_EQ(found.club.info["m"], 333);
  EXPECT_EQ(found.warning, "");
}

TEST_F(SavedClubs, AHugeClubCanBeSavedAndLoaded) {
  // The club's state and the mode already use two levels.
  constexpr size_t many = JsonLimits{}.values + 1, deep = JsonLimits{}.depth - 2;
  club.modeState("test").set("many", Value::list(std::vector<Value>(many, 0)));
  Value nested = Value::record();
  for (size_t depth = 1; depth < deep; ++depth) nested = {{"in", nested}};
  club.modeState("test").set("deep", nested);
  ASSERT_TRUE(save(club, files));
  EXPECT_EQ(restored().club.modeState("test"), club.modeState("test"));
}

}  // namespace
}  // namespace club
