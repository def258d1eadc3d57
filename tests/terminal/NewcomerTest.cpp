#include <gtest/gtest.h>

#include "bots/Newcomer.h"
#include "libs/Debug.h"
#include "libs/Text.h"
#include "support/LoopbackServer.h"
#include "terminal/TrialClient.h"
#include "trial/FixedStartDate.h"
#include "trial/TemporaryFolder.h"

namespace club::terminal {

using namespace bots;

namespace {

void play(int level, void (*way)(Pilot&), const std::vector<std::string>& editions = {}) {
  const TemporaryFolder folder;
  ErrorCollector watch;
  TrialClient client(level, {.folder = folder.path, .contentFolder = PROJECT_DIR, .flags = editions},
                     {.date = fixedStartDate});
  std::string told;
  Pilot pilot(client.host, [&](const std::string& text) { told = text; });
  EXPECT_NO_THROW(way(pilot)) << told;
  EXPECT_EQ(join(watch.errors, "\n"), "") << told;
}

TEST(Newcomer, CanCompleteTheTutorial) { play(0, playAsNewcomer); }
TEST(Newcomer, CanCompleteTheTutorialsOfIndividualGameModes) { play(12, playGameModeTutorials); }
TEST(Newcomer, CanCompleteTheTutorialInAnotherEdition) {
  play(0, playAsNewcomer, {"lang_orv", "sdk_orv_android", "biReport"});
}

// The bot's clock runs as fast as possible, but the network needs real time.
TEST(Newcomer, CanReachTheLoginOfASlowServer) {
  const TemporaryFolder folder;
  GameServer game;
  game.on("device", {.val = {{"servers", Value::list({{{"id", 1}}})}}, .delay = 0.5});
  const LoopbackServer elsewhere(game);
  TrialClient client(0, {.folder = folder.path, .contentFolder = PROJECT_DIR},
                     {.otherServer = elsewhere.address()});
  Pilot pilot(client.host, [](const std::string&) {});
  EXPECT_NO_THROW(pilot.tap("loginBtn"));
}

}  // namespace
}  // namespace club::terminal
