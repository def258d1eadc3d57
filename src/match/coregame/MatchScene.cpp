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

namespace club::match {

LatestMatch& latestMatch() { return service<LatestMatch>(); }

MatchScene::MatchScene()
    : info(MatchInfoModel::getInstance()),
      runner(latestMatch().runner),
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

MatchScene* MatchScene::current() {
  const SceneInfo* screen = scenes().curSceneInfo();
  return screen ? dynamic_cast<MatchScene*>(screen->view.get()) : nullptr;
}

void MatchScene::onDestroy() { playback.destroy(); }

void MatchScene::onStarted() {
  latestMatch().hasLoaded = true;
  runner->begin(*this);
}

void MatchScene::update() {
  const Time& time = host().time;
  playback.advance(time.gameDelta, time.realDelta);
}

// ---- The end ----

void MatchScene::finishMatch(MatchEndReason reason) {
  if (std::exchange(isEnding_, true)) return;
  playback.stopMatch();
  if (reason != MatchEndReason::Whistle) commentary->queue.stop();
  display->closePromptsAndDialogs();
  setBackKey("match");
  if (reason == MatchEndReason::Skip) info->setIsSkipMatch(true);
  if (reason == MatchEndReason::GiveUp) info->setIsGiveUpMatch(true);
  MatchInfoModel::clearInstance();
  launch(end(sharedThis<MatchScene>()));
}

Task<> MatchScene::end(std::shared_ptr<MatchScene> self) {
  Value result;
  if (info->isReplay()) {
    const Value storedResult = info->getResult();
    const playback::KeyFrame& last = playback.live.keyFrame;
    info->setStatistics(storedResult.has("player") ? storedResult["player"] : last.playerStats,
                        storedResult.has("opponent") ? storedResult["opponent"] : last.opponentStats);
    stored::MatchResult.set({});  // otherwise, the result of an earlier match would be shown
    co_await self->display->showResultPages();
  } else if (!info->isDemoMatch) {
    result = co_await submitResult();
    if (!result.isAbsent()) co_await self->display->showResultPages();
  }
  self->leave(result);
}

Task<Value> MatchScene::submitResult() {
  const playback::LiveMatch& live = playback.live;
  const Value operations = runner->operations();
  info->addOperationData(operations);
  Value match = {
      {"ops", operations},
      {"statistics", {{"player", live.keyFrame.playerStats}, {"opponent", live.keyFrame.opponentStats}}},
      {"isSkipped", info->isSkipMatch()},
      {"isGiveUp", info->isGiveUpMatch()},
      {"version", emulator::coreGameVer}};
  if (live.hashKey) match.set("hashKey", *live.hashKey);

  const Reply reply = co_await req::matchOver(match);
  if (!reply.success || reply.val.size() == 0) co_return Value();
  const Value result = reply.val;
  result.set("hasSettle", false);
  stored::MatchResult.set(result);
  info->setStatistics(result["statistics"]["player"], result["statistics"]["opponent"]);
  if (result["sweepConsume"].isRecord()) grant(result["sweepConsume"]);
  reportMatch(*info, match["statistics"], result);
  co_return result;
}

void MatchScene::leave(Value result) {
  setBackKey("forbid");
  launch([matchResult = latestMatch().result, result, info = info]() -> Task<> {
    constexpr double musicVolume = 0.2;
    const int outcome = result.isAbsent() ? 0 : info->getMatchResult();
    resources().destroyAll();
    const auto cover = resources().instantiate("Assets/MorvaneRes/Game/UI/Match/Loading/SceneLoading.prefab");
    resources().keepAcrossScenes(*cover);
    co_await waitForNextEndOfFrame();
    setBackKey("common");
    scenes().back({}, {.closesDialogInstead = false, .callsOnExitScene = false, .when = When::Now});
    co_await waitForNextEndOfFrame();
    cover->destroy();
    if (!info->isDemoMatch) MusicManager::play(musicVolume);
    matchResult.give(result);
    if (!result.isAbsent()) sendSafely(ReturnedFromMatch, outcome, info->getMatchType());
  });
}

// ---- The scene as a screen ----

REGISTER_VIEW(MatchScene, "ui/scene/match/MatchEntryView",
              "Assets/MorvaneRes/Game/MatchScenes/Main/match_main.tessel");

struct MatchCtrl : CtrlOf<MatchScene> {};
REGISTER_MODULE(MatchCtrl, "ui/controllers/match/MatchCtrl");

LABELS({"FightMenu", "skip the scene"}, {"FightMenu/playerName", "on the ball"},
       {"PlayerManager", hiddenLabel}, {"StadiumManager", hiddenLabel}, {"spectators", hiddenLabel});
ROLES({"FightMenu", continueRole});

}  // namespace club::match
