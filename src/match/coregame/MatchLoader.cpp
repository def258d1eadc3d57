#include "match/coregame/MatchLoader.h"

#include "game/match/PlayMatch.h"
#include "game/match/Weather.h"
#include "libs/Debug.h"
#include "libs/Json.h"
#include "match/coregame/MatchScene.h"
#include "match/coregame/SimulatedMatch.h"
#include "tessel/Popups.h"
#include "tessel/SceneStack.h"
#include "tessel/control/MusicManager.h"

namespace club::match {
namespace {

constexpr const char* loadingScreen = "Assets/MorvaneRes/Game/UI/Match/Loading/MatchLoading.tessel";

struct ResourceState {
  bool areObjectsSaved = false;
};

bool prepare(const Value& record, const MatchContext& context) {
  const auto info = MatchInfoModel::getInstance();
  info->isDemoMatch = false;
  info->context = context;
  try {
    info->initWithProtocol(record);
    latestMatch() = {.runner = std::make_shared<SimulatedMatch>(info), .result = {}};
    return true;
  } catch (const std::exception& error) {
    echoInfo(std::string("the match can't be played: ") + error.what());
    return false;
  }
}

void setCurrentWeather(const MatchInfoModel& info) {
  match::setCurrentWeather(
      info.getBaseInfo()[info.isUseWeatherGrassTech() ? "weatherTech" : "weather"].text());
}

void enter() {
  MusicManager::stop();
  setCurrentWeather(*MatchInfoModel::getInstance());
  suspendCurrentScreen();
  scenes().loadScene(loadingScreen);
}

// ---- Stored matches ----

// Simulates the match again, because its score may differ in this version of the game.
bool hasSameScore(const Value& record) {
  const Value storedResult = record["result"];
  if (!storedResult.isRecord()) return true;
  playback::Simulation match(toJson(MatchInfoModel::getInstance()->data));
  playback::MatchFrame last;
  while (!match.isOver()) {
    for (playback::MatchFrame& frame : match.advance(1e9))
      if (frame.keyFrame) last = std::move(frame);
    for (const auto kind :
         {playback::PromptKind::Choice, playback::PromptKind::Shot, playback::PromptKind::Stoppage})
      match.answer(kind);
  }
  return last.keyFrame->playerScore == storedResult["player"]["score"].toint() &&
         last.keyFrame->opponentScore == storedResult["opponent"]["score"].toint();
}

struct MatchLoader : MatchLauncher {
  Task<Value> play(Value record, MatchContext context) override {
    stored::MatchResult.set({});
    if (!prepare(record, context)) {
      showToast("match_notPlayable");
      co_return Value();
    }
    const Deferred<Value> result = latestMatch().result;
    enter();
    co_return co_await result;
  }

  Task<> replay(Value record, Value version) override {
    const Value match = record.clone();
    if (match["baseInfo"].isRecord()) match["baseInfo"].set("isReplay", true);
    if (!canReplay(version) || !prepare(match, {}) || (version.isAbsent() && !hasSameScore(match))) {
      showToast("videoReplay_expired");
      co_return;
    }
    const Deferred<Value> result = latestMatch().result;
    enter();
    co_await result;
  }
};
REGISTER_MODULE(MatchLoader, MatchLauncher::path);

}  // namespace

void suspendCurrentScreen() {
  scenes().cacheHandle();
  resources().destroyAll();
  if (!std::exchange(service<ResourceState>().areObjectsSaved, true)) resources().saveCurObjects();
}

}  // namespace club::match
