#include "game/team/OwnCards.h"
#include "match/overlay/HighlightsPage.h"
#include "support/MatchStage.h"

namespace club::match {
namespace {

struct Replays : MatchListener {
  int shown = 0;
  void initPlaybackClip(const ReplaySummary&) override { ++shown; }
};

struct Highlights : MatchStage {
  Replays replays;

  // Three goals; the second one by the opponent
  Highlights() {
    kickOff();
    for (int second = 1; second < 40; ++second) frame(second);
    double time = 5;
    for (const int scorer : {3, 14, 3}) {
      scene().playbackManager.startRecording(time, 5, MatchState::NormalPlayOn);
      c.seconds(6);
      KeyFrame goal{.time = time += 6, .matchEvent = MatchState::TimedKickOff, .goalAthleteId = {scorer}};
      scene().playbackManager.stopRecording(goal, false, {});
    }
  }
};

}  // namespace

// For other scorers only the picture is known.
TEST_F(Highlights, ShowACardLevelOnlyForScorersOnThePlayersTeam) {
  OwnCards().add("Ann4", {"FC"}, 900, {{"lvl", 24}});
  for (const int scorer : {3, 14}) info->athlete({scorer}).set("cid", "Ann4");
  const auto page = make<HighlightsPage>(scene());
  scene().add(page);
  page->initView("2 - 1");
  c.frames(2);
  EXPECT_EQ(c.text("scrollView/0/selfContent/level"), "Lv.24") << c.tree();
  EXPECT_FALSE(c.isVisible("scrollView/1/opposedContent/level"));
}

TEST_F(Highlights, GoalsWithoutAReplayAreListedWithTheirScorerAndMinute) {
  const auto goal = [](int striker, double minute) { return Value{{"striker", striker}, {"time", minute}}; };
  // In the statistics, all goals in added time have the same minute, and the last event is a penalty of a shoot-out.
  info->setStatistics(
      {{"event", Value::list({goal(3, 5), goal(3, 45), goal(3, 88.9), goal(4, 120)})}, {"penaltyScore", 1}},
      {{"event", Value::list({goal(14, 45), goal(15, 60)})}});
  const auto page = make<HighlightsPage>(scene());
  scene().add(page);
  page->initView("3 - 2");
  const auto by = [&](int striker) { return info->athlete({striker})["name"].text(); };
  const std::string unrecorded = "60' " + by(15) + " (theirs), 88' " + by(3) + " (ours)";
  EXPECT_EQ(c.text("unrecorded"), "highlights_unrecorded(" + unrecorded + ')');
  EXPECT_EQ(listAllGoals(scene()),
            "5' " + by(3) + " (ours), 8' " + by(14) + " (theirs), 11' " + by(3) + " (ours), " + unrecorded)
      << "recorded goals have the minutes of the match clock";
}

TEST_F(Highlights, PlayOnlyTheSelectedGoals) {
  const auto page = make<HighlightsPage>(scene());
  scene().add(page);
  page->initView("2 - 1");
  c.frames(2);
  EXPECT_EQ(c.text("scrollView/0/cardName"),
            "highlights_goalInfo(" + info->athlete({3})["name"].text() + ")");
  EXPECT_TRUE(c.isVisible("scrollView/0/selfContent"));
  EXPECT_TRUE(c.isVisible("scrollView/1/opposedContent"));
  EXPECT_EQ(c.text("scrollView/1/opposedContent/goalInfo"), "match_goal_1");
  EXPECT_EQ(c.text("scrollView/2/selfContent/goalInfo"), "match_goal_2");
  EXPECT_EQ(c.text("scrollView/2/selfContent/moment"), "11'");

  c.tap("btnPlayback");
  EXPECT_FALSE(scene().playback.replays.isPlaying()) << "no highlight is selected";
  c.tap("scrollView/2/selfContent");
  c.tap("scrollView/0/selfContent/card");
  c.tap("scrollView/1/opposedContent");
  c.tap("scrollView/1/opposedContent");
  EXPECT_TRUE(c.isVisible("scrollView/2/selfContent/chooseSign"));
  EXPECT_TRUE(c.isVisible("scrollView/0/selfContent/chooseSign"));
  EXPECT_FALSE(c.isVisible("scrollView/1/opposedContent/chooseSign"));
  scene().listeners.add(replays);
  c.tap("btnPlayback");
  EXPECT_TRUE(scene().playback.replays.isPlaying());
  c.seconds(30);
  EXPECT_EQ(replays.shown, 2);
  EXPECT_FALSE(scene().playbackManager.isPlaybackMatchHighlights());
  EXPECT_TRUE(c.isVisible("scrollView/2/selfContent/chooseSign"));
}

}  // namespace club::match
