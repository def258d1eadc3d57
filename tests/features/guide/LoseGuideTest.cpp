#include "game/match/MatchEvents.h"
#include "rules/MatchConstants.h"
#include "support/Player.h"
#include "tessel/StoreKeys.h"

namespace club::guide {
namespace {

struct LoseGuideTest : testing::Test {
  Player c{{.flags = {"guideOpen"}}};
  Value advice;  // from the server

  bool isAdvised(int outcome, const std::string& kind = match::MatchType::QUEST) {
    send(match::ReturnedFromMatch, Value{{"outcome", outcome}, {"matchType", kind}, {"loseGuide", advice}});
    c.seconds(1);
    return stage().root().find("optionGroup") != nullptr;
  }
};

TEST_F(LoseGuideTest, AdviceAppearsOnlyAfterADefeat) {
  EXPECT_FALSE(isAdvised(-1)) << "the server sent no advice";
  advice = Value::list({"Lose2"});
  EXPECT_FALSE(isAdvised(1));
  EXPECT_FALSE(isAdvised(0));
  for (const char* kind : {"peak", "transport", "worldBoss"}) EXPECT_FALSE(isAdvised(-1, kind));
  stored::PlayerGuide.set({{"main", 1400}});
  EXPECT_FALSE(isAdvised(-1)) << "the tutorial has advice of its own";
  stored::PlayerGuide.set(Value::record());
  EXPECT_TRUE(isAdvised(-1));
}

TEST_F(LoseGuideTest, AtMostTwoPiecesOfAdviceAppear) {
  advice = Value::list({"Lose2", "Lose1", "Lose5"});
  ASSERT_TRUE(isAdvised(-1));
  EXPECT_EQ(c.find("optionGroup")->children().size(), 2u);
  EXPECT_EQ(c.text("left/title"), "Player Upgrade");
  EXPECT_LT(c.find("left/gotoBtn")->position.x, 0);
  EXPECT_FALSE(c.isVisible("right/gotoBtn")) << "this one leads nowhere";
  c.tap("left/gotoBtn");
  EXPECT_EQ(stage().root().find("optionGroup"), nullptr);
}

TEST_F(LoseGuideTest, DuplicateAndUnknownAdviceIsLeftOut) {
  for (const char* second : {"Lose2", "gone"}) {
    advice = Value::list({"Lose2", second, "Lose1"});
    ASSERT_TRUE(isAdvised(-1));
    EXPECT_EQ(c.find("optionGroup")->children().size(), 1u) << second;
    c.tap("closeBtn");
  }
}

}  // namespace
}  // namespace club::guide
