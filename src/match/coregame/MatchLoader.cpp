#include "match/coregame/MatchLoader.h"

#include <limits>

#include "game/match/PlayMatch.h"
#include "host/Session.h"
#include "libs/Debug.h"
#include "libs/Json.h"
#include "match/coregame/Match.h"
#include "match/coregame/SimulatedMatch.h"
#include "tessel/Popups.h"
#include "tessel/SceneStack.h"
#include "tessel/control/MusicManager.h"

namespace club::match {
namespace {

struct LatestWeather {
  const Weather* weather = &findWeather();
};

// If the match names no known weather, the weather of the previous match stays.
const Weather& weatherOf(const MatchInfoModel& info) {
  const std::string name = info.getBaseInfo()[info.usesWeatherAndGrass() ? "weatherTech" : "weather"].text();
  const Weather*& latest = service<LatestWeather>().weather;
  if (const Weather& found = findWeather(name); found.name == name) latest = &found;
  return *latest;
}

// Returns null if the match can't be played.
std::shared_ptr<Match> makeMatch(const Value& record, const MatchContext& context = {}) {
  const auto info = std::make_shared<MatchInfoModel>();
  info->context = context;
  try {
    info->initFrom(record);
    return std::make_shared<Match>(info, std::make_shared<SimulatedMatch>(info), weatherOf(*info));
  } catch (const std::exception& error) {
    echoInfo(std::string("the match can't be played: ") + error.what());
    return nullptr;
  }
}

// Returns the result when the player is back on the current screen.
Task<Value> show(std::shared_ptr<Match> match) {
  MusicManager::stop();
  suspendCurrentScreen();
  scenes().push(MatchLoading.path, {match});
  co_await match->playerReturned;
  co_return match->result;
}

// ---- Stored matches ----

// Simulates the match again, because its score may differ in this version of the game.
bool hasSameScore(const MatchInfoModel& info) {
  constexpr double untilNextPrompt = std::numeric_limits<double>::infinity();
  const Value storedResult = info.getResult();
  if (!storedResult.isRecord()) return true;
  playback::Simulation match(toJson(info.data));
  playback::MatchFrame last;
  while (!match.isOver()) {
    for (playback::MatchFrame& frame : match.advance(untilNextPrompt))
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
    if (const auto match = makeMatch(record, context)) co_return co_await show(match);
    showToast("match_notPlayable");
    co_return Value();
  }

  Task<> replay(Value record, Value version) override {
    const Value stored = record.clone();
    if (stored["baseInfo"].isRecord()) stored["baseInfo"].set("isReplay", true);
    const auto match = canReplay(version) ? makeMatch(stored) : nullptr;
    if (match && (!version.isAbsent() || hasSameScore(*match->info)))
      co_await show(match);
    else
      showToast("videoReplay_expired");
  }
};
REGISTER_MODULE(MatchLoader, MatchLauncher::path);

}  // namespace

void suspendCurrentScreen() {
  scenes().parkCurrentScreen();
  resources().destroyAll();
}

}  // namespace club::match
