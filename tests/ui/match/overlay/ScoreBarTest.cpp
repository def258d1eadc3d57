/*
 * Lets a staged match run and reads the score bar at points along it. One second stands for thirty
 * in the match, so 45 seconds show as 22:30 and a stoppageTime of 6 as three added minutes.
 */
#include "support/MatchStage.h"

namespace club::match {
namespace {

struct ScoreBar : MatchStage {};

}  // namespace

TEST_F(ScoreBar, TellsMinuteAndScoreAndTheTimeThatIsAdded) {
  scene();
  EXPECT_FALSE(c.shown("teamScore"));
  kickOff().stoppageTime = 6;
  keyFrame(60, MatchEventType::TimedKickOff).playerScore = 1;
  keyFrame(61, MatchEventType::NormalPlayOn).stoppageTime = 6;
  frame(200);

  c.seconds(45);
  EXPECT_EQ(c.text("teamScore/time"), "22 : 30") << c.tree();
  EXPECT_EQ(c.text("teamScore/score"), "0 - 0");
  EXPECT_FALSE(c.shown("addTimeBar"));
  // Goes just past the key frame at 60, which brings the goal: 45 + 15.5 = 60.5.
  c.seconds(15.5);
  EXPECT_EQ(c.text("teamScore/score"), "1 - 0");
  c.seconds(35);
  EXPECT_EQ(c.text("teamScore/time"), "45 : 00");
  EXPECT_EQ(c.text("addTimeText"), "+03 : 00");
  EXPECT_TRUE(c.shown("addTimeBar"));
}

}  // namespace club::match
