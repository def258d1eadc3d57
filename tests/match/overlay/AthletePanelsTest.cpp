// Panels about single athletes.
#include "match/overlay/AthleteMarker.h"
#include "match/overlay/BuffItem.h"
#include "match/overlay/PlayerFoulData.h"
#include "match/overlay/SweepLight.h"
#include "support/MatchStage.h"

namespace club::match {
namespace {

struct AthletePanels : MatchStage {
  Value own(int index) { return info->getPlayerTeamData()["athletes"][index]; }
  void tellGoal(Slot scorer) {
    scene().playback.live.shooter = scorer;
    scene().playback.notify(&MatchListener::onShootBallFlyEnd, ShootResult::Goal);
    c.seconds(2.5);  // the new score is shown first
  }
  void act(Slot slot, double chance) {
    Action pass{.slot = slot, .type = ActionType::Pass};
    pass.pass = Pass{.successProbability = chance};
    scene().playback.notify(&MatchListener::onPlayerActionStart, pass);
    c.frames();
  }
};

}  // namespace

TEST_F(AthletePanels, TheGoalPanelCountsTheScorersGoals) {
  kickOff();
  frame(100);
  c.seconds(40);
  tellGoal({3});
  EXPECT_TRUE(c.isVisible("playerGoal")) << c.tree();
  EXPECT_EQ(c.text("playerGoal/time"), "20'");
  EXPECT_EQ(c.text("playerGoal/event"), "match_goal_1");
  EXPECT_TRUE(c.isVisible("playerGoal/homeTeamLogo"));
  c.seconds(3);
  EXPECT_FALSE(c.isVisible("playerGoal"));
  tellGoal({14});
  EXPECT_EQ(c.text("playerGoal/event"), "match_goal_1");
  EXPECT_TRUE(c.isVisible("playerGoal/awayTeamLogo"));
  for (const char* word : {"match_goal_2", "match_goal_3", "match_goal_more", "match_goal_more"}) {
    tellGoal({3});
    EXPECT_EQ(c.text("playerGoal/event"), word);
  }
}

TEST_F(AthletePanels, ShowWhyAFreeKickOrPenaltyWasGiven) {
  const struct {
    MatchState event;
    BreakReason reason;
    const char* word;
  } cases[] = {{MatchState::PenaltyKick, BreakReason::Foul, "match_foul"},
               {MatchState::IndirectFreeKick, BreakReason::Foul, "match_foul"},
               {MatchState::IndirectFreeKick, BreakReason::Offside, "match_offside"}};
  kickOff();
  double time = 10;
  for (const auto& [event, reason, word] : cases) {
    KeyFrame& freeKick = keyFrame(time, event);
    freeKick.breakReason = reason;
    freeKick.foulAthlete = {2};
    freeKick.displayTimeOffset = 4;  // the first half was longer than the clock showed
    keyFrame(time + 9, MatchState::NormalPlayOn);
    time += 10;
  }
  c.seconds(1);
  for (const auto& [event, reason, word] : cases) {
    c.seconds(10);
    EXPECT_TRUE(c.isVisible("foulPanel"));
    EXPECT_EQ(c.text("foulTypeText"), word);
    EXPECT_EQ(c.text("foulPanel/number"), "3");
  }
  EXPECT_EQ(c.text("foulPanel/time"), "13'");
  c.seconds(5);
  EXPECT_FALSE(c.isVisible("foulPanel"));
}

TEST_F(AthletePanels, ShowTheSkillsOfTheAthleteWithTheBall) {
  kickOff();
  frame(100);
  Value skills = Value::record();
  for (const char* id : {"M01", "A01", "A02", "B01", "C01", "D01"}) skills.set(id, 10);
  own(4).set("skills", skills);
  own(5).set("skills", {{"M02", 5}});
  c.seconds(1);
  const Playback& playback = scene().playback;
  playback.notify(&MatchListener::onAthleteBuff,
                  BuffChange{.athleteId = {5}, .skillId = "A08", .markedSkillId = "A02"});
  playback.notify(&MatchListener::onBallOwnerChange, Slot{4});
  EXPECT_EQ(c.text("playerName/number"), "5");
  EXPECT_EQ(c.text("playerName/view1/name"), tables()["Skills"]["A01"]["skillName"].text());
  EXPECT_TRUE(c.isVisible("playerName/view4"));
  EXPECT_FALSE(c.isVisible("playerName/view1/markedIcon"));
  EXPECT_TRUE(c.isVisible("playerName/view2/markedIcon"));
  playback.notify(&MatchListener::onBallOwnerChange, Slot{5});
  EXPECT_FALSE(c.isVisible("playerName/skillBox"));
  playback.notify(&MatchListener::onBallOwnerChange, Slot{});
  EXPECT_FALSE(c.isVisible("playerName"));
}

TEST_F(AthletePanels, AMoreImportantLabelReplacesTheCurrentOneImmediately) {
  kickOff();
  frame(100);
  c.seconds(1);
  const std::string label = "athleteLabels/5/text", name = own(4)["name"].text();
  for (int times = 0; times < 9; ++times) act({4}, 1);
  EXPECT_EQ(c.text(label), name) << "an action that is certain to succeed must show no percentage";
  c.seconds(4.1);
  EXPECT_FALSE(c.isVisible("athleteLabels/5"));
  act({4}, 1);
  act({4}, 0.724);
  EXPECT_EQ(c.text(label), "match_passRate(72)");
  act({4}, 0.5);
  EXPECT_EQ(c.text(label), "match_passRate(72)");
  c.seconds(1.3);
  EXPECT_EQ(c.text(label), "match_passRate(50)");

  scene().playback.notify(&MatchListener::onAthleteSkill,
                          SkillCast{.slot = {4}, .skillId = "D01", .parameter1 = 15});
  EXPECT_EQ(c.text(label), tables()["Skills"]["D01"]["skillName"].text());
  EXPECT_EQ(c.text("athleteLabels/5/skillValue"), "15%");
  act({4}, 0.3);
  c.seconds(1.1);
  EXPECT_EQ(c.text(label), "match_passRate(30)");
  c.seconds(1.2);
  EXPECT_EQ(c.text(label), name) << "the name must follow the percentage";
  act({4}, 0.4);
  scene().playback.notify(&MatchListener::onDeadBallTime);
  EXPECT_FALSE(c.isVisible("athleteLabels/5"));
}

TEST_F(AthletePanels, ABuffShowsItsPercentage) {
  const struct {
    const char* skill;
    double value;
    int times;
    const char* text;
  } cases[] = {{"G01", 0.15, 1, "+15%"}, {"A02", -0.234, 3, "-23%"}, {"A08", 0, 1, "+0%"}, {"G01", 0, 1, ""}};
  const auto item = c.Client::open<BuffItem>();
  for (const auto& [skill, value, times, text] : cases) {
    item->fill(skill, value, times);
    EXPECT_EQ(item->valueText->text(), text);
    EXPECT_EQ(item->count->isShown(), times > 1);
  }
}

TEST_F(AthletePanels, ASkillIconDisappearsAfterAFewSecondsOrWhenItsAthleteIsOffScreen) {
  kickOff();
  frame(2);
  frame(2.1).poses[Slot{4}].position = {-500, 0, 0};  // behind the camera
  frame(100);
  const auto icon = make<PlayerSkillIcon>(scene(), Slot{4});
  scene().add(icon);
  icon->showSkillIcon("A01");
  c.seconds(1);
  EXPECT_TRUE(icon->icon->isVisible());
  c.seconds(2);
  EXPECT_FALSE(icon->icon->isVisible());
  EXPECT_TRUE(icon->isShown());
  c.seconds(2.6);
  EXPECT_FALSE(icon->isShown());
}

TEST_F(AthletePanels, ARedCardIsShownInTheListOfMatchEvents) {
  const auto row = c.Client::open<PlayerFoulData>();
  row->initView(own(2), "RedCard", 37);
  EXPECT_EQ(row->timeText->text(), "37’");
  EXPECT_NE(row->foulTypeImage->sprite.find("redCard"), std::string::npos);
  row->initView(own(2), "OwnGoal", 38);
  EXPECT_FALSE(row->foulTypeImage->isShown());
}

TEST_F(AthletePanels, TheLightEffectSweepsAcrossThePanelRepeatedly) {
  const auto light = c.Client::open<SweepLight>();
  light->sweep(-100, 100, 200);
  c.seconds(0.5);
  const double halfway = light->light->position.x;
  EXPECT_GT(halfway, 0);
  c.seconds(1 + Client::frameTime);  // the next sweep starts a frame after the end
  EXPECT_NEAR(light->light->position.x, halfway, 15);
}

}  // namespace club::match
