#include <gmock/gmock.h>
#include <unistd.h>

#include <filesystem>
#include <fstream>

#include "bots/Pilot.h"
#include "game/Screens.h"
#include "libs/Debug.h"
#include "terminal/GameFolder.h"
#include "terminal/TrialClient.h"
#include "trial/SavedClub.h"
#include "trial/TemporaryFolder.h"

namespace club::terminal {

using namespace bots;

namespace {

std::string problemOf(const std::string& path) {
  try {
    const GameFolder folder(path);
    return "";
  } catch (const std::exception& problem) {
    return problem.what();
  }
}

TEST(GameFolder, CanBeUsedByOnlyOneGameAtATime) {
  const TemporaryFolder own;
  const std::string path = own.path + "/a/b";
  {
    const GameFolder folder(path);
    EXPECT_THAT(problemOf(path), testing::StartsWith("Another game is being played in " + path + "."));
    EXPECT_THAT(problemOf(path), testing::HasSubstr("kill -9 " + std::to_string(::getpid()) + "\" ends it"));
  }
  EXPECT_EQ(problemOf(path), "");
  std::ofstream(own.path + "/file") << "no folder";
  EXPECT_THAT(problemOf(own.path + "/file"), testing::StartsWith("Can't play in " + own.path + "/file: "));
}

TEST(GameFolder, ArchivedGamesRemainPlayable) {
  const TemporaryFolder own;
  const GameFolder folder(own.path);
  EXPECT_EQ(folder.moveGameToArchive(), "");
  std::vector<std::string> old;
  for (const char* name : {"first", "second"}) {
    EXPECT_FALSE(std::filesystem::exists(folder.game));
    const Host host({.folder = folder.game});
    std::ofstream(folder.game + '/' + name) << "a club";
    old.push_back(folder.moveGameToArchive());
  }
  EXPECT_TRUE(std::filesystem::exists(GameFolder(old[0]).game + "/first")) << "must remain playable";
  EXPECT_TRUE(std::filesystem::exists(GameFolder(old[1]).game + "/second"));
}

TEST(GameFolder, LeavesOtherFilesUntouched) {
  const TemporaryFolder own;
  std::filesystem::create_directories(own.path + "/src/game");
  std::ofstream(own.path + "/src/game/Sources.cpp") << "not ours";
  EXPECT_THAT(problemOf(own.path + "/src"),
              testing::StartsWith(own.path + "/src/game isn't empty and holds no saved game"));
  EXPECT_FALSE(std::filesystem::exists(own.path + "/src/client.lock"));
}

TEST(GameFolder, AcceptsAClubFromAnotherComputer) {
  const TemporaryFolder own;
  std::filesystem::create_directories(own.path + "/game/trial");
  std::ofstream(own.path + "/game/trial/club.json") << "the club alone, from another computer";
  EXPECT_EQ(problemOf(own.path), "");
  for (const char* lock : {"/client.lock", "/game/client.lock"}) std::filesystem::remove(own.path + lock);
  EXPECT_EQ(problemOf(own.path), "") << "deleted locks must not lock the player out";
}

// Plays several visits in the same folder.
struct SavedGame : testing::Test {
  const TemporaryFolder own;
  ErrorCollector watch;

  ~SavedGame() override { EXPECT_THAT(watch.errors, testing::IsEmpty()); }
  // Returns the club's money at the end.
  double visit(int level, const std::function<void(Pilot&)>& play) {
    TrialClient client(level, {.folder = own.path, .contentFolder = PROJECT_DIR}, {.savesClub = true});
    Pilot pilot(client.host, [](const std::string&) {});
    pilot.waitForScreen(Login.path);
    play(pilot);
    return client.clubInfo["m"].num();
  }
};

TEST_F(SavedGame, TheClubIsTheSameAfterARestart) {
  const double money = visit(20, [](Pilot& pilot) {
    pilot.tap("touchArea");
    pilot.waitForScreen(Home.path);
    pilot.tap("btnSign");
    pilot.wait(1);
  });
  EXPECT_GT(money, 5'000'000);
  EXPECT_EQ(visit(20,
                  [](Pilot& pilot) {
                    pilot.tap("touchArea");
                    pilot.waitForScreen(Home.path);
                  }),
            money);
}

TEST_F(SavedGame, AFailedSaveIsReportedUntilOneSucceeds) {
  const std::string inTheWay = own.path + "/trial/club.json.new";
  std::filesystem::create_directories(inTheWay);
  TrialClient client(20, {.folder = own.path, .contentFolder = PROJECT_DIR}, {.savesClub = true});
  Pilot(client.host, [](const std::string&) {}).waitForScreen(Login.path);
  EXPECT_EQ(client.saveError, "Your club can't be saved: File exists.");
  EXPECT_THAT(std::exchange(watch.errors, {}), testing::Contains(testing::HasSubstr("can't write")));
  std::filesystem::remove(inTheWay);
  client.save();
  EXPECT_EQ(client.saveError, "");
}

// The folder is moved while the game runs, and another game starts in its place.
TEST_F(SavedGame, NeverOverwritesAnotherGameStartedInTheSameFolder) {
  const std::string there = own.path + "/there", aside = own.path + "/aside", club = "/trial/club.json";
  const auto read = [](const std::string& path) {
    return std::string(std::istreambuf_iterator<char>(std::ifstream(path).rdbuf()), {});
  };
  TrialClient client(20, {.folder = there, .contentFolder = PROJECT_DIR}, {.savesClub = true});
  client.save();
  std::filesystem::rename(there, aside);
  client.save();
  EXPECT_EQ(client.saveError, "Your club can't be saved: " + there + " isn't there any more.");
  EXPECT_FALSE(std::filesystem::exists(there));

  std::filesystem::create_symlink(there, there);
  client.save();
  EXPECT_EQ(client.saveError, "Your club can't be saved: Too many levels of symbolic links.");
  std::filesystem::remove(there);

  TrialClient(1, {.folder = there, .contentFolder = PROJECT_DIR}, {.savesClub = true}).save();
  const std::string other = read(there + club);
  client.save();
  EXPECT_EQ(client.saveError, "Your club can't be saved: another game was started in " + there + '.');
  EXPECT_EQ(read(there + club), other);
  EXPECT_NE(other, "");

  std::filesystem::remove_all(there);
  std::filesystem::rename(aside, there);
  client.save();
  EXPECT_EQ(client.saveError, "") << "the folder is back";
  EXPECT_THAT(std::exchange(watch.errors, {}), testing::Each(testing::HasSubstr("can't write")));
}

TEST_F(SavedGame, TheClubIsSavedEvenIfItsFolderIsDeletedDuringPlay) {
  const std::string there = own.path + "/there";
  const HostOptions options{.folder = there, .contentFolder = PROJECT_DIR};
  TrialClient client(20, options, {.savesClub = true});
  std::filesystem::remove_all(there);
  client.save();
  EXPECT_EQ(client.saveError, "");
  EXPECT_TRUE(hasSavedClub(Files(there)));
  EXPECT_THROW(FolderLock{there}, std::runtime_error) << "the folder must still be locked by this game";
}

TEST_F(SavedGame, ClubCreationResumesAfterARestart) {
  visit(0, [](Pilot& pilot) {
    pilot.tap("loginBtn");
    pilot.tap("touchArea");
    pilot.playMatch();
    pilot.waitForScreen(CrestCreation.path);
  });
  visit(0, [](Pilot& pilot) {
    pilot.tap("touchArea");
    pilot.waitForScreen(CrestCreation.path);
  });
}

}  // namespace
}  // namespace club::terminal
