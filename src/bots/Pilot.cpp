#include "bots/Pilot.h"

#include <fcntl.h>
#include <unistd.h>

#include <algorithm>
#include <optional>

#include "core/Tables.h"
#include "game/Screens.h"
#include "host/Controls.h"
#include "host/Http.h"
#include "host/Pointer.h"
#include "host/Stage.h"
#include "libs/Durations.h"
#include "libs/Text.h"
#include "match/coregame/MatchScene.h"
#include "terminal/ChoiceNumbers.h"
#include "terminal/PageReader.h"
#include "terminal/Styles.h"
#include "terminal/Touch.h"
#include "tessel/ClickGate.h"
#include "tessel/Dialogs.h"

namespace club::bots {

using namespace terminal;

namespace {

constexpr double maxWait = 60;  // in seconds
constexpr double longestMatch = secondsPerHour;
constexpr double tapInterval = 0.2;  // in seconds
constexpr const char* matchLoadingArea = "MatchLoading/clickArea";

std::string describe(const Page& page) {
  std::string text = pageText(page) + "\ntouches:";
  for (const Choice& choice : choicesOf(page)) text += ' ' + choice.view->objectName;
  return text + '\n';
}

bool isCalled(const Node& node, const std::string& path) {
  const size_t slash = path.rfind('/');
  if (node.objectName != path.substr(slash + 1)) return false;
  return slash == path.npos || (node.parent() && isCalled(*node.parent(), path.substr(0, slash)));
}

std::vector<Choice> choices() {
  return clickGate().isOpen() ? choicesOf(pageOf(stage().root())) : std::vector<Choice>();
}

std::shared_ptr<View> findView(const std::vector<Choice>& choices, const std::string& name) {
  for (const Choice& choice : choices)
    if (isCalled(*choice.view, name)) return choice.view;
  return nullptr;
}

}  // namespace

std::string pageText(Page page) {
  ChoiceNumbers().assign(page);
  std::string text;
  for (const std::string& line : withBarsAtBottom(layOut(std::move(page), {.rows = 1000, .columns = 110}), 0))
    text += rtrim(withoutStyles(line)) + '\n';
  return text;
}

void discardLog() {
  const int nowhere = ::open("/dev/null", O_WRONLY);
  ::dup2(nowhere, STDOUT_FILENO);
  ::close(nowhere);
}

void markTutorialFinished(const Value& progress) {
  for (const auto& [step, row] : tables()["Guide"].entries())
    progress.set(row["type"], std::max(step.num(), progress[row["type"]].num()));
}

void Pilot::wait(double seconds) {
  for (double remaining = seconds; remaining > 0; remaining -= frameTime) {
    http().waitForAll();
    host_.runFrame(frameTime);
  }
}

void Pilot::waitFor(const std::string& description, const std::function<bool()>& isMet) {
  for (double elapsed = 0; !isMet(); elapsed += tapInterval) {
    if (elapsed > maxWait)
      throw StuckError("no " + description + " on " + currentScreenPath() + ":\n" +
                       describe(pageOf(stage().root())));
    wait(tapInterval);
  }
}

std::shared_ptr<View> Pilot::touchableView(const std::string& name) { return findView(choices(), name); }

void Pilot::report(const std::string& action) {
  say_("== " + currentScreenPath() + "\n\n" + pageText(pageOf(stage().root())) + "\n> " + action + "\n\n");
}

void Pilot::tap(const std::string& name) {
  waitFor(name, [&] { return touchableView(name) != nullptr; });
  wait(tapInterval);
  const auto view = touchableView(name);
  if (!view) return tap(name);  // the view has disappeared meanwhile
  report(name);
  club::tap(*view);
  wait(tapInterval);
}

void Pilot::touch(const Choice& choice) {
  report(textOf(choice));
  use(choice, "");
}

void Pilot::write(const std::string& name, const std::string& text) {
  waitFor(name, [&] { return touchableView(name) != nullptr; });
  const auto field = std::dynamic_pointer_cast<InputField>(touchableView(name));
  if (!field || !type(*field, text)) throw StuckError("can't write into " + name);
  report(name + ": " + text);
  wait(tapInterval);
}

void Pilot::waitForScreen(const std::string& screen) {
  waitFor(screen, [&] { return currentScreenPath() == screen; });
}

void Pilot::logIn() {
  waitForScreen(Login.path);
  tap("touchArea");
  waitForScreen(Home.path);
}

void Pilot::closeDialogs() {
  const auto findExit = []() -> std::optional<Choice> {
    const std::vector<Choice> options = choices();
    const auto found = std::ranges::find_if(options, &Choice::onlyContinues);
    if (found != options.end()) return *found;
    const std::vector<Choice> exits = pageOf(stage().root()).exits;
    return options.empty() || exits.empty() ? std::nullopt : std::optional(exits.front());
  };
  for (double elapsed = 0; dialogs().topDialog(); ++elapsed) {
    if (elapsed > maxWait) throw StuckError("the dialogs don't close:\n" + describe(pageOf(stage().root())));
    waitFor("way out", [&] { return !dialogs().topDialog() || findExit(); });
    if (const auto choice = dialogs().topDialog() ? findExit() : std::nullopt) touch(*choice);
    wait(1);
  }
}

// ---- A match ----

// Tries the answers in turn, because the tutorial match may accept only one of them.
void Pilot::makeMatchDecision() {
  std::vector<Choice> answers = choices();
  const bool hasDecision = std::ranges::any_of(answers, isMatchDecision);
  std::erase_if(answers, [&](const Choice& choice) {
    return hasDecision ? !isMatchDecision(choice) : !choice.onlyContinues;
  });
  if (answers.empty()) return;
  touch(answers[triedAnswerCount_ % answers.size()]);
  ++triedAnswerCount_;
}

void Pilot::playMatch() {
  const auto hasBegun = [] { return match::MatchScene::current() != nullptr; };
  waitFor("match", [&] { return hasBegun() || touchableView(matchLoadingArea); });
  if (!hasBegun()) tap(matchLoadingArea);
  waitFor("match", hasBegun);
  playUntil([] { return match::MatchScene::current() == nullptr; });
}

void Pilot::playDrill() {
  waitFor("drill", [] { return currentScreenPath() != Training.path; });
  closeDialogs();
  playUntil([] { return currentScreenPath() == Training.path && !dialogs().topDialog(); });
}

void Pilot::finishMatchOrDrill() {
  if (match::MatchScene::current() || touchableView(matchLoadingArea)) playMatch();
  if (currentScreenPath() == TrainingDrill.path) playDrill();
}

bool Pilot::playUntilTouchable(const std::string& name, double maxSeconds) {
  return playUntil([&] { return touchableView(name) != nullptr; }, maxSeconds);
}

void Pilot::playUntil(const std::function<bool()>& isOver) {
  if (!playUntil(isOver, longestMatch))
    throw StuckError("the match has no end:\n" + describe(pageOf(stage().root())));
}

bool Pilot::playUntil(const std::function<bool()>& isOver, double maxSeconds) {
  for (double elapsed = 0; !isOver(); elapsed += tapInterval) {
    if (elapsed > maxSeconds) return false;
    makeMatchDecision();
    wait(tapInterval);
  }
  return true;
}

}  // namespace club::bots
