// A whole season of the arena as the player experiences it, from the sign-up to the medal store.
#include "features/arena/Arena.h"
#include "game/Screens.h"
#include "game/account/Stock.h"
#include "game/pay/Currency.h"
#include "support/ClubTest.h"
#include "support/PlayThrough.h"
#include "trial/Matches.h"
#include "trial/arena/Arena.h"

namespace club {
namespace {

struct ArenaSeason : ClubTest {
  ArenaSeason() {
    open(Home);
    open(Arena);
  }
  void wait(double minutes) {
    c.host().runFrame(60 * minutes);
    waitUntilIdle();
  }
  double score() const { return arenaStateOf(club)["zones"]["silver"]["score"].num(); }
};

TEST_F(ArenaSeason, ThePlayerCanSignUpPlayAndSpendTheMedalsHeWins) {
  const double before = score();
  tap("silver/btnState");
  tap("button2");
  EXPECT_EQ(c.text("silver/stateText"), "Withdraw") << c.tree();
  EXPECT_EQ(c.text("silver/allotTime").substr(0, 6), "00:01:");
  wait(1);
  EXPECT_EQ(c.text("silver/stateText"), "View Season") << c.tree();
  tap("silver/btnState");
  EXPECT_EQ(c.text("arenaTitle"), "Silver Warzone") << "the draw must be shown";
  EXPECT_EQ(c.text("clubs/3/teamName").empty(), false);
  tap("btnConfirm");
  EXPECT_EQ(c.text("barArea/0/normalText"), "Champion");
  tap("btnConfirm");
  EXPECT_NE(c.text("matchTitle").find("Round 1"), std::string::npos) << c.tree();

  wait(1);  // the first match has been played, and can be watched
  c.back();
  waitUntilIdle();
  tap("silver/btnState");
  EXPECT_NE(c.text("matches/0/team/score"), "VS") << c.tree();
  EXPECT_FALSE(c.isVisible("matches/1/team/video"));
  tap("matches/0/team/video");
  ASSERT_TRUE(playThrough(c, arena::Schedule.path)) << c.tree();
  waitUntilIdle();
  EXPECT_TRUE(c.isVisible("matches/0/team/video")) << "the schedule must open again";
  tap("btnClose");

  for (int match = 2; match <= 13; ++match) planResult(club, 3, 0);
  wait(13);
  c.back();
  waitUntilIdle();
  EXPECT_EQ(c.text("silver/matchText"), "Your season is over. Collect your reward!") << c.tree();
  tap("silver/btnState");
  EXPECT_EQ(c.text("rank"), "Champion");
  EXPECT_EQ(c.text("score"), "+6");
  tap("rewardArea/btnReward");
  const double won = balanceOf("silverM");
  EXPECT_EQ(won, arenaStateOf(club)["medals"]["silverM"].num());
  EXPECT_EQ(c.text("medelText"), "x" + Value(won).text());
  EXPECT_EQ(c.text("silverText"), Value(won).text());
  EXPECT_EQ(score(), before) << "the points must be added only on leaving";
  tap("rewardArea/btnReward");
  EXPECT_EQ(score(), before + 6);
  EXPECT_EQ(c.text("silver/stateText"), "Sign Up") << "signing up must be possible again";

  tap("btnStore");
  const double boxes = ItemsMapModel.getNum(1301);
  tap("offers/0/btnBuy");
  tap("purchaseBtn");
  EXPECT_EQ(balanceOf("silverM"), won - 50);
  EXPECT_EQ(arenaStateOf(club)["medals"]["silverM"].num(), won - 50);
  EXPECT_EQ(ItemsMapModel.getNum(1301), boxes + 1);
}

}  // namespace
}  // namespace club
