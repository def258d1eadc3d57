// A page that is open at midnight resets its counters after the first reply of the new day.
#include <functional>

#include "game/Screens.h"
#include "game/requests/Shared.h"
#include "libs/Durations.h"
#include "support/ClubTest.h"

namespace club {
namespace {

struct MidnightTest : ClubTest {
  MidnightTest() : ClubTest({.level = 40}) {
    logInAgain();
    hearFromServer();
    today(club, "training").set("drills", 5);
    today(club, "ladder").set("matches", 10);
    today(club, "energy").set("bought", 4);
    today(club, "cardExchange").set("count", 3);
    today(club, "mall").set("1", {{"cnt", 1}});
  }
  void hearFromServer() {
    launch([]() -> Task<> { co_await req::mail().asQuery(); });
    waitUntilIdle();
  }
  void passMidnight() {
    c.host().time.unixTime += secondsPerDay;
    hearFromServer();
  }
};

TEST_F(MidnightTest, DailyLimitsOnOpenPagesResetAtMidnight) {
  const struct {
    std::function<void()> open;
    const char *text, *before, *after;
  } pages[] = {
      {[&] { open(Training); }, "remainingTimes", "0", "5"},
      {[&] { open(Ladder); }, "matchesLeft", "Challenges left today: 0", "Challenges left today: 10"},
      {[&] { open(Shop, "item"); }, "0/itemDesc", "Left today: 0/1", "Left today: 1/1"},
      {[&] { go(BuyEnergy, false), waitUntilIdle(); }, "costDiamondText", " x 100", " x 50"}};
  for (const auto& [open, text, before, after] : pages) {
    const Value yesterday = club.modeState("today").clone();
    open();
    EXPECT_EQ(c.text(text), before) << c.tree();
    passMidnight();
    EXPECT_EQ(c.text(text), after);
    c.back();
    waitUntilIdle();
    for (const auto& [what, used] : yesterday.entries())
      if (what != "day") club.modeState("today").set(what, used);
  }
}

TEST_F(MidnightTest, ACardSelectedForAnExchangeStaysSelectedAtMidnight) {
  open(Shop, "agent");
  tap("exchange");
  tap("btnTarget");
  tap("cards/0/btnClick");
  tap("btnConfirm");
  const std::string chosen = c.text("btnTarget/playerName");
  EXPECT_EQ(c.text("exchangeCount"), "<color=red>0</color> / 3");
  passMidnight();
  EXPECT_EQ(c.text("btnTarget/playerName"), chosen) << c.tree();
  EXPECT_EQ(c.text("exchangeCount"), "<color=#9CDC14>3</color> / 3");
}

}  // namespace
}  // namespace club
