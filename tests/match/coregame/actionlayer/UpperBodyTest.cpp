#include <gmock/gmock.h>
#include <gtest/gtest.h>

#include <regex>
#include <set>

#include "emulator/Initializer.h"
#include "emulator/harness/Record.h"
#include "match/coregame/actionlayer/UpperBodyLayerHandler.h"
#include "playback/Simulation.h"
#include "support/Client.h"
#include "support/MatchOnScreen.h"

namespace club::match {
namespace {

using namespace playback;
using testing::AnyOf;

constexpr Slot attacker{9}, defender{15};

struct UpperBodyTest : testing::Test {
  Client client;
  MatchOnScreen match;
  Playback& screen = match.screen();
  UpperBodyLayerHandler arms{screen};

  void start(Slot slot, ActionType type, bool isWithBall, Slot target = {}) {
    Action action{.slot = slot, .type = type, .isWithBallAction = isWithBall};
    if (target) action.pass = Pass{.targetAthlete = target};
    screen.characters[slot].action = action;
    arms.onNewActionStart(action);
  }
  void stand(Slot slot, Vec3 place, const char* clip) {
    screen.characters[slot].pose = {place, 0};
    screen.characters[slot].clip = clip;
  }
  // The action of his arms
  std::string of(Slot slot) {
    const Character& athlete = screen.characters[slot];
    return athlete.isDoingUpperBodyAction() ? athlete.upperBodyAction.actionName : "";
  }
};

}  // namespace

TEST_F(UpperBodyTest, ADribblerFendsOffADefenderWhoReachesForTheBall) {
  struct Case {
    const char* clip;
    Vec3 attacker;  // relative to the defender, who faces +z
    const char *defends, *fendsOff;
  };
  for (const Case& c :
       {Case{"B_R001", {0.75, 0, 1.3}, "G_K(01|10_1)", "G_K0[489]_1"},
        Case{"B_R001", {-0.75, 0, 1.3}, "G_K(01_1|10)", "G_K0[489]"}, Case{"B_R001", {0, 0, 2}, "", ""},
        Case{"B_R007", {0, 0, 1.2}, "G_K05", "G_K0[489]"}, Case{"B_R007", {0, 0, 1.5}, "", ""}}) {
    for (const Slot slot : {attacker, defender}) screen.characters[slot].stopUpperBodyAction();
    stand(defender, {}, c.clip);
    stand(attacker, c.attacker, "");
    start(attacker, ActionType::Dribble, true);
    start(defender, ActionType::Move, false);
    EXPECT_TRUE(std::regex_match(of(defender), std::regex(c.defends))) << of(defender);
    EXPECT_TRUE(std::regex_match(of(attacker), std::regex(c.fendsOff))) << of(attacker);
  }
}

TEST_F(UpperBodyTest, OnlyOutfieldOpponentsReachForTheBall) {
  start(attacker, ActionType::Dribble, true);
  for (const Slot near : {Slot{8}, opponentGoalkeeper}) {
    stand(near, {0, 0, -1}, "B_R001");
    start(near, ActionType::Move, false);
    EXPECT_EQ(of(near), "") << near.index;
  }
}

TEST_F(UpperBodyTest, WhenADribblerTouchesTheBallOnlyTheNearestOpponentReachesForIt) {
  const Slot farther{16};
  for (const Slot slot : athleteSlots) stand(slot, {30, 0, 0}, "");
  stand(attacker, {}, "");
  stand(defender, {0, 0, -1}, "B_R001");
  stand(farther, {0, 0, -1.5}, "B_R001");
  start(attacker, ActionType::Dribble, true);
  const Action touched = screen.characters[attacker].action;
  arms.onFirstTouchBall(touched);
  EXPECT_NE(of(defender), "");
  EXPECT_NE(of(attacker), "");
  screen.characters[attacker].stopUpperBodyAction();
  arms.onLastTouchBall(touched);
  EXPECT_EQ(of(attacker), "");
  EXPECT_EQ(of(farther), "");
}

TEST_F(UpperBodyTest, TheDisturbingSkillLetsADefenderReachForTheBallFromFartherAway) {
  stand(attacker, {-3, 0, 3}, "");
  stand(defender, {}, "");
  const auto use = [&](const char* skill) {
    arms.onAthleteSkill({.slot = defender, .skillId = skill});
    return of(defender);
  };
  EXPECT_EQ(use("A02"), "") << "nobody has the ball to disturb";
  start(attacker, ActionType::Dribble, true);
  EXPECT_EQ(use("A01"), "");
  EXPECT_THAT(use("A02"), AnyOf("G_K01_1", "G_K10"));
  EXPECT_THAT(of(attacker), AnyOf("G_K04", "G_K08", "G_K09"));
}

TEST_F(UpperBodyTest, ARunningReceiverCallsForTheBall) {
  const Slot receiver{7};
  stand(attacker, {}, "");
  for (const auto& [clip, place, calls] :
       {std::tuple("B_R001", Vec3{5, 0, 5}, true), {"B_R007", Vec3{5, 0, 5}, false}}) {
    screen.characters[receiver].stopUpperBodyAction();
    stand(receiver, place, clip);
    start(attacker, ActionType::Pass, true, receiver);
    EXPECT_EQ(!of(receiver).empty(), calls);
    // The receiver is on the passer's left
    if (calls) EXPECT_THAT(of(receiver), AnyOf("G_A01_1", "G_A02_1"));
  }
}

TEST_F(UpperBodyTest, ATacklerShieldsTheBallHeHasWon) {
  stand(attacker, {-1, 0, -0.5}, "");
  stand(defender, {}, "");
  start(attacker, ActionType::Dribble, true);
  start(defender, ActionType::Steal, true);
  arms.onLastTouchBall(screen.characters[defender].action);
  start(defender, ActionType::Dribble, true);
  EXPECT_EQ(of(defender), "G_K08_1");
}

TEST_F(UpperBodyTest, AboutHalfOfTheNearbyTeammatesCelebrateWithTheScorer) {
  for (const Slot slot : athleteSlots) stand(slot, {0, 0, slot.index % 2 ? 10.0 : -10.0}, "");
  int cheering = 0;
  for (int goal = 0; goal < 100; ++goal) {
    arms.onShootBallEnds({.shooter = attacker, .endPoint = {0, 1, 55}});
    EXPECT_NE(of(attacker), "");
    EXPECT_EQ(of({8}) + of(defender), "");  // one is at the other end, and the other is an opponent
    cheering += !of({7}).empty();
  }
  EXPECT_NEAR(cheering, 50, 20);

  screen.characters[attacker].stopUpperBodyAction();
  screen.live.inPenaltyShootOut = true;
  arms.onShootBallEnds({.shooter = attacker, .endPoint = {0, 1, 55}});
  EXPECT_EQ(of(attacker), "");
}

TEST_F(UpperBodyTest, AthletesCallForTheBallAndFendOffOpponentsInASimulatedMatch) {
  struct : MatchDirector {
    Simulation simulation{emulator::toJson(emulator::exampleInitializer(1))};
    void onKeyFrame(const KeyFrame&) override { simulation.answer(PromptKind::Stoppage); }
    void onShotPrompt(const Action&) override { simulation.answer(PromptKind::Shot); }
    void onChoicePrompt(const Action&) override { simulation.answer(PromptKind::Choice); }
  } runner;
  Listeners listeners;
  Playback playback(runner.simulation, runner, listeners);
  UpperBodyLayerHandler handler(playback);
  listeners.add(handler);
  playback.endPreMatch();
  std::set<std::string> seen;
  for (int i = 0; i < 20000 && !playback.live.hashKey; ++i) {
    playback.advance(0.05, 0.05);
    for (const Character& athlete : playback.characters)
      if (athlete.isDoingUpperBodyAction()) seen.insert(athlete.upperBodyAction.actionName.substr(0, 5));
  }
  for (const char* const family : {"G_A01", "G_K01", "G_K04", "G_K05", "G_K08"})
    EXPECT_TRUE(seen.contains(family)) << family;
}

}  // namespace club::match
