// The match waits while the player chooses for the athlete with the ball, or shoots.
#include <gmock/gmock.h>

#include "game/match/MatchEvents.h"
#include "match/coregame/OnScreen.h"
#include "match/coregame/SimulatedMatch.h"
#include "match/coregame/stadium/GuideLine.h"
#include "match/overlay/ShotSwipeArea.h"
#include "match/overlay/Tips.h"
#include "support/MatchStage.h"

namespace club::match {
namespace {

using testing::ElementsAre;

struct Prompts : MatchStage {
  static constexpr Slot striker{9}, winger{7};

  // Offers a pass to the winger, a dribble and a shot.
  void offer(double time, int timesBefore = 1) {
    MatchFrame& asked = frame(time);
    asked.actions = {{.slot = striker,
                      .type = ActionType::ManualOperate,
                      .offer = OfferedActions{.passList = {{.target = onfieldIdOf(winger).number,
                                                            .targetPosition = {10, 0, -40},
                                                            .successProbability = 0.996},
                                                           {.target = 3, .successProbability = 0.455}},
                                              .dribbleList = {{.target = 1, .targetPosition = {0, 0, -45}}},
                                              .isShootEnabled = true,
                                              .manualOperateTimes = timesBefore + 1}}};
    asked.prompts = {{PromptKind::Choice, striker}};
  }
  void shot(double time, double chance, double struckChance, Slot shooter = striker) {
    const auto by = [shooter](ActionType type, double probability) {
      return Action{.slot = shooter,
                    .type = type,
                    .shot = Shot{.shooter = shooter,
                                 .startPosition = {0, 0, -35},
                                 .targetPosition = {2, 1, -goalLineZ},
                                 .flyDuration = 1,
                                 .goalProbability = probability}};
    };
    MatchFrame& asked = frame(time);
    asked.ball = {0, ballRadius, -35};
    asked.poses[shooter].position = {0, 0, -34};
    asked.actions = {by(ActionType::Shoot, chance)};
    asked.prompts = {{PromptKind::Shot, shooter}};
    frame(time + 0.1).actions = {by(ActionType::PostShoot, struckChance)};
    frame(time + 100);
  }
  double pace() { return c.host().time.scale; }
};

}  // namespace

TEST_F(Prompts, TheLoadingMessageAppearsAndDisappearsOnRequest) {
  kickOff();
  frame(100);
  c.seconds(1);
  natevt().trig(native::MatchUIDataBridge_OnShowMatchTips);
  c.seconds(1);
  EXPECT_EQ(c.text("txt"), "Loading") << c.tree();
  natevt().trig(native::MatchUIDataBridge_OnHideMatchTips);
  c.seconds(1);
  EXPECT_THROW(c.find("txt"), std::runtime_error);

  const auto tip = modules().make<MatchTipsView>("ui/scene/match/MatchTipsView");
  scene().add(tip);
  tip->initView("Shoot!");
  EXPECT_EQ(c.text("whiteTipText"), "Shoot!");
}

TEST_F(Prompts, OnlyTheFirstTappedOptionCounts) {
  kickOff();
  offer(1);
  script->shown.frames.back().poses[striker].position = {0, 0, -39};
  frame(100);
  c.seconds(1.5);
  EXPECT_EQ(pace(), 0.0125);
  EXPECT_EQ(c.text("pass1/rate"), "99%") << c.tree();
  EXPECT_EQ(c.text("pass2/rate"), "46%");
  EXPECT_EQ(c.text("dribble1/rate"), "1%");
  EXPECT_EQ(c.text("shoot1/distance"), "match_shotDistance(16)");
  EXPECT_EQ(c.text("pass1/playerName"), info->athlete({winger.index + 1})["name"].text());
  EXPECT_EQ(c.text("countdownTime"), "10");
  EXPECT_EQ(c.text("playerName/name"), info->athlete({striker.index + 1})["name"].text());
  EXPECT_GT(scene().playback.characters[winger].brightness, 1);
  EXPECT_LT(scene().playback.characters[Slot{4}].brightness, 1);

  c.tap("pass1");
  c.tap("shoot1");
  EXPECT_TRUE(c.isVisible("ballEffect"));
  c.seconds(2);
  ASSERT_EQ(script->choices.size(), 1u);
  EXPECT_EQ(script->choices[0].type, ManualOperateType::Pass);
  EXPECT_EQ(script->choices[0].targetOnfieldId, winger.index + 1);
  EXPECT_FALSE(c.isVisible("manualOperatePanel"));
  EXPECT_EQ(pace(), 1);
  EXPECT_EQ(scene().playback.characters[Slot{4}].brightness, 1);
}

TEST_F(Prompts, ThePlayerLearnsWhyHeCannotShoot) {
  const std::string reason = "manualOperatePanel/No shot: too far or bad angle";
  kickOff();
  offer(1);
  offer(5);
  script->shown.frames.back().actions[0].offer->isShootEnabled = false;
  frame(100);
  c.seconds(1.5);
  EXPECT_FALSE(c.isVisible(reason));
  c.tap("pass1");
  c.seconds(6);
  EXPECT_TRUE(c.isVisible(reason));
  c.tap("pass1");
  EXPECT_FALSE(c.isVisible(reason));
}

TEST_F(Prompts, ThePlayerLearnsWhichPassMayBeOffsideAndWhichChoiceIsTheLast) {
  const std::string isLast = "manualOperatePanel/Last pass or dribble";
  kickOff();
  offer(1);
  offer(5, 2);
  script->shown.frames.back().actions[0].offer->passList[0].mayBeOffside = true;
  frame(100);
  c.seconds(1.5);
  EXPECT_EQ(c.text("pass1/offsideWarning"), "");
  EXPECT_FALSE(c.isVisible(isLast));
  c.tap("pass1");
  c.seconds(6);
  EXPECT_EQ(c.text("pass1/offsideWarning"), "match_mayBeOffside");
  EXPECT_TRUE(c.isVisible(isLast));
}

TEST_F(Prompts, DraggingTheViewRevealsOffScreenReceivers) {
  kickOff();
  offer(1);
  script->shown.frames.back().poses[striker].position = {0, 0, -30};
  script->shown.frames.back().poses[winger].position = {30, 0, -20};  // far to the right
  frame(100);
  c.seconds(2);  // the camera has moved behind him
  const Node& pass = *c.find("pass1");
  EXPECT_GT(pass.position.x, screenSize.x);
  const Vec2 sign = c.find("pass1/atEdge")->toScreen();
  EXPECT_NEAR(sign.x, screenSize.x - 80, 1e-6);
  EXPECT_TRUE(isOnScreen(sign));
  EXPECT_TRUE(c.isVisible("pass1/atEdge"));

  c.drag("manualOperatePanel", {800, 0});
  EXPECT_TRUE(isOnScreen(pass.position)) << pass.position.x << ", " << pass.position.y;
  EXPECT_FALSE(c.isVisible("pass1/atEdge"));
  EXPECT_TRUE(script->choices.empty());

  c.drag("pass1", {-1500, 0});  // a drag that begins on a button must not choose it
  EXPECT_TRUE(script->choices.empty());
  EXPECT_TRUE(c.isVisible("pass1/atEdge"));
  c.tap("pass1/atEdge");
  ASSERT_EQ(script->choices.size(), 1u);
  EXPECT_EQ(script->choices[0].targetOnfieldId, winger.index + 1);
}

TEST_F(Prompts, ButtonsOfNeighbouringReceiversDoNotOverlap) {
  kickOff();
  offer(1);
  MatchFrame& asked = script->shown.frames.back();
  asked.actions[0].offer->passList.push_back({.target = 4, .successProbability = 0.5});
  asked.poses[winger].position = {5, 0, 20};
  for (const Slot nearer : {Slot{2}, Slot{3}}) asked.poses[nearer].position = {5, 0, 12};
  frame(100);
  c.seconds(2);
  const double far = c.find("pass1")->position.y, near = c.find("pass2")->position.y,
               last = c.find("pass3")->position.y;
  EXPECT_GT(far - near, 80) << "only one of the two buttons must move";
  EXPECT_LT(far - near, 160);
  EXPECT_NEAR(last - far, 80, 1e-6);
}

TEST_F(Prompts, APassPromptDarkensThePitchAndDrawsTheReceiversPath) {
  kickOff();
  offer(1);
  frame(100);
  c.seconds(1.5);
  const auto& way = dynamic_cast<const GuideLine&>(*c.find("runLine"));
  EXPECT_NEAR(length(way.points[3] - Vec3{10, 0, -40}), 0.5, 1e-9);
  EXPECT_EQ(scene().stadium->pitch->material["_ColorCoe"], 0.4);
  c.tap("pass1");
  EXPECT_EQ(scene().stadium->pitch->material["_ColorCoe"], 1);
}

TEST_F(Prompts, TheComputerDecidesIfThePlayerDoesNotChooseWithinTenSeconds) {
  kickOff();
  offer(1, 0);
  frame(100);
  c.seconds(1.5);
  EXPECT_LT(pace(), 0.001);
  EXPECT_FALSE(c.isVisible("pass1"));
  c.seconds(2);
  EXPECT_TRUE(c.isVisible("pass1"));
  c.seconds(8);
  EXPECT_TRUE(script->left.empty());
  c.seconds(3);
  EXPECT_THAT(script->left, ElementsAre(PromptKind::Choice));
  EXPECT_EQ(pace(), 1);
}

TEST_F(Prompts, ASwipedShotGoesWhereTheSwipeEnds) {
  kickOff();
  shot(1, 0.37, 0.6);
  scene().playback.live.ballHandler = striker;
  c.seconds(2);
  EXPECT_EQ(c.text("rateNum"), "37%");
  EXPECT_EQ(pace(), 0.0125);
  EXPECT_EQ(c.text("countdownTime"), "4");
  EXPECT_EQ(audio().getPlayer("other")->clip, commentary::swipeScreenAudioPath);

  c.drag("fingerTest", {0, -200});  // away from the goal
  EXPECT_TRUE(script->shots.empty());
  const Vec3 corner{3, 2, -goalLineZ};
  const Vec2 from = projectToScreen(scene().playback.camera, scene().playback.ball.position),
             to = projectToScreen(scene().playback.camera, corner);
  c.drag("fingerTest", {to.x - from.x, to.y - from.y});
  ASSERT_EQ(script->shots.size(), 1u);
  const emulator::AimedShot& struck = script->shots[0];
  EXPECT_NEAR(struck.target.x, corner.x, 0.01);
  EXPECT_NEAR(struck.targetHeight, corner.y, 0.01);
  EXPECT_EQ(struck.target.y, corner.z);
  EXPECT_FALSE(struck.isHigh) << "the ball must go under the crossbar";
  EXPECT_NEAR(struck.control.x, corner.x / 2, 0.01);  // as straight as the swipe

  c.seconds(0.5);
  EXPECT_EQ(c.text("relativeRateNum"), "+23%");
  c.seconds(0.6);
  EXPECT_THAT(c.text("rateNum"), testing::AnyOf("39%", "41%", "43%", "45%", "47%", "49%", "51%"));
  c.seconds(1);
  EXPECT_EQ(c.text("rateNum"), "60%");
  c.seconds(1.5);
  EXPECT_FALSE(c.isVisible("playerShootPanel"));
  EXPECT_EQ(pace(), 1);
}

TEST_F(Prompts, TheShootLeftOptionAimsLeftAtBothEndsOfThePitch) {
  const Vec3 ball;
  for (const double goal : {goalLineZ, -goalLineZ}) {
    WorldCamera camera;
    camera.place({0, 3, -goal / 10}, {0, 1, goal});  // behind the shooter
    const auto gesture = make<ShotSwipeArea>(camera, ball);
    gesture->open({0, 0, goal});
    const std::vector<Swipe> swipes = gesture->swipes();
    EXPECT_EQ(swipes.front().name, "shoot left");
    EXPECT_LT(swipes.front().to.x, screenSize.x / 2) << goal;
    EXPECT_GT(swipes.back().to.x, screenSize.x / 2) << goal;
  }
}

TEST_F(Prompts, TheComputerShootsIfThePlayerTakesTooLong) {
  kickOff();
  shot(1, 0.4, 0.4);
  c.seconds(3);
  c.host().time.realTime += 600;  // as if the phone had been ringing
  c.seconds(2.5);
  EXPECT_TRUE(script->left.empty());
  c.seconds(5);
  EXPECT_THAT(script->left, ElementsAre(PromptKind::Shot));
  EXPECT_EQ(pace(), 1);
}

TEST_F(Prompts, LeavingADecisionToTheComputerResumesTheMatch) {
  kickOff();
  offer(1);
  shot(2, 0.4, 0.4);
  const auto leave = [this] {
    c.seconds(1.5);
    send(DecisionLeftToComputer);
    c.seconds(0.3);
    EXPECT_EQ(pace(), 1);
    send(DecisionLeftToComputer);  // nothing is waiting for a decision any more
  };
  leave();
  EXPECT_THAT(script->left, ElementsAre(PromptKind::Choice));
  leave();
  EXPECT_THAT(script->left, ElementsAre(PromptKind::Choice, PromptKind::Shot));
}

TEST_F(Prompts, ThePlayerHasOneSecondToAimAShotInAutomaticPlay) {
  info->setIsAuto(true);
  kickOff();
  shot(1, 0.4, 0.4);
  script->shown.frames.pop_back();  // the match continues with another shot
  shot(2, 0.4, 0.4);
  c.seconds(1.5);
  EXPECT_TRUE(c.isVisible("fingerTest"));
  EXPECT_FALSE(c.isVisible("timeRuler"));
  EXPECT_NE(audio().getPlayer("other")->clip, commentary::swipeScreenAudioPath)
      << "the announcer must not ask for a swipe";
  c.seconds(1);
  EXPECT_THAT(script->left, ElementsAre(PromptKind::Shot));

  c.seconds(1);
  ASSERT_TRUE(c.isVisible("fingerTest"));
  c.drag("fingerTest", {0, 200});  // towards the goal
  EXPECT_EQ(script->shots.size(), 1u);
  c.seconds(1);
  EXPECT_EQ(script->left.size(), 1u) << "the computer must not shoot, too";
}

TEST_F(Prompts, ThePlayerCannotAimAnOpponentsShot) {
  kickOff();
  shot(1, 0.4, 0.5, {14});
  c.seconds(1.5);
  EXPECT_EQ(c.text("playerShootPanel/playerName"), info->athlete({15})["name"].text());
  EXPECT_EQ(c.text("rateNum"), "40%");
  EXPECT_FALSE(c.isVisible("fingerTest"));
  EXPECT_EQ(pace(), 0.0125);
  c.seconds(0.7);
  EXPECT_FALSE(c.isVisible("playerShootPanel"));
  EXPECT_EQ(pace(), 1);
}

TEST_F(Prompts, GivingUpTheMatchClosesThePromptAndRestoresNormalSpeed) {
  server.on("match/match", {.delay = 100});
  kickOff();
  offer(1);
  frame(100);
  c.seconds(1.5);
  scene().finishMatch(MatchEndReason::GiveUp);
  c.frames();
  EXPECT_FALSE(c.isVisible("manualOperatePanel"));
  EXPECT_EQ(pace(), 1);
  c.seconds(12);
  EXPECT_TRUE(script->left.empty());
}

TEST_F(Prompts, AreShownOnlyForThePlayersOwnTeam) {
  const Action own{.slot = striker}, opponent{.slot = {14}};
  SimulatedMatch match(info);
  std::string asked;
  match.askForShot = [&](const Action&) { asked += "shot "; };
  match.askForChoice = [&](const Action&) { asked += "choice "; };
  const auto askedFor = [&](const Action& action) {
    asked.clear();
    match.onShotPrompt(action);
    match.onChoicePrompt(action);
    return asked;
  };
  EXPECT_EQ(askedFor(own), "shot choice ");
  EXPECT_EQ(askedFor(opponent), "");
  info->setIsAuto(true);
  EXPECT_EQ(askedFor(own), "shot ");
  info->getBaseInfo().set("isReplay", true);
  EXPECT_EQ(askedFor(own), "");
}

}  // namespace club::match
