// The complete match scene with frames from the test:
//
//   struct ScoreBar : MatchStage {};
//   TEST_F(ScoreBar, ...) {
//     onKeyFrame(0.1, MatchState::NontimedKickOff);
//     onKeyFrame(0.5, MatchState::NormalPlayOn);
//     frame(45);
//     c.seconds(40);
//     EXPECT_EQ(c.text("time"), "20 : 00");
//   }
#pragma once

#include "core/Tables.h"
#include "match/coregame/MatchScene.h"
#include "sides/StoryMatch.h"
#include "support/MatchOnScreen.h"
#include "support/Player.h"
#include "trial/GameServer.h"

namespace club::match {

using namespace playback;

struct MatchStage : testing::Test {
  // Records the player's choices.
  struct Script : MatchRunner {
    MatchOnScreen shown;
    std::vector<emulator::AimedShot> shots;
    std::vector<emulator::ManualChoice> choices;
    std::vector<PromptKind> left;  // decisions left to the computer

    FrameSource& frames() override { return shown; }
    void onKeyFrame(const KeyFrame&) override {}
    void onShotPrompt(const Action& action) override {
      if (action.slot.isInPlayerTeam()) return askForShot(action);
      shown.answer();
    }
    void onChoicePrompt(const Action& action) override { askForChoice(action); }
    void answer(PromptKind asked) override { left.push_back(asked), shown.answer(); }
    void answer(const emulator::AimedShot& shot) override { shots.push_back(shot), shown.answer(); }
    void answer(const emulator::ManualChoice& choice) override { choices.push_back(choice), shown.answer(); }
  };

  // Skips cut scenes and replays, unless the test needs them.
  struct Impatient : AutoSkipper {
    bool skipsReplays;
    Impatient(MatchScene& match, bool replaysToo)
        : AutoSkipper(match.playback, match.playbackManager), skipsReplays(replaysToo) {}
    void initPlaybackClip(const ReplaySummary& clip) override {
      if (skipsReplays) AutoSkipper::initPlaybackClip(clip);
    }
  };

  GameServer server;
  Player c;
  std::optional<Impatient> impatient;
  const std::shared_ptr<Script> script = std::make_shared<Script>();
  std::shared_ptr<MatchRunner> runner = script;
  std::shared_ptr<MatchInfoModel> info = std::make_shared<MatchInfoModel>();
  std::string weather = "SummerSunny";
  bool skipsPreMatch = true, skipsCutScenes = true, skipsReplays = true;

  explicit MatchStage(bool rendersGraphics = true) : c(optionsFor(server, rendersGraphics)) {
    const Value record = sides::makeStoryMatchSetup(tables(), "Q101", 3, 5);
    record["baseInfo"].set("matchType", MatchType::QUEST);
    record["player"].set("teamName", "Own");
    record["opponent"].set("teamName", "Opponent");
    info->context = {.stage = "Q101"};
    info->initFrom(record);
  }

  static HostOptions optionsFor(GameServer& server, bool rendersGraphics) {
    HostOptions options = server.options();
    options.rendersGraphics = rendersGraphics;
    return options;
  }

  // Opens the scene at the first call, so a test can change the match before.
  MatchScene& scene() {
    if (!MatchScene::current()) {
      c.open(MatchScreen, std::make_shared<Match>(info, runner, findWeather(weather)));
      MatchScene& opened = *MatchScene::current();
      if (skipsCutScenes) {
        opened.listeners.add(impatient.emplace(opened, skipsReplays));
        opened.deadBallScenes.setSkipMatchOpening();
      }
      if (skipsPreMatch) opened.playback.endPreMatch();
    }
    return *MatchScene::current();
  }
  MatchFrame& frame(double time) { return scene(), script->shown.frame(time); }
  KeyFrame& keyFrame(double time, MatchState event) {
    return scene(), *script->shown.keyFrame(time, event).keyFrame;
  }
  KeyFrame& kickOff() {
    keyFrame(0.1, MatchState::NontimedKickOff);
    return keyFrame(0.2, MatchState::NormalPlayOn);
  }
};

}  // namespace club::match
