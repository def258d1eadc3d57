// Panels before a match, in its breaks, and during a shoot-out.
#include "match/coregame/SimulatedMatch.h"
#include "support/MatchStage.h"

namespace club::match {
namespace {

struct Breaks : MatchStage {};

}  // namespace

TEST_F(Breaks, BothTeamsArePresentedBeforeKickOff) {
  skipsPreMatch = false;
  kickOff();
  frame(100);
  c.seconds(1);
  EXPECT_TRUE(c.isVisible("preMatch/teamMatchPanel"));
  EXPECT_FALSE(c.isVisible("homeTeamInfoPanel"));
  c.seconds(2);
  EXPECT_TRUE(c.isVisible("homeTeamInfoPanel"));
  for (const auto& [court, team] : {std::pair{"homeCourtTrans", info->getPlayerTeamData()},
                                    {"awayCourtTrans", info->getOpponentTeamData()}}) {
    EXPECT_EQ(c.find(court)->children().size(), 12u) << "eleven shirts and the club's name";
    EXPECT_EQ(c.text(std::string(court) + "/10/nameText"), team["athletes"][10]["name"].text());
  }
  EXPECT_EQ(scene().playback.live.time, 0);
  c.seconds(3);
  EXPECT_FALSE(c.isVisible("preMatch"));
  EXPECT_GT(scene().playback.live.time, 0);
}

TEST_F(Breaks, ThePreMatchPresentationCanBeSkipped) {
  skipsPreMatch = false;
  kickOff();
  frame(100);
  c.seconds(1);
  c.tap("preMatch/skipButton");
  EXPECT_FALSE(c.isVisible("preMatch"));
  c.seconds(1);
  EXPECT_GT(scene().playback.live.time, 0.5);
}

TEST_F(Breaks, TheSettingToSkipPreMatchPresentationsIsSaved) {
  skipsPreMatch = false;
  kickOff();
  EXPECT_FALSE(c.isVisible("skipBeginningOn"));
  c.tap("skipBeginningOff");
  EXPECT_TRUE(c.isVisible("skipBeginningOn"));
  EXPECT_TRUE(c.isVisible("skipBeginning/tipsObject"));
  EXPECT_EQ(stored::SkipsMatchOpening.get(), true);
  c.tap("skipBeginningOn");
  EXPECT_EQ(stored::SkipsMatchOpening.get(), false);
}

TEST_F(Breaks, HalfTimeShowsTheStatisticsOfBothTeams) {
  kickOff();
  KeyFrame& half = keyFrame(90, MatchState::NontimedKickOff);
  half.stage = playback::MatchStage::SecondHalf;
  half.playerStats = {
      {"score", 2}, {"shootTimes", 12}, {"shootOnGoalTimes", 5}, {"foulTimes", 3}, {"passing", 81}};
  half.opponentStats = {{"score", 1}, {"foulTimes", 4}, {"offsideTimes", 2}};
  keyFrame(91, MatchState::NormalPlayOn);
  frame(200);
  c.seconds(90.5);
  ASSERT_TRUE(c.isVisible("halfData")) << c.tree();
  EXPECT_EQ(c.text("halfData/scoreText"), "2 - 1");
  EXPECT_EQ(c.text("shootDataView/left"), "12[5]");
  EXPECT_EQ(c.text("foulDataView/left"), "3[0]");
  EXPECT_EQ(c.text("foulDataView/right"), "4[2]");
  EXPECT_EQ(c.text("passDataView/left"), "81%");
  EXPECT_EQ(c.text("tipText"), "match_halfTimeCountdown(5)");
  const double before = scene().playback.live.time;
  c.seconds(4);
  EXPECT_EQ(scene().playback.live.time, before);
  c.seconds(4);
  EXPECT_FALSE(c.isVisible("halfData"));
  EXPECT_GT(scene().playback.live.time, before);

  scene().playback.notify(&MatchListener::onHalfTime);
  EXPECT_EQ(c.text("tipText"), "") << "the next break must not start with \"0 s\"";
}

TEST_F(Breaks, TheMatchContinuesAtTheChosenSpeedAfterHalfTime) {
  kickOff();
  keyFrame(10, MatchState::NontimedKickOff).stage = playback::MatchStage::SecondHalf;
  keyFrame(11, MatchState::NormalPlayOn);
  frame(200);
  scene().playback.startFastForward(1.5);
  c.seconds(7);
  ASSERT_TRUE(c.isVisible("halfData"));
  EXPECT_EQ(scene().playback.fastForwardFactor(), 1);
  c.tap("halfData/continueBtn");
  c.seconds(1);
  EXPECT_EQ(scene().playback.fastForwardFactor(), 1.5);
}

TEST_F(Breaks, ALineUpChangedAtHalfTimeCountsFromTheKickOff) {
  runner = std::make_shared<SimulatedMatch>(info);
  info->setIsAuto(true);
  scene();
  for (int second = 0; second < 300 && !c.isVisible("halfData"); ++second) c.seconds(1);
  ASSERT_TRUE(c.isVisible("halfData")) << c.tree();
  const Value team = info->getPlayerTeamData(), athletes = team["athletes"].clone(),
              role = athletes[3]["role"];
  athletes[3].set("role", athletes[9]["role"]);
  athletes[9].set("role", role);
  runner->changeLineUp({{"formation", team["formation"]}, {"athletes", athletes}});
  c.tap("halfData/continueBtn");
  c.seconds(3);
  const KeyFrame& kickOff = scene().playback.live.keyFrame;
  EXPECT_EQ(kickOff.matchEvent, MatchState::NormalPlayOn);
  EXPECT_TRUE(kickOff.newLineUp.has_value());
}

TEST_F(Breaks, AShootOutListsThePenaltyTakersAndTheLatestFiveRounds) {
  kickOff();
  keyFrame(10, MatchState::PenaltyShootOutKick).playerPenaltyShootOutIds = {{12}};  // will be substituted
  KeyFrame& first = keyFrame(11, MatchState::NormalPlayOn);
  for (int i = 0; i < teamSize; ++i) {
    first.playerPenaltyShootOutIds.push_back({teamSize - i});
    first.opponentPenaltyShootOutIds.push_back({teamSize + 1 + i});
  }
  KeyFrame& second = keyFrame(20, MatchState::PenaltyShootOutKick);
  second.penaltyShootOutRound = 1;
  second.playerShootOutScore = 1;
  second.penaltyShootOutScore[0] = PenaltyShootOutKickState::Goal;
  keyFrame(21, MatchState::NormalPlayOn);
  KeyFrame& late = keyFrame(30, MatchState::PenaltyShootOutKick);
  late.penaltyShootOutRound = 7;
  late.penaltyShootOutScore[8] = PenaltyShootOutKickState::Miss;
  frame(100);

  c.seconds(10.5);
  ASSERT_TRUE(c.isVisible("penaltyShootOutList")) << c.tree();
  EXPECT_EQ(c.text("player1"), info->athlete({11})["name"].text());
  EXPECT_EQ(c.text("opponent11"), info->athlete({22})["name"].text());
  EXPECT_FALSE(c.isVisible("penaltyShootOutBar"));
  c.tap("penaltyShootOutList/continueBtn");
  EXPECT_FALSE(c.isVisible("penaltyShootOutList"));

  const auto result = [&](const char* kick) { return dynamic_cast<Image&>(*c.find(kick)).sprite; };
  c.seconds(10);
  EXPECT_EQ(c.text("penaltyShootOutBar/scoreText"), "1 - 0");
  EXPECT_NE(result("ourKicks/kick1/result").find("Btn_Goal"), std::string::npos);
  EXPECT_NE(result("theirKicks/kick1/result").find("Btn_Idle"), std::string::npos);
  EXPECT_EQ(c.text("ourKicks/kick5/round"), "5");
  c.seconds(10);
  EXPECT_NE(result("theirKicks/kick4/result").find("Btn_Miss"), std::string::npos);
  EXPECT_EQ(c.text("theirKicks/kick1/round"), "3");
  EXPECT_EQ(c.text("theirKicks/kick5/round"), "7");
}

}  // namespace club::match
