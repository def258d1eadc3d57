#include <gtest/gtest.h>

#include "libs/Text.h"
#include "match/coregame/actionlayer/HeadIKHandler.h"
#include "support/Client.h"
#include "support/MatchOnScreen.h"

namespace club::match {
namespace {

using namespace playback;

constexpr Slot athlete{5}, onHisLeft{6}, onHisRight{7};

struct HeadMovement : testing::Test {
  Client client;
};

struct Shown : MatchOnScreen {
  HeadIKHandler heads{screen()};

  Shown() { listeners.add(heads); }

  // Adds a frame at this time, in which he plays the ball
  MatchFrame& act(double time, ActionType type, double lastTouch, double firstTouch = 0,
                  const emulator::Clip* clip = nullptr) {
    Action action{.slot = athlete, .type = type, .time = time, .clip = clip, .isWithBallAction = true};
    action.firstTouch = firstTouch;
    action.lastTouch = lastTouch;
    if (type == ActionType::Pass) action.pass = Pass{.targetAthlete = onHisLeft};
    MatchFrame& acted = frame(time);
    acted.actions = {action};
    return acted;
  }
  void playUntil(double time) {
    frame(time + 5);
    play(time);
  }
  // Prints the looks: "6 0.3-0.8, ball 0.8-1.1"
  std::string looks() {
    std::vector<std::string> all;
    const auto& queue = screen().characters[athlete].gazeActions;
    for (size_t i = 0; i < queue.size(); ++i) {
      const int target = queue[i].targetId;
      const double start = queue[i].startTime;
      while (i + 1 < queue.size() && queue[i + 1].targetId == target && queue[i].targetWeight > 0) ++i;
      const std::string name = target == IKTargetId::Ball   ? "ball"
                               : target == IKTargetId::Goal ? "goal"
                                                            : std::to_string(target);
      all.push_back(format("%s %.1f-%.1f", name.c_str(), start, queue[i].startTime + queue[i].duration));
    }
    return join(all, ", ");
  }
};

}  // namespace

TEST_F(HeadMovement, BeforeAPassOrShotAnAthleteLooksAtHisTargetAndThenTheBall) {
  const struct {
    ActionType type;
    double first, last;
    const char* looks;
  } cases[] = {{ActionType::Pass, 0, 1, "6 0.3-0.8, ball 0.8-1.1"},
               {ActionType::Pass, 0, 0.5, "ball 0.3-0.6"},
               {ActionType::Pass, 0, 0.2, ""},
               {ActionType::Shoot, 0, 1.2, "goal 0.3-0.6, ball 0.6-1.1"},
               {ActionType::Shoot, 0, 0.6, "ball 0.1-0.5"},
               {ActionType::Catch, 1, 1.5, "goal 0.2-0.6, ball 0.6-1.1"},
               {ActionType::Catch, 0.4, 1, ""}};
  for (const auto& [type, first, last, expected] : cases) {
    Shown shown;
    shown.act(0.1, type, last, first);
    shown.playUntil(0.125);
    EXPECT_EQ(shown.looks(), expected) << static_cast<int>(type) << " after " << first << " or " << last;
  }
}

TEST_F(HeadMovement, AnAthleteLooksAtTheReceiverBeforeAQuickPassBegins) {
  Shown shown;
  shown.act(0.1, ActionType::Dribble, 0.5);
  shown.act(1.1, ActionType::Pass, 0.5);
  shown.playUntil(0.125);
  EXPECT_EQ(shown.looks(), "6 0.8-1.3");
  shown.play(1);
  EXPECT_EQ(shown.looks(), "6 0.8-1.3, ball 1.3-1.6");
}

TEST_F(HeadMovement, ADribblerLooksAroundForTeammates) {
  emulator::Clip raised{.name = "B_D046"}, lowered{.name = "B_D001"};
  const struct {
    const emulator::Clip* clip;
    double z, lastTouch;
    const char* looks;
  } cases[] = {{&raised, 0, 1, "6 0.1-0.4, 7 0.4-0.7, ball 0.7-1.1"},
               {&raised, 0, 0.5, "7 0.1-0.4"},
               {&raised, 30, 0.7, "goal 0.1-0.4, ball 0.4-0.8"},
               {&lowered, 0, 1, ""}};
  for (const auto& [clip, z, lastTouch, expected] : cases) {
    Shown shown;
    MatchFrame& first = shown.act(0.1, ActionType::Dribble, lastTouch, 0, clip);
    for (const Slot slot : athleteSlots) first.poses[slot].position = {0, 0, z - 5};
    first.poses[athlete].position = {0, 0, z};
    first.poses[onHisLeft].position = {-4, 0, z + 4};
    first.poses[onHisRight].position = {3, 0, z + 3};
    shown.playUntil(0.125);
    EXPECT_EQ(shown.looks(), expected) << clip->name << " at " << z << " for " << lastTouch;
  }
}

TEST_F(HeadMovement, AnAthleteWithoutTheBallWatchesIt) {
  Shown shown;
  for (const double time : {0.1, 0.6})
    shown.frame(time).actions = {{.slot = athlete, .type = ActionType::Move, .time = time}};
  shown.playUntil(1);
  EXPECT_EQ(shown.looks(), "ball 0.1-1024.1");
  EXPECT_EQ(shown.screen().characters[athlete].currentGazeAction(1)->weightAt(1), 1);
  shown.heads.onShootBallEnds({});
  shown.play(0.2);
  EXPECT_EQ(shown.looks(), "");
}

TEST_F(HeadMovement, APasserLooksAtTheReceiverThePlayerChose) {
  Shown shown;
  shown.heads.onManualOperateStart({.slot = athlete});
  shown.heads.onManualOperateChoice(ManualOperateType::Pass);
  shown.act(0.1, ActionType::Pass, 1);
  shown.playUntil(0.125);
  EXPECT_EQ(shown.looks(), "6 0.1-1.1");
}

}  // namespace club::match
