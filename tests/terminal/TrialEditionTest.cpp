// The trial club plays in an edition of its own, which unlocks many modes earlier than the shipped tables.
#include <gtest/gtest.h>

#include <map>

#include "core/Tables.h"
#include "libs/Json.h"
#include "terminal/TrialClient.h"
#include "trial/TemporaryFolder.h"

namespace club::terminal {
namespace {

std::string unlockTable(const std::string& server) {
  const TemporaryFolder folder;
  const TrialClient client(20, {.folder = folder.path, .contentFolder = PROJECT_DIR},
                           {.otherServer = server});
  return toJson(tables()["LevelLimit"]);
}

TEST(TrialEdition, UnlocksManyModesEarlierAndLeavesTheOthersUnchanged) {
  const Value shipped = StaticTables(PROJECT_DIR "/data")["LevelLimit"];
  EXPECT_EQ(unlockTable("http://127.0.0.1:1/"), toJson(shipped)) << "another server has its own edition";
  const std::map<const char*, int> levels = {{"league", 4}, {"ladder", 8},           {"guild", 15},
                                             {"medal", 30}, {"WorldTournament", 35}, {"specialMatch", 40},
                                             {"peak", 45},  {"LeaderBoard", 50}};
  for (const auto& [feature, level] : levels) shipped[feature].set("playerLevel", level);
  EXPECT_EQ(unlockTable(""), toJson(shipped));
}

}  // namespace
}  // namespace club::terminal
