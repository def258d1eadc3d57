// The first match of a new player, from the first scene to the last.
#include <gmock/gmock.h>

#include <set>

#include "core/Tables.h"
#include "game/match/PlayMatch.h"
#include "match/demoMatch/DemoMatchManager.h"
#include "support/Player.h"
#include "support/Texts.h"

namespace club::demoMatch {
namespace {

using namespace playback;
using testing::Contains;
using testing::ElementsAre;

struct CallerView : View {};
REGISTER_VIEW(CallerView, "tests/DemoCallerView", "Assets/Tests/DemoCaller.prefab");
struct CallerCtrl : CtrlOf<CallerView> {};
REGISTER_MODULE(CallerCtrl, "tests/DemoCallerCtrl");

struct DemoMatch : testing::Test {
  Player c;
  bool isBack = false;
  std::vector<std::string> read, reported, receivers;

  DemoMatch() {
    c.host().texts.setTable(english());
    for (const char* receiver : {"PelloryBISendGameinfo", "SendBIReport"})
      natevt().reg(receiver, [this, receiver](const Args& args) -> Value {
        if (reported.empty() || reported.back() != args[1].text()) reported.push_back(args[1].text());
        receivers.push_back(receiver);
        return {};
      });
    c.open("tests/DemoCallerCtrl");
    launch([this]() -> Task<> {
      co_await match::playDemoMatch();
      isBack = true;
    });
    c.seconds(3);
  }

  DemoMatchManager& match() {
    return dynamic_cast<DemoMatchManager&>(*stage().root().find("DemoMatchManager"));
  }

  DemoMatchDialog* talking() {
    for (DemoMatchDialog* const dialog :
         {&*match().coachNarrate, &*match().coachShout, &*match().qvBoard, &*match().fadeDialog})
      if (dialog->isVisible()) return dialog;
    return nullptr;
  }
  // Swipes and taps as the hand shows.
  void act() {
    const DemoMatchFixTargetShoot& hint = *match().fixTargetShoot;
    if (hint.isShown() && c.isVisible("fingerTest"))
      return c.drag("fingerTest", {hint.target->position.x - hint.ballLight->position.x,
                                   hint.target->position.y - hint.ballLight->position.y});
    if (!match().hero1Option->isShown()) return;
    for (const char* const option : {"pass1", "dribble1", "shoot1"})
      if (match().hero1Option->isShown()) c.tap(option);
  }

