#include "game/match/PlayMatch.h"

#include <stdexcept>

#include "emulator/Version.h"
#include "game/account/LevelNotices.h"
#include "tessel/SceneStack.h"
#include "tessel/VmButton.h"

namespace club::match {
namespace {

template <class T>
std::shared_ptr<T> requireModule(const char* path) {
  if (auto found = modules().make<T>(path)) return found;
  throw std::runtime_error("this program has no module for matches");
}

}  // namespace

Task<Value> playMatch(Value record, MatchContext context) {
  const auto player = requireModule<MatchLauncher>(MatchLauncher::path);
  const LevelNoticePause notices;
  co_await TaskOwnerChange{nullptr};  // this task must outlive the current screens
  const Value result = co_await player->play(record, context);
  co_await TaskOwnerChange{scenes().curSceneInfo()};
  co_return result;
}

Task<> replay(Value record, Value version) {
  const auto player = requireModule<MatchLauncher>(MatchLauncher::path);
  co_await player->replay(record, version);
}

// The reply is the match itself, or a record with the match in `video`.
Task<> replay(Request request, Value version) {
  const Reply reply = co_await std::move(request);
  const Value record = reply.val.has("video") ? reply.val["video"] : reply.val;
  if (reply.success && record.isRecord()) co_await replay(record, version);
}

// If the version is missing, `replay` compares the scores instead.
bool canReplay(const Value& version) { return version.isAbsent() || version.num() == emulator::coreGameVer; }

void setUpReplayButton(VmButton& button, Node& expired, const Value& version,
                       std::function<Request()> makeRequest) {
  // `num()` returns 0 for a missing version, which hides the button.
  const bool canBePlayed = canReplay(version.num());
  button.show(canBePlayed);
  expired.show(!canBePlayed);
  button.onClick([=] { launch(replay(makeRequest(), version)); });
}

Task<> playDemoMatch() {
  const auto player = requireModule<RouteHandler>(DemoMatch.path);
  co_await player->go({});
}

}  // namespace club::match
