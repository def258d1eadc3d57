// A new player's first match, from the first scene to the last.
#include <gmock/gmock.h>

#include "core/Tables.h"
#include "match/demoMatch/DemoMatchManager.h"
#include "support/Player.h"
#include "support/Texts.h"
#include "ui/match/PlayMatch.h"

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
  std::vector<std::string> read, reported;

  DemoMatch() {
    c.host().texts.use(english());
    natevt().reg("SendBIReport", [this](const Args& args) -> Value {
      reported.push_back(args[1].text());
      return {};
    });
    c.open("tests/DemoCallerCtrl");
    start([this]() -> Task<> {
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
      if (dialog->live()) return dialog;
    return nullptr;
  }
  // Swipes where the hand does, and taps the button at which it points.
  void act() {
    const DemoMatchFixTargetShoot& hint = *match().fixTargetShoot;
    if (hint.shown() && c.shown("fingerTest"))
      return c.drag("fingerTest", {hint.target->position.x - hint.ballLight->position.x,
                                   hint.target->position.y - hint.ballLight->position.y});
    if (!match().hero1Option->shown()) return;
    for (const char* const option : {"pass1", "dribble1", "shoot1"})
      if (match().hero1Option->shown()) c.tap(option);
  }

  // Reads and taps whatever wants to be read.
  template <class Until>
  void playUntil(Until until) {
    for (int i = 0; i < 5000 && !isBack && !until(); ++i) {
      c.frames(4);  // a touch right after another doesn't count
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

TEST_F(DemoMatch, PlaysFromTheTunnelToTheSea) {
  playUntil([] { return false; });
  EXPECT_TRUE(isBack);
  EXPECT_THAT(reported, ElementsAre("14", "15", "16", "17", "18", "19", "21", "22", "23", "24"));
  for (const auto& [key, text] : english().entries())
    if (key.text().starts_with("demoMatchDialog") && key != "demoMatchDialog10" && key != "demoMatchDialog16")
      EXPECT_THAT(read, Contains(text.text())) << key.text();
}

TEST_F(DemoMatch, TheShotsEndAsTheStoryWantsIt) {
  struct : MatchListener {
    std::vector<ShootResult> shots;
    void onShootBallFlyEnd(ShootResult result) override { shots.push_back(result); }
  } notes;
  auto& scene = dynamic_cast<match::MatchScene&>(*scenes().curSceneInfo()->view);
  scene.listeners.add(notes);

  // The player misses every other shot, and it is asked for again.
  int asked = 0;
  match().askForShot = [&](const Action& shot) {
    const bool isMissed = ++asked % 2 == 1;
    match().answer(emulator::TouchShot{.target = {isMissed ? 9.0 : 1.0, shot.shot->targetPosition.z},
                                       .targetHeight = 1,
                                       .control = {0, -50},
                                       .duration = 0.6});
  };
  KeyFrame last;
  playUntil([&] {
    last = scene.playback.live.last;
    return asked == 5;  // two each for the first two goals, and the penalty
  });
  c.seconds(3);
  scene.listeners.remove(notes);
  using enum ShootResult;
  EXPECT_THAT(notes.shots, ElementsAre(Goal, Goal, Goal, Goal, Goal, Miss));
  EXPECT_EQ(last.playerScore, 2);
  EXPECT_EQ(last.opponentScore, 3);
  EXPECT_THAT(read, Contains(english()["demoMatchDialog10"].text()));
}

TEST_F(DemoMatch, OnlyTheButtonCountsThatIsPointedAt) {
  playUntil([&] { return match().hero1Option->shown(); });
  c.tap("dribble1");
  c.seconds(1);
  EXPECT_TRUE(match().hero1Option->shown()) << c.tree();
  c.tap("pass1");
  EXPECT_FALSE(match().hero1Option->shown());
}

}  // namespace
}  // namespace club::demoMatch
