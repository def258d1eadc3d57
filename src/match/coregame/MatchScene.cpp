#include "match/coregame/MatchScene.h"

#include "emulator/Version.h"
#include "game/items/Grant.h"
#include "game/match/MatchEvents.h"
#include "game/match/MatchReports.h"
#include "game/requests/Shared.h"
#include "host/Host.h"
#include "host/Labels.h"
#include "tessel/BackKey.h"
#include "tessel/BaseCtrl.h"
#include "tessel/control/MusicManager.h"
#include "tessel/control/addPart.h"

namespace club::match {

MatchScene::MatchScene(std::shared_ptr<Match> match)
    : shownMatch(std::move(match)),
      playback(runner->frames(), *runner, listeners),
      playbackManager(playback, *runner, info->isDemoMatch) {
  listeners.add(*players);
  listeners.add(deadBallScenes);
  listeners.add(playbackManager);
  listeners.add(arms);
  listeners.add(heads);
  listeners.add(camera);
  listeners.add(*stadium);
  listeners.add(*spectators);
  listeners.add(*screenEffects);
  listeners.add(*commentary);
  listeners.add(*crowd);
  if (!host().options().rendersGraphics) listeners.add(autoSkipper);
}

void MatchScene::onDestroy() { playback.destroy(); }

void MatchScene::onStarted() { runner->begin(*this); }

void MatchScene::update() {
  const Time& time = host().time;
  playback.advance(time.gameDelta, time.realDelta);
}

playback::Vec3 MatchScene::headOf(playback::Slot athlete) const {
  constexpr double centimetresPerMetre = 100;
  const double height = info->athlete(playback.athleteIdAt(athlete))["height"].num() / centimetresPerMetre;
  return playback.characters[athlete].pose.position + playback::Vec3{0, height, 0};
}

// ---- The end ----

void MatchScene::finishMatch(MatchEndReason reason) {
  if (std::exchange(isEnding_, true)) return;
  playback.stopMatch();
  if (reason != MatchEndReason::Whistle) commentary->queue.stop();
  display->closePromptsAndDialogs();
  setBackKey("match");
  if (reason == MatchEndReason::Skip) info->setIsSkipped(true);
  if (reason == MatchEndReason::GiveUp) info->setIsGivenUp(true);
  launch([self = sharedThis<MatchScene>()] { return self->end(); });
}

Task<> MatchScene::end() {
  if (info->isReplay()) {
    const Value storedResult = info->getResult();
    const playback::KeyFrame& last = playback.live.keyFrame;
    info->setStatistics(storedResult.has("player") ? storedResult["player"] : last.playerStats,
                        storedResult.has("opponent") ? storedResult["opponent"] : last.opponentStats);
    co_await display->showResultPages();
  } else if (!info->isDemoMatch) {
    co_await submitResult();
    if (shownMatch->result.isRecord()) co_await display->showResultPages();
  }
  leave();
}

Task<> MatchScene::submitResult() {
  const playback::LiveMatch& live = playback.live;
  const Value operations = runner->operations();
  info->addOperationData(operations);
  const Value played = {
      {"ops", operations},
      {"statistics", {{"player", live.keyFrame.playerStats}, {"opponent", live.keyFrame.opponentStats}}},
      {"isSkipped", info->isSkipped()},
      {"isGiveUp", info->isGivenUp()},
      {"version", emulator::coreGameVer}};
  if (live.hashKey) played.set("hashKey", *live.hashKey);

  const Reply reply = co_await req::matchOver(played);
  if (!reply.success || reply.val.size() == 0) co_return;
  const Value result = shownMatch->result = reply.val;
  info->setStatistics(result["statistics"]["player"], result["statistics"]["opponent"]);
  result.set("outcome", info->getMatchResult(result));
  // Contains the remaining rush tickets after a skipped match
  if (result["sweepConsume"].isRecord()) grant(result["sweepConsume"]);
  reportMatch(*info, played["statistics"], result);
}

void MatchScene::leave() {
  setBackKey("forbid");
  launch([match = shownMatch]() -> Task<> {
    constexpr double musicVolume = 0.2;
    resources().destroyAll();
    const auto cover = resources().instantiate("Assets/MorvaneRes/Game/UI/Match/Loading/SceneLoading.prefab");
    resources().keepAcrossScenes(*cover);
    co_await waitForNextEndOfFrame();
    setBackKey("common");
    scenes().back({}, {.closesDialogInstead = false, .callsOnExitScene = false, .when = When::Now});
    co_await waitForNextEndOfFrame();
    cover->destroy();
    if (!match->info->isDemoMatch) MusicManager::play(musicVolume);
    match->playerReturned.give(true);
    if (match->result.isRecord()) sendSafely(ReturnedFromMatch, match->result);
  });
}

// ---- The scene as a screen ----

namespace {

struct MatchEntryView : View {
  std::shared_ptr<MatchScene> scene;
};

struct MatchCtrl : CtrlOf<MatchEntryView> {
  void onLoadComplete() override {
    if (!view->scene) view->scene = addPart<MatchScene>(*view, "match", MatchScreen.read(args).as<Match>());
  }
};
SCREEN(MatchScreen, MatchCtrl, "Assets/MorvaneRes/Game/MatchScenes/Main/match_main.tessel");

}  // namespace

MatchScene* MatchScene::current() {
  const SceneInfo* screen = scenes().curSceneInfo();
  const auto* entry = screen ? dynamic_cast<const MatchEntryView*>(screen->view.get()) : nullptr;
  return entry ? entry->scene.get() : nullptr;
}

LABELS({"match_main/match", ""}, {"FightMenu", "skip the scene"}, {"FightMenu/playerName", "on the ball"},
       {"PlayerManager", hiddenLabel}, {"StadiumManager", hiddenLabel}, {"spectators", hiddenLabel});
ROLES({"FightMenu", continueRole});

}  // namespace club::match
