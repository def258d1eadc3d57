#include "bots/DoubleTaps.h"

#include <algorithm>
#include <optional>
#include <utility>
#include <vector>

#include "host/Pointer.h"
#include "libs/Text.h"
#include "match/coregame/MatchScene.h"
#include "terminal/Touch.h"
#include "tessel/ClickGate.h"
#include "tessel/VmButton.h"

namespace club::terminal {
namespace {

constexpr double frameTime = 1.0 / 32;   // s
constexpr double answerTakes = 0.05;     // s: there's time to touch something before it, and after it
constexpr int between[] = {2, 4, 6, 9};  // frames: 0.06 to 0.28 s
constexpr int fingerLies = 2;            // frames
constexpr double settled = 1.5;          // s, until all that follows has happened

// He looks at something, marks it, or collects what is his. By parts of the requests' names.
constexpr std::string_view harmless[] = {"detail", "eceive", "index", "info",
                                         "Info",   "list",   "read",  "transport/mark"};

// Rows are made anew, and stay what they were: what counts is the screen or dialog, and the place there.
bool isAmong(const std::vector<Choice>& all, const Choice& choice) {
  return std::ranges::any_of(all, [&](const Choice& other) {
    return other.key == choice.key && &other.view->root() == &choice.view->root();
  });
}

// The gate is the same for all buttons.
bool isTaken(const Choice& choice) {
  return clickGate().open() || !dynamic_cast<const VmButton*>(&*choice.view);
}

bool isHarmless(const std::string& request) {
  return std::ranges::any_of(harmless,
                             [&](std::string_view part) { return request.find(part) != std::string::npos; });
}

// What has changed the club since the first touch. What was done twice counts twice.
std::set<std::string> deeds(const GameServer& server) {
  std::set<std::string> all;
  for (const ServerRequest& request : server.received)
    if (request.hasChanges && !isHarmless(request.path))
      for (std::string deed = request.path; !all.insert(deed).second;) deed += " again";
  return all;
}

}  // namespace

DoubleTaps::DoubleTaps(int level, const std::string& content) : explorer_(level, content) {
  explorer_.client.server.replyDelay = [] { return answerTakes; };
}

void DoubleTaps::tryAll(const std::string& screen, int deep) {
  explorer_.visit(screen, [&] {
    for (const Choice& first : Explorer::choices())
      explorer_.runInCopy([&] { touch(first, screen + ": ", deep); });
  });
}

void DoubleTaps::touch(const Choice& first, const std::string& way, int deep) {
  const std::vector<Choice> before = Explorer::choices();
  const std::string name = way + first.view->name, place = pathOf(*first.view);
  const auto hasComeUp = [&](const Choice& choice) { return !isAmong(before, choice); };
  explorer_.client.server.received.clear();
  use(first, "");
  std::optional<Words> alone;  // what the first touch does by itself, once that counts
  int waited = 0;
  for (const int moment : between) {
    explorer_.pilot.wait((moment - std::exchange(waited, moment)) * frameTime);
    for (const Choice& second : Explorer::choices())
      if ((hasComeUp(second) || pathOf(*second.view) == place) && isTaken(second)) {
        if (!alone) alone = outcome();
        tapAgain(second, *alone,
                 name + ", and " + Value(moment * frameTime).text() + " s later " + second.view->name);
      }
  }
  explorer_.pilot.wait(settled);
  if (deep <= 1 || match::MatchScene::current()) return;
  for (const Choice& next : Explorer::choices())
    if (hasComeUp(next)) explorer_.runInCopy([&] { touch(next, name + " > ", deep - 1); });
}

DoubleTaps::Words DoubleTaps::outcome() {
  return explorer_.resultOf([&] {
    explorer_.pilot.wait(settled);
    return deeds(explorer_.client.server);
  });
}

void DoubleTaps::tapAgain(const Choice& second, const Words& alone, const std::string& what) {
  explorer_.runInCopy([&] {
    pointer().press(*second.view);
    explorer_.pilot.wait(fingerLies * frameTime);
    pointer().release();
    explorer_.pilot.wait(settled);
    for (const std::string& deed : deeds(explorer_.client.server))
      if (!alone.contains(deed)) explorer_.note("found", what + ": " + deed);
  });
}

}  // namespace club::terminal