  // Reads all texts, and taps them away.
  template <class Until>
  void playUntil(Until until) {
    for (int i = 0; i < 5000 && !isBack && !until(); ++i) {
      c.frames(4);  // the second of two quick taps is ignored
      if (isBack || until()) return;
      DemoMatchDialog* const dialog = talking();
      if (!dialog) {
        act();
        continue;
      }
      if (read.empty() || read.back() != dialog->text->text()) read.push_back(dialog->text->text());
      pointer().press(*dialog->dismissButton);
      pointer().release();
    }
  }
};

TEST_F(DemoMatch, CanBePlayedFromTheFirstSceneToTheLast) {
  playUntil([] { return false; });
  EXPECT_TRUE(isBack);
  EXPECT_THAT(reported, ElementsAre("14", "15", "16", "17", "18", "19", "21", "22", "23", "24"));
  ASSERT_EQ(receivers.size(), 2 * reported.size());
  EXPECT_EQ(receivers[0], "PelloryBISendGameinfo");
  for (const auto& [key, text] : english().entries())
    if (key.text().starts_with("demoMatchDialog") && key != "demoMatchDialog10" && key != "demoMatchDialog16")
      EXPECT_THAT(read, Contains(text.text())) << key.text();
}

TEST_F(DemoMatch, SkippingAReplayEndsItsSlowMotion) {
  auto& scene = *match::MatchScene::current();
  scene.listeners.add(scene.autoSkipper);
  const std::string afterPenalty = english()["demoMatchDialog19"].text();
  playUntil([&] { return talking() && talking()->text->text() == afterPenalty; });
  ASSERT_FALSE(isBack);
  EXPECT_EQ(c.host().time.scale, 1);
}

TEST_F(DemoMatch, EveryCutSceneExistsAndHasAFullCast) {
  int staged = 0;
  for (const Value& scene : tables()["DemoMatch"].items()) {
    for (const Value& record : scene["deadBallScenes"].items()) {
      SCOPED_TRACE(scene["sceneId"].text() + ' ' + record["type"].text());
      const auto& variants = match::sceneVariants(record["type"].text()).variants;
      const int variant = record["idx"].toint();
      ASSERT_TRUE(variant >= 1 && variant <= static_cast<int>(variants.size()));
      const auto& roles = variants[static_cast<size_t>(variant - 1)].characterActions;
      ASSERT_EQ(record["ids"].size(), roles.size());
      std::set<int> cast;
      for (size_t i = 0; i < roles.size(); ++i) {
        const Slot slot{record["ids"][i].toint()};
        EXPECT_TRUE(cast.insert(slot.index).second) << "no athlete may have two roles in a scene";
        EXPECT_EQ(slot == referee, roles[i].characterType == match::CharacterType::Referee);
      }
      ++staged;
    }
  }
  EXPECT_GT(staged, 0);
}

// Only the script knows where everybody is at this moment.
TEST_F(DemoMatch, AthletesCelebrateWhereTheScriptPlacesThem) {
  const auto& scene = *match::MatchScene::current();
  const auto celebration = [&]() -> const DeadBallScene* {
    const DeadBallScene* playing = scene.playback.cutScenes.currentScene();
    return playing && playing->name == "OpponentGoal" ? playing : nullptr;
  };
  playUntil([&] { return celebration() != nullptr; });
  ASSERT_TRUE(celebration());
  int others = 0;
  for (const CharacterAction& each : celebration()->characterActions) {
    if (!each.isSupportRole) continue;
    ++others;
    const Vec3 place = scene.playback.characters[each.id].pose.position;
    EXPECT_LT(distanceOnGround(toVec3(each.position), place), 0.5) << each.id.index;
  }
  EXPECT_GT(others, 10);
}

TEST_F(DemoMatch, ShotsEndAsScripted) {
  struct : MatchListener {
    std::vector<ShootResult> shots;
    void onShootBallFlyEnd(ShootResult result) override { shots.push_back(result); }
  } notes;
  auto& scene = *match::MatchScene::current();
  scene.listeners.add(notes);

  // The player misses every other shot, and then has to repeat it.
  int asked = 0;
  match().askForShot = [&](const Action& shot) {
    const bool isMissed = ++asked % 2 == 1;
    match().answer(emulator::AimedShot{.target = {isMissed ? 9.0 : 1.0, shot.shot->targetPosition.z},
                                       .targetHeight = 1,
                                       .control = {0, -50},
                                       .duration = 0.6});
  };
  KeyFrame last;
  playUntil([&] {
    last = scene.playback.live.keyFrame;
    return asked == 5;  // two shots for each of the first two goals, and the penalty
  });
  c.seconds(3);
  scene.listeners.remove(notes);
  using enum ShootResult;
  EXPECT_THAT(notes.shots, ElementsAre(Goal, Goal, Goal, Goal, Goal, Miss));
  EXPECT_EQ(last.playerScore, 2);
  EXPECT_EQ(last.opponentScore, 3);
  EXPECT_THAT(read, Contains(english()["demoMatchDialog10"].text()));
}

TEST_F(DemoMatch, TheBallIsPastAllDefendersWhenTheCoachSaysOnlyTheKeeperIsLeft) {
  const auto& scene = *match::MatchScene::current();
  const std::string past = english()["demoMatchDialog15"].text();
  playUntil([&] { return talking() && talking()->text->text() == past; });
  ASSERT_FALSE(isBack);
  for (const Slot slot : athleteSlots)
    if (slot.isOpponent() && slot != opponentGoalkeeper)
      EXPECT_GT(scene.playback.characters[slot].pose.position.z, scene.playback.ball.position.z)
          << slot.index;
}

TEST_F(DemoMatch, ThePlayerCanChooseOnlyTheActionThatTheScriptExpects) {
  playUntil([&] { return match().hero1Option->isShown(); });
  EXPECT_FALSE(static_cast<const View&>(*c.find("dribble1")).accepts(View::Click))
      << "this button must be disabled";
  c.tap("dribble1");
  c.seconds(1);
  EXPECT_TRUE(match().hero1Option->isShown()) << c.tree();
  c.tap("pass1");
  EXPECT_FALSE(match().hero1Option->isShown());
}

}  // namespace
}  // namespace club::demoMatch
