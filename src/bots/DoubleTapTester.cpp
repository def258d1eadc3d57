#include "bots/DoubleTapTester.h"

#include <algorithm>
#include <optional>
#include <vector>

#include "host/Pointer.h"
#include "match/coregame/MatchScene.h"
#include "terminal/Touch.h"
#include "tessel/ClickGate.h"
#include "tessel/VmButton.h"

namespace club::bots {

using namespace terminal;

namespace {

constexpr double replyTime = 0.05;       // in seconds
constexpr int tapGaps[] = {2, 4, 6, 9};  // in frames
constexpr int tapLength = 2;             // in frames
constexpr double settlingTime = 1.5;     // in seconds

// Requests that only read data, or collect something that the player has already earned. "eceive" matches
// "receive" and "Receive".
constexpr std::string_view harmlessPathParts[] = {"detail", "eceive", "index", "info",
                                                  "Info",   "list",   "read",  "transport/mark"};

// Compares keys instead of views, because a list may have recreated its rows.
bool isAmong(const std::vector<Choice>& choices, const Choice& choice) {
  return std::ranges::any_of(choices, [&](const Choice& each) {
    return each.key == choice.key && &each.view->root() == &choice.view->root();
  });
}

bool acceptsTouch(const Choice& choice) {
  return clickGate().isOpen() || !dynamic_cast<const VmButton*>(&*choice.view);
}

bool isHarmless(const std::string& request) {
  return std::ranges::any_of(harmlessPathParts,
                             [&](std::string_view word) { return request.find(word) != std::string::npos; });
}

std::set<std::string> clubChanges(const GameServer& server) {
  std::set<std::string> changes;
  for (const ServerRequest& request : server.received)
    if (request.hasChangedState && !isHarmless(request.path))
      for (std::string change = request.path; !changes.insert(change).second;) change += " again";
  return changes;
}

}  // namespace

DoubleTapTester::DoubleTapTester(int level, const std::string& contentFolder)
    : explorer_(level, contentFolder) {
  explorer_.client.server.replyDelay = [] { return replyTime; };
}

void DoubleTapTester::testScreen(const std::string& screen, int depth) {
  explorer_.visit(screen, [&] {
    for (const Choice& first : Explorer::choices())
      explorer_.runInChildProcess([&] { touch(first, screen + ": ", depth); });
  });
}

void DoubleTapTester::touch(const Choice& first, const std::string& path, int depth) {
  const std::vector<Choice> oldChoices = Explorer::choices();
  const std::string name = path + first.view->objectName, firstPath = pathWithoutNumbers(*first.view);
  const auto isNew = [&](const Choice& choice) { return !isAmong(oldChoices, choice); };
  explorer_.client.server.received.clear();
  use(first, "");
  std::optional<Changes> firstTapChanges;
  int waitedFrames = 0;
  for (const int tapGap : tapGaps) {
    explorer_.pilot.wait((tapGap - waitedFrames) * frameTime);
    waitedFrames = tapGap;
    for (const Choice& second : Explorer::choices())
      if ((isNew(second) || pathWithoutNumbers(*second.view) == firstPath) && acceptsTouch(second)) {
        if (!firstTapChanges) firstTapChanges = changesWithoutSecondTap();
        testSecondTap(
            second, *firstTapChanges,
            name + ", and " + Value(tapGap * frameTime).text() + " s later " + second.view->objectName);
      }
  }
  explorer_.pilot.wait(settlingTime);
  if (depth <= 1 || match::MatchScene::current()) return;
  for (const Choice& newChoice : Explorer::choices())
    if (isNew(newChoice)) explorer_.runInChildProcess([&] { touch(newChoice, name + " > ", depth - 1); });
}

DoubleTapTester::Changes DoubleTapTester::changesWithoutSecondTap() {
  return explorer_.collectInChildProcess([&] {
    explorer_.pilot.wait(settlingTime);
    return clubChanges(explorer_.client.server);
  });
}

void DoubleTapTester::testSecondTap(const Choice& second, const Changes& firstTapChanges,
                                    const std::string& taps) {
  explorer_.runInChildProcess([&] {
    pointer().press(*second.view);
    explorer_.pilot.wait(tapLength * frameTime);
    pointer().release();
    explorer_.pilot.wait(settlingTime);
    for (const std::string& change : clubChanges(explorer_.client.server))
      if (!firstTapChanges.contains(change)) explorer_.note("found", taps + ": " + change);
  });
}

}  // namespace club::bots
