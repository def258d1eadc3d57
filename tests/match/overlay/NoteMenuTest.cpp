#include "support/MatchStage.h"
#include "tessel/BackKey.h"

namespace club::match {
namespace {

struct MatchMenu : MatchStage {
  std::shared_ptr<const BackAction> backKey;

  MatchMenu() {
    natevt().reg("SetOnBackType", [this](const Args& asked) -> Value {
      backKey = asked[1].as<BackAction>();
      return {};
    });
  }
  void play() {
    kickOff();
    frame(500);
    c.seconds(1);
  }
  std::string speed() {
    return c.isVisible("auto") ? "auto"
                               : c.text("accelerate/speed") + "/" +
                                     std::to_string(scene().playback.fastForwardFactor()).substr(0, 3);
  }
  std::string usable() {
    std::string names;
    for (const char* name : {"tactics", "change", "state", "skip", "giveUp", "accelerate"})
      if (dynamic_cast<Text&>(*c.find(std::string(name) + "/text")).color == Color{})
        names += name, names += ' ';
    return names;
  }
};

// Without graphics, the menu stays visible during decisions, shots and the list of kickers.
struct MatchMenuInTerminal : MatchStage {
  MatchMenuInTerminal() : MatchStage(false) {}
};

}  // namespace

TEST_F(MatchMenu, SwitchesBetweenNormalFastAndAutomaticPlay) {
  play();
  EXPECT_EQ(speed(), "x1/1.0") << c.tree();
  c.tap("accelerate");
  EXPECT_EQ(speed(), "x2/1.5");
  c.tap("accelerate");
  EXPECT_EQ(speed(), "auto");
  EXPECT_TRUE(info->isAuto());
  EXPECT_EQ(scene().playback.fastForwardFactor(), 1.5);
  c.tap("auto");
  EXPECT_EQ(speed(), "x1/1.0");
  EXPECT_FALSE(info->isAuto());
}

TEST_F(MatchMenu, AReplayedMatchCanOnlyBeSpedUpOrSkipped) {
  info->getBaseInfo().set("isReplay", true);
  play();
  c.tap("accelerate");
  c.tap("accelerate");
  EXPECT_EQ(speed(), "x1/1.0");
  c.tap("state");
  EXPECT_FALSE(c.isVisible("statePanel"));
  c.tap("skip");
  c.seconds(3);
  EXPECT_TRUE(c.isVisible("settlementSystem"));
  EXPECT_TRUE(server.received.empty());
}

TEST_F(MatchMenu, SkippingRequiresATicket) {
  play();
  c.tap("skip");
  EXPECT_EQ(c.toast(), "sweepCuponNotEnough");
  c.seconds(1);
  EXPECT_TRUE(server.received.empty());
}

TEST_F(MatchMenu, TheFinalWhistleClosesTheGiveUpDialog) {
  server.on("match/match", {.val = {{"matchType", "quest"}}});
  kickOff();
  keyFrame(5, MatchState::GameOver).hashKey = 7;
  c.seconds(1);
  backKey->act();
  c.frames(3);
  c.tap("button1");
  EXPECT_TRUE(server.received.empty());
  backKey->act();
  c.seconds(60);  // includes the scenes after the final whistle
  EXPECT_FALSE(dialogs().topDialog()) << c.tree();
  ASSERT_EQ(server.received.size(), 1u);
  EXPECT_EQ(server.last().body()["isGiveUp"], false);
}

// The last cut scenes are still being shown.
TEST_F(MatchMenu, AFinishedMatchCannotBeSkippedOrGivenUp) {
  skipsCutScenes = false;
  scene().deadBallScenes.setSkipMatchOpening();
  kickOff();
  keyFrame(5, MatchState::GameOver);
  c.seconds(3);
  backKey->act();
  c.frames(3);
  EXPECT_TRUE(dialogs().topDialog());
  c.seconds(4);
  EXPECT_TRUE(MatchScene::current()->playback.cutScenes.currentScene());
  EXPECT_FALSE(dialogs().topDialog()) << "the final whistle must close the question whether to give up";
  backKey->act();
  c.frames(3);
  EXPECT_FALSE(dialogs().topDialog());
  EXPECT_EQ(usable(), "");
}

TEST_F(MatchMenu, AShotDisablesAllButtonsAndAShootOutDisablesSubstitutions) {
  keyFrame(0.1, MatchState::NontimedKickOff);
  frame(0.4);
  c.seconds(0.2);
  EXPECT_EQ(usable(), "tactics change state skip giveUp ") << "the speed can change only during play";
  EXPECT_TRUE(c.isVisible("giveUp"));
  keyFrame(0.5, MatchState::NormalPlayOn);
  keyFrame(30, MatchState::PenaltyShootOutKick);
  keyFrame(31, MatchState::NormalPlayOn);
  frame(100);
  c.seconds(1);
  EXPECT_EQ(usable(), "tactics change state skip giveUp accelerate ");
  Action shot{.slot = {14}, .type = ActionType::Shoot, .shot = Shot{.shooter = {14}}};
  scene().playback.notify(&MatchListener::onShootStart, shot);
  EXPECT_EQ(usable(), "");
  EXPECT_EQ(dynamic_cast<Image&>(*c.find("arrowUp")).color, (Color{0.5, 0.5, 0.5}));
  scene().playback.notify(&MatchListener::onShootBallFlyStart);
  EXPECT_EQ(usable(), "tactics change state skip giveUp accelerate ");
  c.seconds(40);  // by then the kickers have been shown
  EXPECT_EQ(usable(), "state skip giveUp accelerate ") << "a shoot-out must allow no substitutions";
}

TEST_F(MatchMenuInTerminal, GivingUpDuringTheListOfKickersWaitsAndSaysSo) {
  kickOff();
  keyFrame(10, MatchState::PenaltyShootOutKick);
  keyFrame(11, MatchState::NormalPlayOn);
  frame(100);
  for (int i = 0; i < 80 && !c.isVisible("penaltyShootOutList"); ++i) c.seconds(0.25);
  c.seconds(1);
  c.tapNow("giveUp");
  EXPECT_EQ(c.toast(), "match_menu_waits");
  EXPECT_FALSE(dialogs().topDialog());
  c.seconds(10);
  EXPECT_TRUE(dialogs().topDialog()) << c.tree();
}

TEST_F(MatchMenuInTerminal, EachPressThatChangesTheSpeedTakesEffectAfterADecision) {
  kickOff();
  frame(500);
  c.seconds(1);
  scene().playback.notify(&MatchListener::onManualOperateActivated);
  for (int i = 0; i < 2; ++i) c.tapNow("accelerate");
  EXPECT_EQ(c.toast(), "match_menu_waits");
  EXPECT_FALSE(scene().playback.isInFastForward());
  c.tapNow("state");
  scene().playback.notify(&MatchListener::onManualOperateDeactivated);
  c.frames(2);
  EXPECT_TRUE(scene().playback.isInFastForward());
  EXPECT_TRUE(info->isAuto()) << "the second press must let the team decide";
}

TEST_F(MatchMenu, SpecialEventsAllowNoSubstitutions) {
  info->getBaseInfo().set("matchType", MatchType::SPECIFIC);
  play();
  EXPECT_EQ(usable(), "tactics state skip giveUp accelerate ");
  EXPECT_FALSE(c.isVisible("giveUp")) << "only story matches can be given up";
}

}  // namespace club::match
