// The server has no record of stages that the player hasn't played yet.
#include "features/story/Story.h"
#include "game/Screens.h"
#include "support/ClubTest.h"

namespace club::story {
namespace {

struct FirstStageTest : ClubTest {};

TEST_F(FirstStageTest, TheFirstStageCanBePlayedRightAfterItsDialogue) {
  server.on("quest/info", {.val = {{"list", Value::record()}}});
  server.on("quest/readStory", {.val = {{"read", 1}}});
  applyAccount({{"info", club.info}, {"quest", {{"list", Value::record()}}}});
  open(StoryMap);
  EXPECT_EQ(requestCount("quest/readStory"), 1);
  while (c.has("btnContinue")) tap("btnContinue");
  EXPECT_GT(Stage{"Q101"}.attemptsLeft(), 0);
  tap("startBtn");
  EXPECT_EQ(requestCount("quest/accept"), 1);
  EXPECT_EQ(requestCount("quest/resetCost"), 0) << "the player hasn't used any attempts";
}

}  // namespace
}  // namespace club::story
