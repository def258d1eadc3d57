// A short scripted match that can be shown before the login.
#pragma once

#include "match/coregame/stadium/GuideLine.h"
#include "match/coregame/stadium/StadiumManager.h"
#include "match/demoMatch/ScriptedFrames.h"
#include "match/demoMatch/ScriptedMatchSetup.h"
#include "playback/GameSpeed.h"
#include "playback/Playback.h"
#include "tessel/View.h"
#include "tessel/VmButton.h"

namespace club::demoMatch {

inline constexpr const char* heroMatchEntryPath =
    "Assets/MorvaneRes/Game/MatchScenes/HeroMatch/hero_match_entry.tessel";

class HeroMatchAudioManager : public Node {
 public:
  void start();
  void onHeroMatchEvent(Cue event);
  void onDribbleClick();
  Task<> fadeOut();

 private:
  int catchCueCount_ = 0, commentaryCueCount_ = 0;
  static void comment(int number);
};

class HeroMatchManager : public View, public playback::MatchDirector {
 public:
  HeroMatchManager();

  const std::shared_ptr<match::MatchInfoModel> info = scriptedMatch("HeroMatchInitializer");

  Ui<Animator> blackScreenAnim{this, "blackScreen", Clips{{"MoveIn", 0.5}, {"MoveOut", 0.5}}, Clock::Real};
  Ui<Node> manualOperatePanel{this, "manualOperatePanel", Size{1280, 720}};
  Ui<VmButton> button{manualOperatePanel, "button"};
  Ui<Image> icon{button, "icon"};
  Ui<Text> rate{button, "rate"}, playerName{button, "playerName"};
  Ui<Node> hand{manualOperatePanel, "hand"};
  Ui<Node> effectHeroTimeGoal{this, "effectHeroTimeGoal"};
  // ---- The scene ----
  Ui<match::StadiumManager> stadium{this, "StadiumManager", *info, match::findWeather()};
  Ui<match::GuideLine> passLine{this, "passLine"}, runLine{this, "runLine"};
  Ui<Prop> marker{this, "marker"};
  Ui<HeroMatchAudioManager> sounds{this, "HeroMatchAudioManager"};

  void start() override;
  void update() override;

  void onKeyFrame(const playback::KeyFrame&) override {}
  void onShotPrompt(const playback::Action&) override {}
  void onChoicePrompt(const playback::Action& action) override;
  void onCue(int cue) override;

 private:
  struct Option;
  static const Option options[];

  ScriptedFrames frames_{*info};
  playback::Listeners listeners_;
  playback::Playback playback_{frames_, *this, listeners_};
  Deferred<bool> buttonTap_;

  Task<> offer(const Option* option);
  Task<> turnCameraTo(playback::Vec3 target);
  void showOption(const Option& option);
  void hideOption();
  Task<> end();
};

}  // namespace club::demoMatch
