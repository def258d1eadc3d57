// Story matches and their items
#include <set>
#include <string>

#include "core/Tables.h"
#include "trial/ModeTest.h"

namespace club {
namespace {

using StoryTest = ModeTest;

// Other sweeps in between don't matter, and neither does their size.
TEST_F(StoryTest, AStoryStageDropsEveryItemBeforeRepeatingOne) {
  const size_t promised = tables()["QuestTeam"]["Q101"]["itemDrop"]["Rand1"]["eqs"].size();
  std::set<std::string> won;
  for (size_t sweeps = 0; sweeps < promised; ++sweeps)
    for (const char* stage : {"Q101", "Q102"}) {
      const Value reward = ask(server, "quest/sweep", {{"qid", stage}}).val["reward"]["total"];
      if (stage == std::string("Q101")) won.insert(reward["eqs"][0]["eid"].text());
    }
  EXPECT_EQ(won.size(), promised);
}

TEST_F(StoryTest, StoryMatchesNeedAttemptsAndEnergy) {
  ask(server, "player");  // starts the day
  const Value stage = {{"qid", "Q101"}}, record = club.player["quest"]["list"]["Q101"];
  const auto isPlayed = [&](const char* path, const char* field, int value, const Value& of) {
    const Value before = of[field];
    of.set(field, value);
    const bool isRefused = !ask(server, path, stage).refusal.empty();
    of.set(field, before);
    return !isRefused;
  };
  EXPECT_FALSE(isPlayed("quest/accept", "remainCnt", 0, record));
  EXPECT_FALSE(isPlayed("quest/accept", "sp", 9, club.info));
  EXPECT_FALSE(isPlayed("quest/sweep", "star", 2, record));
  EXPECT_TRUE(isPlayed("quest/accept", "sp", 10, club.info));
}

}  // namespace
}  // namespace club
