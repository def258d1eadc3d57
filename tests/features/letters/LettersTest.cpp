#include "core/Tables.h"
#include "features/letters/Letters.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "game/redDot/ReqEventModel.h"
#include "game/requests/Shared.h"
#include "rules/AccountConstants.h"
#include "support/ClubTest.h"
#include "trial/story/Story.h"

namespace club {
namespace {

using letters::Letter;

struct LettersTest : ClubTest {
  LettersTest() : ClubTest({.level = 1}) {}
  void reached(const char* stage) {
    reach(club, stage);
    logInAgain();
  }
  bool owns(const char* cid) { return PlayerCardsMapModel().ownsCard(cid); }
};

TEST_F(LettersTest, AnsweringALetterGrantsItsFootballerOnlyOnce) {
  reached("Q107");  // one of two stages is left
  open(Letters);
  EXPECT_EQ(lastRequest("letter/read")["ID"], "1") << "the new letter has opened by itself" << c.tree();
  EXPECT_EQ(c.text("letterContent"), tables()["Letter"]["1"]["text"].text());
  EXPECT_EQ(c.text("PlayerLetterDetail/progress"), "1/2") << c.tree();
  tap("replyBtn");
  EXPECT_EQ(c.toast(), "Meet all conditions first.");
  EXPECT_EQ(requestCount("letter/receive"), 0);
  dialogs().closeScreenDialogs();
  waitUntilIdle();

  reached("Q201");
  open(Letters);
  EXPECT_EQ(ReqEventModel::getInfo("letter"), 2) << "this one can be answered, and another is unread";
  EXPECT_FALSE(owns("Vindimeiro3"));
  tap("replyBtn");
  EXPECT_TRUE(owns("Vindimeiro3"));
  c.back();
  waitUntilIdle();
  EXPECT_EQ(c.text("replyText"), "Answered");
  tap("replyBtn");
  EXPECT_EQ(c.toast(), "You have already answered this letter.");
  EXPECT_EQ(requestCount("letter/receive"), 1);
  c.back();
  waitUntilIdle();
  tap("haveReply");
  EXPECT_EQ(c.text("letters/0/title"), "Grapes and Headers");
  EXPECT_TRUE(c.isVisible("letters/0/doneIcon"));

  logInAgain();
  EXPECT_TRUE(owns("Vindimeiro3"));
  EXPECT_EQ(letters::find("1").state(), LetterState::Answered);
}

TEST(LetterRequests, AreNotWrittenIntoTheLog) {
  EXPECT_TRUE(req::playerLetterInfo().hasPrivateText);
  EXPECT_TRUE(letters::playerLetterRead("1").hasPrivateText);
}

TEST_F(LettersTest, ANewLetterOpensAutomaticallyOnlyOnce) {
  reached("Q201");
  open(Letters);
  EXPECT_TRUE(c.isVisible("replyBtn")) << c.tree();
  c.back();
  waitUntilIdle();
  EXPECT_FALSE(c.isVisible("letters/0/unreadIcon")) << "he has read it";
  open(Album);
  c.back();
  waitUntilIdle();
  EXPECT_TRUE(c.isVisible("letters/0")) << c.tree();
  EXPECT_FALSE(c.has("replyBtn")) << c.tree();
}

TEST_F(LettersTest, TappingAStageInALetterClosesTheLetterAndOpensTheStoryMap) {
  reached("Q106");
  for (const bool onMap : {true, false}) {
    if (onMap)
      open(StoryMap);
    else
      open(Home);
    open(Letters);
    if (!onMap) tap("letters/0");  // the letter is already read
    tap("stages/0");
    EXPECT_EQ(scenes().curSceneInfo()->path, StoryMap.path) << onMap;
    EXPECT_TRUE(scenes().curSceneInfo()->dialogs.empty()) << onMap;
  }
}

TEST_F(LettersTest, UnknownLettersAndConditionsAreIgnored) {
  const auto letter = [](const char* id, const Value& state, int read) -> Value {
    return {{"ID", id}, {"state", state}, {"read", read}, {"cond", {{"quest", {{"Q106", 1}, {"Q999", 1}}}}}};
  };
  server.on("letter/info", {.val = {{"list", Value::list({letter("3", 1, 0), letter("1", -1, 1),
                                                          letter("nobody's", 0, 0), letter("2", "0", 1)})}}});
  open(Letters);
  EXPECT_EQ(c.text("letterContent"), tables()["Letter"]["2"]["text"].text())
      << "the first that can be answered";
  EXPECT_EQ(letters::progressOf(letters::find("1")).metConditionCount, 1);
  c.back();
  waitUntilIdle();
  EXPECT_EQ(c.find("letters")->children().size(), 2U);
}

TEST_F(LettersTest, AnsweringAnEventLetterGrantsItsFootballerOnlyOnce) {
  const auto letter = [](int subID, int status) -> Value {
    return {{"subID", subID},
            {"status", status},
            {"value", 1},
            {"contents", {{"card", makeItemList("Vindimeiro3")}}},
            {"conditionDesc", {{"Ardoisier4", "Train him"}, {"Vindimeiro3", "Wait for him"}}},
            {"param", {{"Ardoisier4", 1}, {"Vindimeiro3", status}}}};
  };
  const Value activity = {{"type", "Letters"}, {"list", Value::list({letter(7, -1), letter(8, 0)})}};
  open(ActivityLetter, activity, 7);
  EXPECT_EQ(c.text("ActivityPlayerLetterDetail/progress"), "1/2") << c.tree();
  EXPECT_TRUE(c.isVisible("players/0/doneIcon"));
  EXPECT_TRUE(c.isVisible("players/1/emptyIcon"));
  const std::string path = req::activityTimeLimitChallengeReceiveReward.path;
  tap("replyBtn");
  EXPECT_EQ(c.toast(), "Meet all conditions first.");
  EXPECT_EQ(requestCount(path), 0);
  dialogs().closeScreenDialogs();
  waitUntilIdle();

  server.on(path, {.val = {{"contents", club.give({{"card", makeItemList("Vindimeiro3")}})}}});
  open(ActivityLetter, activity, 8);
  tap("replyBtn");
  EXPECT_EQ(lastRequest(path)["type"], "Letters");
  EXPECT_EQ(lastRequest(path)["id"], 8);
  EXPECT_TRUE(owns("Vindimeiro3"));
  c.back();
  waitUntilIdle();
  EXPECT_EQ(c.text("replyText"), "Answered");
  tap("replyBtn");
  EXPECT_EQ(requestCount(path), 1);
  EXPECT_EQ(activity["list"][0]["status"], -1) << "the other one still waits";
}

TEST_F(LettersTest, TheMostRecentlyAnsweredLetterIsListedLast) {
  const auto letter = [](const char* id, int state) -> Value {
    return {{"ID", id}, {"state", state}, {"read", 1}};
  };
  server.on("letter/info", {.val = {{"list", Value::list({letter("2", 0), letter("1", 1)})}}});
  server.on("letter/receive", {.val = {{"gift", {{"m", 1}}}}});
  open(Letters);
  tap("replyBtn");
  c.back();
  waitUntilIdle();
  c.back();
  waitUntilIdle();
  tap("haveReply");
  EXPECT_EQ(c.text("letters/1/title"), tables()["Letter"]["2"]["title"].text()) << c.tree();
}

}  // namespace
}  // namespace club
