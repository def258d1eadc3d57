#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/stat.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <fstream>
#include <thread>

#include "host/Files.h"
#include "support/Client.h"

namespace club {
namespace {

// Limits a resource of this process while it exists.
class Shortage {
 public:
  Shortage(__rlimit_resource of, rlim_t most) : of_(of) {
    ::getrlimit(of_, &usual_);
    const rlimit less{most, usual_.rlim_max};
    ::setrlimit(of_, &less);
  }
  Shortage(const Shortage&) = delete;
  ~Shortage() { ::setrlimit(of_, &usual_); }

 private:
  __rlimit_resource of_;
  rlimit usual_{};
};

TEST(Files, FileNamesCannotEscapeTheDataFolder) {
  const TemporaryFolder folder;
  const Files files(folder.path + "/data");
  const char* names[] = {"plain", "../escape", "/etc/passwd", "..", ".", "a\\b", "a%2Fb", "a/b", "", "\n"};
  for (const char* name : names) ASSERT_TRUE(files.write("cacheSnapshots", name, name));
  for (const char* name : names) EXPECT_EQ(files.read("cacheSnapshots", name), name);
  size_t outside = 0;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder.path))
    if (entry.is_regular_file())
      outside += entry.path().parent_path() != folder.path + "/data/cacheSnapshots";
  EXPECT_EQ(outside, 0);
  ASSERT_TRUE(files.write("..", "escape", "")) << "folder names must not escape the data folder either";
  EXPECT_FALSE(std::filesystem::exists(folder.path + "/escape.json"));
  EXPECT_EQ(files.path("", "keyChat"), folder.path + "/data/keyChat.json");
}

TEST(Files, AFileIsNeverHalfWrittenEvenIfTheProcessIsKilled) {
  const TemporaryFolder folder;
  const Files files(folder.path);
  const std::string texts[] = {std::string(4 << 20, 'a'), std::string(8 << 20, 'b')};
  ASSERT_TRUE(files.write("", "a", texts[0]));
  for (int round = 0; round < 30; ++round) {
    const pid_t writer = ::fork();
    if (writer == 0)
      for (int i = 1;; ++i) files.write("", "a", texts[i % 2]);
    std::this_thread::sleep_for(std::chrono::microseconds(500 * round));
    ::kill(writer, SIGKILL);
    ::waitpid(writer, nullptr, 0);
    const std::string left = files.read("", "a").value_or("");
    ASSERT_TRUE(left == texts[0] || left == texts[1]) << left.size() << " bytes in round " << round;
  }
}

TEST(Files, AFailedWriteKeepsTheOldValue) {
  const TemporaryFolder folder;
  const Files files(folder.path);
  ASSERT_TRUE(files.write("", "a", "old"));
  std::filesystem::create_directory(folder.path + "/a.json.new");  // blocks the path of the temporary file
  EXPECT_FALSE(files.write("", "a", "new"));
  EXPECT_EQ(files.read("", "a"), "old");
}

TEST(Files, AFullDiskLeavesTheOldFileIntact) {
  const TemporaryFolder folder;
  const Files files(folder.path);
  ASSERT_TRUE(files.write("", "a", "old"));
  std::signal(SIGXFSZ, SIG_IGN);
  const Shortage full(RLIMIT_FSIZE, 100);
  EXPECT_EQ(files.write("", "a", std::string(1000, 'x')).problem, "File too large");
  EXPECT_EQ(files.read("", "a"), "old");
  EXPECT_FALSE(std::filesystem::exists(folder.path + "/a.json.new"));
}

TEST(Files, CleaningUpAFolderDeletesItsOldestFiles) {
  const TemporaryFolder folder;
  const Files files(folder.path);
  const auto now = std::filesystem::file_time_type::clock::now();
  for (const int age : {3, 1, 4, 2}) {
    const std::string name = std::to_string(age);
    ASSERT_TRUE(files.write("pictures", name, name));
    std::filesystem::last_write_time(files.path("pictures", name), now - std::chrono::hours(age));
  }
  files.deleteAllButNewest("pictures", 2);
  for (const int age : {1, 2, 3, 4})
    EXPECT_EQ(files.read("pictures", std::to_string(age)).has_value(), age <= 2) << age;
  files.deleteAllButNewest("none", 2);
}

TEST(Preferences, SurviveATemporaryReadError) {
  const TemporaryFolder folder;
  const Files files(folder.path);
  Preferences(files).set("id", "7");
  {
    const Shortage busy(RLIMIT_NOFILE, 0);  // no file can be opened
    EXPECT_THROW(Preferences(files).set("id", "8"), std::runtime_error);
  }
  EXPECT_EQ(Preferences(files).get("id"), "7");
}

TEST(Preferences, CanOnlyBeReadByTheirOwner) {
  const TemporaryFolder folder;
  const Files files(folder.path);
  std::filesystem::create_directory(folder.path + "/host");
  std::ofstream(files.path("host", "preferences") + ".new") << "left behind by a crash";
  Preferences(files).set("id", "7");
  struct stat kept{};
  ASSERT_EQ(::stat(files.path("host", "preferences").c_str(), &kept), 0);
  EXPECT_EQ(kept.st_mode & 0777, 0600u);
}

TEST(Preferences, SurviveADamagedOrMissingFile) {
  const TemporaryFolder folder;
  const Files files(folder.path);
  {
    Preferences preferences(files);
    preferences.set("a", "1");
    preferences.set("b", "\"text\"");
    preferences.remove("a");
  }
  EXPECT_EQ(Preferences(files).get("b"), "\"text\"");
  for (const char* damaged : {"{\"b\": \"te", "", "[1]"}) {
    std::ofstream(files.path("host", "preferences")) << damaged;
    EXPECT_EQ(Preferences(files).get("b"), "\"text\"") << damaged;
    EXPECT_TRUE(std::filesystem::remove(files.path("host", "preferences") + ".broken")) << damaged;
  }
  {
    const Preferences running(files);
    std::filesystem::remove_all(folder.path + "/host");
  }
  EXPECT_EQ(Preferences(files).get("b"), "\"text\"");
  std::filesystem::remove(files.path("host", "preferences"));
  EXPECT_EQ(Preferences(files).get("b"), "\"text\"") << "must be restored from the remaining file";
}

}  // namespace
}  // namespace club
