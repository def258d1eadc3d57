// A new player's first match. It isn't simulated, but follows the scenes in the table `DemoMatch`.
#pragma once

#include "match/coregame/MatchScene.h"
#include "match/demoMatch/Overlays.h"
#include "match/demoMatch/ScriptedFrames.h"
#include "match/demoMatch/ScriptedMatchSetup.h"
#include "match/demoMatch/ScriptedShot.h"

namespace club::demoMatch {

class DemoMatchManager final : public View, public match::MatchRunner, public playback::MatchListener {
 public:
  DemoMatchManager();

  const std::shared_ptr<match::MatchInfoModel> info = scriptedMatch("DemoMatchInitializer");

  // ---- Pictures that cover the pitch ----
  Ui<Animator> blackScreen{this, "blackScreen", fades(), Clock::Real};
  Ui<Animator> bgLockerRoom{this, "bgLockerRoom", fades(), Clock::Real};
  Ui<Animator> bgSea{this, "bgSea", fades(), Clock::Real};
  Ui<Animator> bgLoading{this, "bgLoading", fades(), Clock::Real};
  Ui<Text> tip{this, "tip"};

  Ui<DemoMatchDialog> coachNarrate{this, "coachNarrate"}, qvBoard{this, "qvBoard"};
  Ui<DemoMatchDialog> coachShout{this, "coachShout", DemoMatchDialog::Kind::Spoken};
  Ui<DemoMatchDialog> fadeDialog{this, "fadeDialog", DemoMatchDialog::Kind::Fading};
  Ui<DemoMatchNote> note{this, "note"};
  Ui<DemoMatchScoreBoard> scoreBoard{this, "scoreBoard"};
  Ui<DemoMatchFixTargetShoot> fixTargetShoot{this, "fixTargetShoot"};
  Ui<DemoMatchFreeShoot> freeShoot{this, "freeShoot"};
  Ui<HeroOneOption> hero1Option{this, "hero1Option"};

  Task<> disableLoadingBg();

  // ---- Prompts of the match ----

  playback::FrameSource& frames() override { return frames_; }
  void begin(match::MatchScene& scene) override;
  void onKeyFrame(const playback::KeyFrame& frame) override { nextKeyFrame_.resolve(frame); }
  void onShotPrompt(const playback::Action& action) override;
  void onChoicePrompt(const playback::Action& action) override;
  bool allows(playback::ManualOperateType type) override { return type == allowedOperation_; }
  bool hasShotCountdown() override { return sceneRow_["shot"]["countsDown"].isTruthy(); }
  void onCutScenesEnd() override { cutScenesEnd_.resolve(true); }
  void onReplayEnd() override { replayEnd_.resolve(true); }
  double getStopPlaybackDelay(bool inSlowMotion) override { return inSlowMotion ? 0.2 : 0; }
  void onShootBallFlyEnd(playback::ShootResult) override;

  // ---- Answers of the player ----

  void answer(playback::PromptKind kind) override;
  void answer(const emulator::AimedShot& shot) override { nextAimedShot_.resolve(shot); }
  void answer(const emulator::ManualChoice& choice) override;
  void regManualOperateButton(playback::ManualOperateType type, const std::shared_ptr<Node>& button) override;

 private:
  template <class T>
  struct NextEvent {
    Deferred<T> event;
    void resolve(const T& value) { std::exchange(event, {}).give(value); }
    auto operator co_await() const { return event.operator co_await(); }
  };

  match::MatchScene* match_ = nullptr;
  ScriptedFrames frames_{*info};
  Value sceneRow_;
  NextEvent<playback::KeyFrame> nextKeyFrame_;
  NextEvent<bool> cutScenesEnd_, replayEnd_;
  NextEvent<emulator::AimedShot> nextAimedShot_;
  NextEvent<emulator::ManualChoice> nextChoice_;
  playback::Shot plannedShot_;
  playback::ManualOperateType allowedOperation_ = playback::ManualOperateType::Invalid;

  static Clips fades() { return {{"MoveIn", 0.5}, {"MoveOut", 0.5}}; }
  commentary::CommentaryQueue& voice() { return match_->commentary->queue; }

  // ---- The story ----
  Task<> playScenes();
  Task<> playMatchClip();
  Task<> playDeadBallScenes();
  Task<> talk();
  Task<> showDialog(Value item);
  Task<> fade(std::shared_ptr<Animator> picture, bool isFadeIn);
  std::shared_ptr<Animator> picture(const Value& name) const;
  void playSounds(const Value& row);
  void stage(const Value& record);

  // ---- Shots and choices ----
  bool mustScore() const { return sceneRow_["shot"].has("retry"); }
  Task<> shoot(playback::Action action);
  Task<playback::Shot> aim(playback::Action action);
  Task<> choose(playback::Action action);
  void strike(const ScriptedShot& scripted);
  void letOpponentScore(playback::Shot shot);
};

}  // namespace club::demoMatch
