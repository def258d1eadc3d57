#include "support/MatchStage.h"

namespace club::match {

using SubstitutionNotices = MatchStage;

TEST_F(SubstitutionNotices, ShowWhoGoesOffAndThenWhoComesOn) {
  kickOff();
  frame(100);
  c.seconds(1);
  const Value off = info->athlete({3}), on = info->athlete({12});
  scene().playback.notify(&MatchListener::onDeployed);
  scene().playback.notify(&MatchListener::onSubstitute, std::vector<AthleteId>{{12}},
                          std::vector<AthleteId>{{3}});
  c.seconds(0.5);
  EXPECT_TRUE(c.isVisible("deployedPanel"));
  EXPECT_EQ(c.text("substitutePanel/athlete"), off["number"].text() + "  " + off["name"].text());
  EXPECT_TRUE(c.isVisible("substitutePanel/arrowDown"));
  c.seconds(1.6);
  EXPECT_EQ(c.text("substitutePanel/athlete"), on["number"].text() + "  " + on["name"].text());
  EXPECT_TRUE(c.isVisible("substitutePanel/arrowUp"));
  c.seconds(2);
  EXPECT_FALSE(c.isVisible("substitutePanel"));
  EXPECT_FALSE(c.isVisible("deployedPanel"));
}

}  // namespace club::match
