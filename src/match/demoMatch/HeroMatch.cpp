#include "match/demoMatch/HeroMatch.h"

#include "core/Tables.h"
#include "game/Screens.h"
#include "host/Host.h"
#include "host/Labels.h"
#include "match/commentary/AudienceAudioManager.h"
#include "tessel/Audio.h"
#include "tessel/SceneStack.h"
#include "tessel/Sounds.h"
#include "tessel/control/MusicManager.h"

namespace club::demoMatch {

using namespace playback;

namespace {

constexpr const char* display = "Assets/MorvaneRes/Game/UI/Match/Overlay/HeroMatchFightMenu.prefab";
constexpr const char* scene = "Assets/MorvaneRes/Game/MatchScenes/HeroMatch/hero_match.tessel";
constexpr const char* images = "Assets/MorvaneRes/Game/UI/Match/Overlay/ManualOperate/";
constexpr double lookTime = 0.5;  // in seconds
constexpr int namedAthlete = 7;   // the first two options show his name

constexpr Vec3 passStart{-19.7, 0, 11.07}, runStart{21.19, 0, 13.25}, passEnd{28.62, 0, -1.3};
constexpr double crowdLoudness = 0.55, cheerLoudness = 0.65, softKick = 0.15, hardKick = 0.4;

void report(const char* step, const char* number) { natevt().trig(native::SendBIReport, step, number); }

void play(const char* player, const std::string& path, double loudness, bool loop = false) {
  const auto source = audio().getPlayer(player);
  source->playAudio(path, loudness);
  source->loop = loop;
}
std::string track(const char* name) { return commentary::matchAudioPath + std::string(name); }

void startHeroMatch() {
  resources().destroyAll();
  report("heroMatch_loading", "6");
  resources().keepAcrossScenes(*resources().instantiate(display));
  scenes().loadScene(scene);
}

struct HeroMatchTrigger : LifecycleView {
  void start() override { startHeroMatch(); }
};
REGISTER_VIEW(HeroMatchTrigger, "coregame/heromatch/HeroMatchTrigger", heroMatchEntryPath);

}  // namespace

REGISTER_VIEW(HeroMatchManager, "coregame/heromatch/HeroMatchManager", display);

// ---- Three choices with a single option each ----

struct HeroMatchManager::Option {
  ManualOperateType type;
  const char *report, *number;
  const char *icon, *effect;
  Vec3 position;  // where the button appears on the pitch
  int rate = 0;   // chance of success, in percent
  Vec3 marker{};
  double seconds = 0.5;
};
const HeroMatchManager::Option HeroMatchManager::options[] = {
    {ManualOperateType::Pass,
     "click_pass",
     "8",
     "HeroTime_Button_icon_ChuanQiu.png",
     "EffectSkillIcoPass.prefab",
     {21.19, 2.5, 13},
     80,
     {28.62, 0.1, -1.3},
     0.75},
    {ManualOperateType::Dribble,
     "click_dribble",
     "9",
     "HeroTime_Button_icon_DaiQiu.png",
     "EffectSkillIcoDribble.prefab",
     {25.12, 1.8, -9.76},
     90,
     {25.22, 0.1, -13.74}},
    {ManualOperateType::Shoot,
     "click_shoot",
     "10",
     "HeroTime_Button_icon_SheMen.png",
     "EffectSkillIcoShoot.prefab",
     {0, 0.8, -55}},
};

HeroMatchManager::HeroMatchManager() {
  hideOption();
  listeners_.add(*stadium);
  passLine->draw(match::GuideLine::Pass, passStart, passEnd, match::GuideLine::High);
  runLine->draw(match::GuideLine::Run, runStart, passEnd);
}

void HeroMatchManager::hideOption() {
  const std::initializer_list<Node*> guides{&*manualOperatePanel, &*effectHeroTimeGoal, &*passLine, &*runLine,
                                            &*marker};
  for (Node* const guide : guides) guide->hide();
}

void HeroMatchManager::start() {
  report("heroMatch_start", "7");
  MusicManager::stop();
  sounds->start();
  button->onClick([this] { buttonTap_.give(true); });
  blackScreenAnim->speed = 0.5;
  run([this]() -> Task<> {
    if (co_await blackScreenAnim->play("MoveOut")) blackScreenAnim->hide();
  });
  frames_.load(tables()["matchClips/Hero"], 0);
  playback_.endPreMatch();
}

void HeroMatchManager::update() {
  const Time& time = host().time;
  playback_.advance(time.gameDelta, time.realDelta);
}

void HeroMatchManager::onChoicePrompt(const Action& action) {
  run(offer(&options[action.offer->manualOperateTimes - 1]));
}

void HeroMatchManager::showOption(const Option& option) {
  const Value athlete = info->getPlayerTeamData()["athletes"][namedAthlete - 1];
  const bool hasRate = option.rate > 0;
  icon->sprite = resources().loadRes(images + std::string(option.icon));
  rate->set(std::to_string(option.rate) + '%');
  playerName->set(athlete["name"]);
  rate->show(hasRate);
  playerName->show(hasRate);
  effectHeroTimeGoal->show(!hasRate);
  marker->worldPosition = option.marker;
  marker->show(hasRate);
  const Vec3 viewportPoint = playback_.camera.project(option.position);
  button->position = hand->position = {viewportPoint.x * manualOperatePanel->size.x,
                                       viewportPoint.y * manualOperatePanel->size.y};
  button->show();
  manualOperatePanel->show();
}

Task<> HeroMatchManager::turnCameraTo(Vec3 target) {
  const WorldCamera& from = playback_.camera;
  playback_.camera.start({from.position, from.position, from.lookAt, target, lookTime, from.fieldOfView});
  co_await seconds(lookTime, Clock::Real);
}

Task<> HeroMatchManager::offer(const Option* option) {
  co_await turnCameraTo(option->position);
  const bool isPass = option->type == ManualOperateType::Pass;
  passLine->show(isPass);
  runLine->show(isPass);
  showOption(*option);
  const auto effect = resources().addChild(*button, images + std::string(option->effect));
  UISoundManager::play("Match/heroMatch_bgm", 0.3, true);
  GameSpeed::Slowdown slowdown = gameSpeed().slowDownTo(pauseSpeed);

  buttonTap_ = {};
  co_await buttonTap_;
  report(option->report, option->number);
  button->hide();
  co_await seconds(option->seconds, Clock::Real);
  hideOption();
  if (option->type == ManualOperateType::Dribble) sounds->onDribbleClick();
  slowdown.end();
  UISoundManager::stop();
  if (effect) effect->destroy();
  frames_.resume();
}

// ---- The end ----

void HeroMatchManager::onCue(int cue) {
  if (static_cast<Cue>(cue) == Cue::End)
    run(end());
  else
    sounds->onHeroMatchEvent(static_cast<Cue>(cue));
}

Task<> HeroMatchManager::end() {
  blackScreenAnim->show();
  blackScreenAnim->speed = 1;
  blackScreenAnim->play("MoveIn");
  listeners_.notify(&MatchListener::onBallHitGoalNet);
  co_await sounds->fadeOut();
  co_await scenes().change(Login.path, {}, When::OverSeveralFrames);
  MusicManager::play();
  destroy();  // otherwise, the black screen would cover the login
}

// ---- Sounds ----

void HeroMatchAudioManager::start() {
  play("audienceBg", track("audience_track103.mp3"), crowdLoudness, true);
}

void HeroMatchAudioManager::comment(int number) {
  play("commentary",
       "Assets/MorvaneRes/Game/Audio/Commentary/HeroMatch/counter_" + std::to_string(number) + ".mp3", 1);
}

void HeroMatchAudioManager::onDribbleClick() {
  play("audienceCheer", track("audience_track404.mp3"), cheerLoudness);
  comment(3);
}

void HeroMatchAudioManager::onHeroMatchEvent(Cue event) {
  switch (event) {
    case Cue::Pass: return play("other", commentary::kickBallAudioPath, softKick);
    case Cue::LongPass: return play("other", commentary::kickBallAudioPath, hardKick);
    case Cue::Catch:
      // The first and the third catch are silent on purpose.
      if (++catchCueCount_ == 2) play("other", commentary::kickBallAudioPath, softKick);
      return;
    case Cue::Shoot: play("other", commentary::kickBallAudioPath, hardKick); return comment(4);
    case Cue::Goal: return play("audienceCheer", track("audience_track401.mp3"), cheerLoudness);
    case Cue::Commentary:
      if (++commentaryCueCount_ <= 2) comment(commentaryCueCount_);
      return;
    default: return;
  }
}

Task<> HeroMatchAudioManager::fadeOut() {
  audio().getPlayer("audienceBg")->fadeTo(0, 1.5);
  co_await audio().getPlayer("audienceCheer")->fadeTo(0, 3);
  for (const char* player : {"other", "audienceBg", "audienceCheer"}) audio().getPlayer(player)->destroy();
}

LABELS({"manualOperatePanel", "your choice"});

}  // namespace club::demoMatch
