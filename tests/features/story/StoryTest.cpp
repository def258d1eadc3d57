// The player's progress, and the stage that the map shows.
#include <gtest/gtest.h>

#include "features/story/Story.h"
#include "game/account/PlayerInfoModel.h"
#include "support/Account.h"
#include "support/Player.h"
#include "trial/GameServer.h"
#include "trial/story/Story.h"

namespace club::story {
namespace {

struct StoryTest : testing::Test {
  GameServer server;
  Player c{server.options()};
  TrialClub club{20};

  StoryTest() { at("Q304"); }
  void at(const std::string& stage, int level = 20) {
    club.info.set("lvl", level);
    reach(club, stage);
    applyAccount(club.reply());
  }
};

TEST_F(StoryTest, StagesUnlockInOrder) {
  EXPECT_EQ(frontier().id, "Q304");
  EXPECT_TRUE(Stage{"Q304"}.isOpen());
  EXPECT_FALSE(Stage{"Q305"}.isOpen());
  EXPECT_FALSE(Stage{"Q401"}.isOpen());
  EXPECT_FALSE(Stage{"nothing"}.isOpen());
  updateProgress({{"Q306", {{"star", 2}}}});
  EXPECT_TRUE(Stage{"Q306"}.isOpen());  // cleared, even if earlier stages aren't
  updateProgress({{"Q405", {{"star", 2}}}});
  EXPECT_FALSE(Stage{"Q405"}.isOpen());  // its chapter is locked

  for (const auto& [stage, away] :
       {std::pair{"Q307", 3}, {"Q304", 0}, {"Q101", 0}, {"Q401", 7}, {"Q501", 19}})
    EXPECT_EQ(stagesToClearBefore({stage}), away) << stage;
}

TEST_F(StoryTest, AChapterUnlocksAtItsRequiredLevel) {
  at("Q201", 1);
  EXPECT_EQ(frontier().id, "Q108");
  EXPECT_EQ(stagesToClearBefore({"Q203"}), 3);
  selectStageUnlockedBy([] { PlayerInfoModel().setLevel(2); });
  EXPECT_EQ(frontier().id, "Q201");
  EXPECT_EQ(selected().id, "Q201");
  at("", 60);
  EXPECT_EQ(frontier().id, "Q2010");
  EXPECT_FALSE(Chapter{21}.isOpen());
}

TEST_F(StoryTest, MissingOrInvalidProgressIsReplacedWithDefaults) {
  for (const Value& quest : {Value(), Value(3), Value({{"list", 1}}), Value({{"list", {{"Q101", 5}}}})}) {
    applyAccount({{"info", club.info}, {"quest", quest}});
    EXPECT_EQ(frontier().id, "Q101");
    EXPECT_EQ(Stage{"Q101"}.attemptsLeft(), 5);
  }
  updateProgress({{"Q101", {{"read", 1}}}});  // the server only stores that the player has read the dialogue
  EXPECT_EQ(Stage{"Q101"}.attemptsLeft(), 5);
  updateProgress({{"Q101", {{"star", "2"}, {"remainCnt", -1}}}});
  EXPECT_EQ(frontier().id, "Q102");
  EXPECT_EQ(Stage{"Q101"}.attemptsLeft(), 5);
  updateProgress({{"Q101", {{"remainCnt", 3}}}});
  EXPECT_EQ(Stage{"Q101"}.stars(), 2);
  EXPECT_EQ(Stage{"Q101"}.attemptsLeft(), 3);
}

struct StoryPosition : StoryTest {
  std::string now() { return selectedChapter().id() + " " + selected().id; }
  std::string entered(const std::string& toVisit = "", bool atFrontier = false) {
    onMapOpened(toVisit, atFrontier);
    return now();
  }
};

TEST_F(StoryPosition, TheMapReopensAtTheLastViewedChapterUnlessThePlayerWentHome) {
  EXPECT_EQ(entered(), "Q3 Q304");
  EXPECT_TRUE(selectIfOpen(Chapter{2}));
  EXPECT_EQ(now(), "Q2 Q201");
  onMapClosed();
  EXPECT_EQ(entered(), "Q2 Q210");  // the next stage of the current chapter
  onMapClosed();
  EXPECT_EQ(entered(), "Q2 Q210");
  selectIfOpen(Chapter{1});
  onMapClosed();
  EXPECT_EQ(entered("", true), "Q3 Q304");
  selectIfOpen(Chapter{1});
  onMapLeftForHome();
  EXPECT_EQ(entered(), "Q3 Q304");
}

TEST_F(StoryPosition, IsRestoredAfterOpeningAStageFromAnotherScreen) {
  entered();
  selectIfOpen(Chapter{2});
  EXPECT_EQ(entered("Q105"), "Q1 Q105");
  EXPECT_TRUE(isMapOpenForStage());
  onMapClosed();
  EXPECT_EQ(entered(), "Q2 Q201");
  EXPECT_EQ(entered("Q305"), "Q3 Q304");
  c.frames(2);
  EXPECT_EQ(c.toast(), "quest_stageNotOpened");
  EXPECT_EQ(entered("Q405"), "Q3 Q304") << "both pages show an open stage";
}

TEST_F(StoryPosition, MovesOnIfThePlayerClearsItsStageThroughALink) {
  entered();
  onMapClosed();
  entered("Q304");
  updateProgress({{"Q304", {{"star", 1}}}});
  onMapClosed();
  EXPECT_EQ(entered(), "Q3 Q305");
}

TEST_F(StoryPosition, OpeningTheMapFromTheMenuIgnoresAnEarlierLinkToAStage) {
  onMapOpened("Q105", false, "1505");
  EXPECT_EQ(visit().equipment, "1505");
  EXPECT_EQ(entered(), "Q3 Q304");  // with the menu instead of the back button
  EXPECT_EQ(visit().equipment, "");
  EXPECT_FALSE(isMapOpenForStage());
}

TEST_F(StoryPosition, ClearingAStageSelectsTheNextOne) {
  entered();
  updateProgress({{"Q304", {{"star", 1}}}});
  EXPECT_EQ(now(), "Q3 Q305");
  selectIfOpen(Chapter{1});
  updateProgress({{"Q101", {{"star", 3}}}});
  EXPECT_EQ(now(), "Q1 Q101");
  select({"Q103"});
  EXPECT_TRUE(selectIfOpen(Chapter{1}));  // the map is already there
  EXPECT_EQ(now(), "Q1 Q103");
}

TEST_F(StoryPosition, ALockedChapterShowsHowToUnlockIt) {
  entered();
  EXPECT_FALSE(selectIfOpen(Chapter{4}));
  c.frames(2);
  EXPECT_EQ(c.toast(), "quest_chapterNoCleared(3)");
  at("Q201", 1);
  EXPECT_FALSE(selectIfOpen(Chapter{2}));
  c.frames(2);
  EXPECT_EQ(c.toast(), "level_unlock(1)");
}

}  // namespace
}  // namespace club::story
