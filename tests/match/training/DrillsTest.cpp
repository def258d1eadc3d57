// Plays each drill to its end as on a phone, and checks what the trainee has learned.
#include <algorithm>

#include "features/training/Training.h"
#include "game/Screens.h"
#include "game/account/PlayerCardsMapModel.h"
#include "host/NativeEvents.h"
#include "host/Prop.h"
#include "match/training/Footballers.h"
#include "match/training/ShotSetup.h"
#include "support/ClubTest.h"
#include "tessel/control/SwipeArea.h"

namespace club::training {
namespace {

double levelsOf(const Value& card) {
  double sum = 0;
  for (const Value& skill : card["skills"].items()) sum += skill["lvl"].num();
  return sum;
}

struct DrillsTest : ClubTest {
  DrillsTest() : ClubTest({.level = 20}) {
    natevt().reg(native::SetOnBackType, [does = backKey](const Args& given) { *does = given[0].text(); });
    open(Home);
    go(Training);
    waitUntilIdle();
  }

  void begin(const char* drill) {
    tap(drill);
    tap("scroll/0/btnClick");
    tap("train");
    waitUntilIdle();
    EXPECT_FALSE(shows("chanceGroup")) << "the drill must start with its rules";
    EXPECT_EQ(*backKey, "forbid");
    c.seconds(0.5);
    club::tap(c.find("bgPlayer")->root());  // taps outside the rules
    waitUntilIdle();
  }
  bool shows(const char* name) const {
    for (const auto& screen : stage().root().children())
      if (const auto found = screen->find(name); found && found->isVisible()) return true;
    return false;
  }
  bool isOver() const { return shows("clickArea"); }

  void swipe(const char* surface, const auto& isMeant) {
    const auto touched = c.find(surface);
    for (const Swipe& swipe : dynamic_cast<const SwipeArea&>(*touched).swipes()) {
      if (!isMeant(swipe)) continue;
      pointer().press(*touched, swipe.from);
      pointer().move(*touched, swipe.to);
      pointer().release();
      return;
    }
  }
  void swipe(const char* surface, const char* name) {
    swipe(surface, [&](const Swipe& swipe) { return swipe.name == name; });
  }

  // Lets time pass, and checks that the ball doesn't stop in the air.
  void watch(double time) {
    const auto ball = [&] { return dynamic_cast<const Prop&>(*c.find("Ball")).worldPosition; };
    const Vec3 last = ball();
    c.seconds(time);
    if (last.y > 0.5 && !isOver()) EXPECT_GT(playback::length(ball() - last), 0) << last.y;
  }

  // The result that was sent to the server, and how many skill levels he has gained
  struct Learned {
    double result, levels;
    std::string grade;
  };
  Learned finish() {
    waitUntilIdle();
    const Value played = lastRequest("littleGame/play"), pcid = played["pcid"];
    const std::string grade = c.isVisible("perfect")    ? "perfect"
                              : c.isVisible("complete") ? "complete"
                                                        : "fail";
    const double now = levelsOf(PlayerCardsMapModel().getCardData(pcid));
    EXPECT_EQ(now, levelsOf(club.requireCard(pcid)));
    tap("clickArea");
    EXPECT_EQ(*backKey, "common");
    EXPECT_EQ(scenes().getTopCtrl()->path, Training.path);
    EXPECT_EQ(c.text("remainingTimes"), "4");
    return {played["result"].num(), now - before[pcid.text()].num(), grade};
  }

