#include <gmock/gmock.h>

#include "match/coregame/OnScreen.h"
#include "match/demoMatch/HeroMatch.h"
#include "support/Player.h"
#include "support/Texts.h"
#include "tessel/Audio.h"

namespace club::demoMatch {
namespace {

using testing::ElementsAre;

struct HeroMatch : testing::Test {
  Player c;
  std::vector<std::string> reported;

  HeroMatch() {
    c.host().texts.setTable(english());
    natevt().reg("SendBIReport", [this](const Args& args) -> Value {
      reported.push_back(args[1].text());
      return {};
    });
    scenes().loadScene(heroMatchEntryPath);
    c.seconds(1);
  }
  // Runs until the match is paused.
  bool awaitChoice() {
    for (int i = 0; i < 600 && c.host().time.scale == 1; ++i) c.frames();
    return c.host().time.scale < 1;
  }
};

TEST_F(HeroMatch, PausesThreeTimesAndWaitsForATapEachTime) {
  for (const char* rate : {"80%", "90%", ""}) {
    ASSERT_TRUE(awaitChoice()) << rate;
    EXPECT_EQ(c.isVisible("rate"), *rate != 0);
    if (*rate) {
      EXPECT_EQ(c.text("rate"), rate);
      EXPECT_EQ(c.text("playerName"), "Caldgrave");
    }
    EXPECT_TRUE(match::isOnScreen(c.find("button")->position));
    c.seconds(5);
    EXPECT_LT(c.host().time.scale, 1) << "the game must wait for the tap";
    c.tap("button");
    c.seconds(1);
    EXPECT_EQ(c.host().time.scale, 1);
  }
  EXPECT_THAT(reported, ElementsAre("6", "7", "8", "9", "10"));
  c.seconds(4);
  EXPECT_NE(stage().root().find("HeroMatchFightMenu"), nullptr)
      << "the menu must stay until the cheers have faded";
  c.seconds(6);
  EXPECT_EQ(stage().root().find("HeroMatchFightMenu"), nullptr) << c.tree();
}

}  // namespace
}  // namespace club::demoMatch
