// A new player's first match, from the first scene to the last.
#include <gmock/gmock.h>

#include "core/Tables.h"
#include "support/Player.h"
#include "support/Texts.h"
#include "ui/demoMatch/DemoMatchManager.h"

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
      co_await playDemoMatch();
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
  // Reads and taps whatever wants to be read.
  template <class Until>
  void playUntil(Until until) {
    for (int i = 0; i < 5000 && !isBack && !until(); ++i) {
      c.frames(4);  // a touch right after another doesn't count
      DemoMatchDialog* const dialog = isBack ? nullptr : talking();
      if (!dialog) continue;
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
  std::vector<ManualOperateType> allowed;
  const auto button = make<Node>();
  match().askForChoice = [&](const Action&) {
    for (const auto type : {ManualOperateType::Shoot, ManualOperateType::Dribble, ManualOperateType::Pass}) {
      match().regManualOperateButton(type, button);
      if (match().allows(type)) allowed.push_back(type);
    }
  };
  playUntil([&] { return !allowed.empty(); });
  EXPECT_TRUE(match().hero1Option->shown());
  match().answer(emulator::ManualChoice{.type = ManualOperateType::Shoot});
  c.seconds(1);
  EXPECT_TRUE(match().hero1Option->shown());
  match().answer(emulator::ManualChoice{.type = ManualOperateType::Pass});
  c.seconds(0.1);
  EXPECT_FALSE(match().hero1Option->shown());
  EXPECT_THAT(allowed, ElementsAre(ManualOperateType::Pass));
}

}  // namespace
}  // namespace club::demoMatch