  const std::shared_ptr<std::string> backKey = std::make_shared<std::string>();  // what the back key does now
  Value before = [&] {
    const Value levels = Value::record();
    for (const Value& card : club.player["cards"].items()) levels.set(card["pcid"].text(), levelsOf(card));
    return levels;
  }();
};

TEST_F(DrillsTest, TheShootingDrillEndsAfterThreeMisses) {
  begin("shoot");
  int shots = 0;
  for (double time = 0; time < 400 && !isOver(); time += 0.25) {
    if (shows("fingerTest")) {
      const ShootingDrillLevel& level = shootingDrillLevel(1 + std::stoi(c.text("score")));
      const double distance = std::stod(c.text("distance"));
      EXPECT_TRUE(distance >= level.nearest && distance <= level.farthest)
          << "the distance must suit the level";
      swipe("fingerTest", shots++ % 2 ? "shoot left" : "shoot right");
    }
    if (shows("missPanel"))
      EXPECT_EQ(shows("saved by the keeper") + shows("blocked by a board") + shows("missed the goal"), 1);
    watch(0.25);
  }
  const Learned learned = finish();
  EXPECT_EQ(learned.result, shots - 3);
  EXPECT_EQ(learned.levels, learned.result >= 10 ? 2 : learned.result >= 5 ? 1 : 0);
}

TEST_F(DrillsTest, AnUnblockedShotUsuallyScores) {
  begin("shoot");
  for (double time = 0; time < 120 && !isOver(); time += 0.25) {
    if (shows("fingerTest")) swipe("fingerTest", [](const Swipe& swipe) { return swipe.hint == "nobody"; });
    watch(0.25);
  }
  EXPECT_TRUE(isOver()) << "some boards must arrive before the ball";
  EXPECT_GE(std::stoi(c.text("score")), 10);
}

TEST_F(DrillsTest, TheKeeperDoesNotLookLikeTheTrainee) {
  begin("shoot");
  const auto lookOf = [&](const char* name) { return dynamic_cast<const Footballer&>(*c.find(name)).look; };
  EXPECT_FALSE(lookOf("TrainGK") == lookOf("Shooter"));
}

TEST_F(DrillsTest, AShotIsSavedOnlyIfTheGlovesReachTheBall) {
  begin("save");
  for (double time = 0; time < 400 && !isOver(); time += 0.25) {
    if (shows("gloves") && c.text("score") != "7") swipe("gloves", "to the ball");
    if (shows("gloves") && c.text("score") == "7") c.drag("gloves", {20, 20});
    watch(0.25);
  }
  const Learned learned = finish();
  EXPECT_EQ(learned.result, 7);
  EXPECT_EQ(learned.levels, 2);
  EXPECT_EQ(learned.grade, "perfect");
}

TEST_F(DrillsTest, TheDribblingDrillEndsAfterFiftyTaps) {
  begin("dribble");
  c.seconds(2);
  EXPECT_EQ(c.text("score"), "0") << "the footballer must not start by himself";
  pointer().press(*c.find("button"));
  pointer().release();
  c.seconds(0.5);
  EXPECT_EQ(c.text("score"), "0") << "the first touch must only start the run";
  const auto tapAside = [&](Vec2 by) {
    const Vec2 mark = c.find("button")->toScreen();
    pointer().press(*c.find("button"), {mark.x + by.x, mark.y + by.y});
    pointer().release();
    c.seconds(0.5);
  };
  tapAside({110, 110});
  EXPECT_EQ(c.text("score"), "0") << "the corner is outside the round button";
  tapAside({0, -140});
  EXPECT_EQ(c.text("score"), "1");
  for (double time = 0; time < 200 && !isOver(); time += 0.25) {
    if (shows("button")) c.tapNow("button");
    c.seconds(0.25);
  }
  const Learned learned = finish();
  EXPECT_EQ(learned.result, 50);
  EXPECT_EQ(learned.levels, 2);
}

TEST_F(DrillsTest, EachDribblingMoveBeginsWhenTheOneBeforeItEnds) {
  begin("dribble");
  const auto clip = [this] { return std::dynamic_pointer_cast<Footballer>(c.find("Dribbler"))->clip; };
  c.tapNow("touchArea");
  constexpr double startClipLength = 1.4;  // in seconds
  c.seconds(startClipLength - 0.3);
  EXPECT_EQ(clip(), "A_D00");
  c.seconds(0.5);
  EXPECT_NE(clip(), "A_D00");
}

TEST_F(DrillsTest, TheDribblingDrillFailsWithoutTaps) {
  begin("dribble");
  for (int i = 0; i < 3; ++i) {
    c.tapNow("touchArea");
    c.seconds(6);
  }
  const Learned learned = finish();
  EXPECT_EQ(learned.result, 0);
  EXPECT_EQ(learned.levels, 0);
  EXPECT_EQ(learned.grade, "fail");
}

TEST_F(DrillsTest, QuicklyAlternatingBetweenTheButtonsPassesTheTacklingDrill) {
  begin("steal");
  server.once("littleGame/play", {.fault = ConnectionFault::ReplyLost});
  bool isRight = false;
  for (double time = 0; time < 60 && !isOver(); time += 5.0 / 32) {
    if (shows("stealPanel")) c.tapNow(std::exchange(isRight, !isRight) ? "btnRight" : "btnLeft");
    c.frames(shows("stealPanel") ? 2 : 5);
    if (shows("button1")) tap("button1");  // the reply was lost, so try again
  }
  const Learned learned = finish();
  EXPECT_LT(learned.result, 6.5);
  EXPECT_EQ(learned.levels, 2);
}

TEST_F(DrillsTest, TappingOnlyOneButtonFailsTheTacklingDrill) {
  begin("steal");
  for (double time = 0; time < 90 && !isOver(); time += 0.5) {
    if (shows("stealPanel")) {
      c.tapNow("btnLeft");
      if (shows("stealPanel")) EXPECT_EQ(c.text("clickNum"), "1") << "the buttons must be tapped in turn";
    }
    watch(0.5);
  }
  EXPECT_EQ(finish().result, 1000);
  EXPECT_FALSE(club.modeState("training").has("301")) << "a failed drill must not enter the rankings";
}

TEST_F(DrillsTest, ThePlayerReturnsToTheTrainingBaseIfTheServerRefusesAResult) {
  begin("dribble");
  server.on("littleGame/play", {.val = "You have no attempts left today.", .code = 1});
  for (int i = 0; i < 3; ++i) {
    c.tapNow("touchArea");
    c.seconds(6);
  }
  tap("button2");
  EXPECT_EQ(scenes().getTopCtrl()->path, Training.path);
  EXPECT_EQ(*backKey, "common");
}

}  // namespace
}  // namespace club::training
