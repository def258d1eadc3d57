#include <gtest/gtest.h>

#include "support/MatchStage.h"
#include "terminal/MatchView.h"
#include "terminal/Styles.h"

namespace club::terminal {
namespace {

struct MatchView : match::MatchStage {};

TEST_F(MatchView, RemovesControlCharactersFromClubNames) {
  info->getOpponentTeamData().set("teamName", "\033[2JRed\a <b>Star</b>\n");
  EXPECT_EQ(withoutStyles(scoreLine(scene())), " Own  0-0  [2JRed <b>Star</b>   00:00");
}

TEST_F(MatchView, SaysThatTheFirstClubPlaysAway) {
  info->getBaseInfo().set("home", match::Ground::Away);
  EXPECT_EQ(withoutStyles(scoreLine(scene())), " Own (away)  0-0  Opponent   00:00");
  info->isDemoMatch = true;
  EXPECT_EQ(withoutStyles(scoreLine(scene())), " Own  0-0  Opponent   00:00");
}

}  // namespace
}  // namespace club::terminal
