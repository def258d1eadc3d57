// The pages after a match.
#include "support/MatchStage.h"
#include "tessel/Audio.h"
#include "tessel/BackKey.h"

namespace club::match {
namespace {

struct AfterMatch : MatchStage {
  const Value oneGoal = {{"score", 1}, {"event", Value::list({{{"striker", 3}, {"time", 5}}})}};

  // The server's statistics and settlement are shown, whatever the client has counted.
  void end(const Value& type, const Value& own, const Value& other, const Value& settlement = {}) {
    server.on("match/match", {.val = {{"matchType", type},
                                      {"statistics", {{"player", own}, {"opponent", other}}},
                                      {"settlement", settlement}}});
    info->getBaseInfo().set("matchType", type);
    kickOff();
    frame(500);
    c.seconds(1);
    scene().finishMatch(MatchEndReason::Whistle);
    c.seconds(1);
  }
  std::string shownResult() {
    std::string all;
    for (const char* result : {"win", "draw", "lose"})
      if (c.isVisible(std::string("matchResultView/") + result)) all += result;
    return all;
  }
  std::string title() { return dynamic_cast<Image&>(*c.find("matchResultView/win/title1")).sprite; }
  static std::string sound() {
    const std::string clip = audio().getPlayer("ui")->clip;
    return clip.substr(clip.rfind('/') + 1);
  }
};

}  // namespace

TEST_F(AfterMatch, ADrawIsNotShownAsADefeat) {
  end(MatchType::LADDER, {{"score", 1}}, {{"score", 1}});
  EXPECT_EQ(shownResult(), "draw") << c.tree();
  EXPECT_EQ(sound(), "matchDraw.wav");
  EXPECT_TRUE(c.isVisible("Only a win counts here."));
  c.seconds(2);
  EXPECT_TRUE(c.isVisible("matchDataView/winObjs"));
  EXPECT_FALSE(c.isVisible("matchDataView/failObjs"));
}

TEST_F(AfterMatch, PenaltiesDecideADrawnMatchAndAppearInTheScore) {
  end(MatchType::PEAK, {{"score", 0}, {"penaltyScore", 3}}, {{"score", 0}, {"penaltyScore", 4}});
  EXPECT_EQ(shownResult(), "lose");
  c.seconds(2);
  EXPECT_EQ(c.text("matchDataView/scoreText"), "0/3 - 0/4");
  EXPECT_TRUE(c.isVisible("matchDataView/failObjs"));
  EXPECT_FALSE(c.isVisible("btnHighlights")) << "there were no goals";
}

TEST_F(AfterMatch, ADefeatThatClearsTheStageIsShownAsASuccess) {
  info->context.stage = "Q206";
  end(MatchType::QUEST, {{"score", 0}}, {{"score", 3}}, {{"isPass", 1}});  // servers send 1 or `true`
  EXPECT_EQ(shownResult(), "win");
  EXPECT_NE(title().find("Success_Title_1"), std::string::npos);
}

TEST_F(AfterMatch, AWinThatMissesTheStagesObjectiveCountsAsADefeat) {
  info->context.stage = "Q206";
  end(MatchType::QUEST, {{"score", 3}}, {{"score", 0}}, {{"isPass", false}});
  EXPECT_EQ(shownResult(), "lose");
}

TEST_F(AfterMatch, LeagueResultsHaveTheirOwnSound) {
  end(MatchType::LEAGUE, {{"score", 1}}, {{"score", 0}}, {{"winGoals", 1}});
  EXPECT_EQ(shownResult(), "win");
  EXPECT_NE(title().find("Win_Title_1"), std::string::npos);
  EXPECT_EQ(sound(), "LeagueMatchResult.wav");
}

TEST_F(AfterMatch, ALeagueDrawCounts) {
  end(MatchType::LEAGUE, {{"score", 1}}, {{"score", 1}});
  EXPECT_EQ(shownResult(), "draw");
  EXPECT_FALSE(c.isVisible("Only a win counts here."));
}

TEST_F(AfterMatch, AMatchThatThePlayerGaveUpListsNoGoals) {
  info->setIsGivenUp(true);
  end(MatchType::QUEST, oneGoal, {{"score", 0}});
  c.seconds(2);
  ASSERT_TRUE(c.isVisible("matchDataView"));
  EXPECT_EQ(c.text("matchDataView/goals"), "") << "its statistics are unknown, too";
}

TEST_F(AfterMatch, TheBackKeyLeadsFromTheHighlightsToTheResult) {
  std::shared_ptr<const BackAction> backKey;
  natevt().reg("SetOnBackType", [&](const Args& asked) -> Value {
    backKey = asked[1].as<BackAction>();
    return {};
  });
  end(MatchType::LADDER, oneGoal, {{"score", 1}});
  c.seconds(2);
  c.tap("btnHighlights");
  ASSERT_TRUE(c.isVisible("matchHighlightsView"));
  Node& pages = *c.find("matchHighlightsView")->parent();
  pages.hide();  // as while the selected goals are being played
  backKey->act();
  pages.show();
  ASSERT_TRUE(c.isVisible("matchHighlightsView"));
  backKey->act();
  EXPECT_TRUE(c.isVisible("matchDataView"));
  EXPECT_FALSE(c.isVisible("matchHighlightsView"));
}

TEST_F(AfterMatch, HighlightsCannotBeOpenedOnceThePlayerHasTappedContinue) {
  end(MatchType::LADDER, oneGoal, {{"score", 1}});
  c.seconds(2);
  c.tap("btnContinue");
  c.tap("btnHighlights");
  EXPECT_FALSE(c.isVisible("matchHighlightsView"));
  c.seconds(4);
  EXPECT_EQ(stage().root().find("settlementSystem"), nullptr) << c.tree();
}

}  // namespace club::match
