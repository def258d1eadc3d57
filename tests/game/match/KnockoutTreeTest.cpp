#include "game/match/KnockoutTree.h"
#include "support/Client.h"
#include "tessel/StoreKeys.h"

namespace club {
namespace {

// The first club has won.
Value tie(const char* winner, const char* loser) {
  return Value::list({{{"t1", {{"tid", winner}, {"advance", 1}}}, {"t2", {{"tid", loser}, {"advance", 0}}}}});
}

struct KnockoutBrackets : testing::Test {
  Client c;
  KnockoutBrackets() { stored::PlayerInfo.set({{"name", "Harbour Town"}}); }
  bool isRed(const char* name) const { return dynamic_cast<Graphic&>(*c.find(name)).color == Color{1, 0, 0}; }
};

TEST_F(KnockoutBrackets, TheFullBracketHighlightsTheWinners) {
  const auto tree = c.open<KnockoutTree>();
  tree->initView({{"low", {{"scores", {{"8to4", Value::list({tie("Valmourim", "c7")})}}}}},
                  {"up", {{"scores", {{"16to8", Value::list()}}}}}});
  c.frames(2);
  EXPECT_EQ(c.text("t8/l1"), "SC Valmourim");
  EXPECT_EQ(c.text("t8/l2"), "Harbour Town");
  EXPECT_TRUE(isRed("t8/l2")) << "the player's club must be red";
  EXPECT_FALSE(c.isVisible("t16")) << "a round that only one half has must stay hidden";
  EXPECT_TRUE(isRed("l8/lv1"));
  EXPECT_FALSE(isRed("l8/l2"));
}

TEST_F(KnockoutBrackets, TheSmallBracketShowsTheNextOpponents) {
  const auto tree = c.open<MiniTree>();
  const Value ties = Value::list({tie("a", "b"), tie("d", "e"), tie("f", "c7"), tie("Valmourim", "h")});
  tree->init({{"low", Value::record()}, {"up", {{"8to4", ties}}}});
  c.frames(2);
  EXPECT_EQ(c.text("team1"), "SC Valmourim") << "the next opponent must stand on the left";
  EXPECT_EQ(c.text("team4"), "Harbour Town");
  EXPECT_TRUE(isRed("l4_r3"));
  EXPECT_FALSE(isRed("l1_l1")) << "the final hasn't been played yet";

  tree->init(
      {{"low", {{"semi", Value::list({tie("c7", "a")})}}},
       {"up", {{"semi", Value::list({tie("Valmourim", "b")})}, {"final", Value::list({tie("b", "c7")})}}}});
  c.frames(2);
  EXPECT_EQ(c.text("team1"), "Harbour Town");
  EXPECT_EQ(c.text("team3"), "SC Valmourim");
  EXPECT_TRUE(isRed("l2_l1"));
}

}  // namespace
}  // namespace club
