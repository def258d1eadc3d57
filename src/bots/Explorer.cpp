#include "bots/Explorer.h"

#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cerrno>
#include <exception>
#include <filesystem>
#include <fstream>
#include <system_error>
#include <thread>

#include "game/Screens.h"
#include "game/pay/Currency.h"
#include "host/Stage.h"
#include "match/coregame/MatchScene.h"
#include "rules/TableConstants.h"
#include "terminal/PageReader.h"
#include "terminal/PlainText.h"
#include "terminal/Terminal.h"
#include "terminal/Touch.h"
#include "tessel/SceneStack.h"
#include "tessel/StoreKeys.h"
#include "tessel/dialog/DialogView.h"
#include "trial/FixedStartDate.h"
#include "trial/Managers.h"
#include "trial/guild/Guilds.h"

namespace club::bots {

using namespace terminal;

namespace {

constexpr double openingTime = 1.5;  // in seconds
constexpr int anyChildProcess = -1;

void makeRich(const TrialClub& club) {
  using namespace CommonConstants;
  constexpr int balance = 5'000'000, ticketCount = 1000;
  for (const Currency& currency : currencies()) club.info.set(currency.key, balance);
  for (const int id : {TrainItemId, SweepItemId, SkillItemId, OneTicket, TenTicket})
    club.give({{"item", Value::list({{{"id", id}, {"num", ticketCount}}})}});
  joinGuild(club, "4", GuildRole::Leader);
}

}  // namespace

std::string pathWithoutNumbers(const Node& node) {
  const std::string name = isAllDigits(node.objectName) ? "#" : node.objectName;
  return node.parent() && node.parent()->parent() ? pathWithoutNumbers(*node.parent()) + '/' + name : name;
}

Explorer::Explorer(int level, const std::string& contentFolder)
    : client(level, {.folder = folder_.path, .contentFolder = contentFolder}, {.date = fixedStartDate}) {
  makeRich(TrialClub(client.clubState));
  pilot.logIn();
  pilot.wait(openingTime);
  markTutorialFinished(stored::PlayerGuide.get());
  managers();  // creates the managers once instead of in every child process
}

void Explorer::visit(const std::string& screen, const std::function<void()>& work) {
  if (screensByChildProcess_.size() >= std::max(1U, std::thread::hardware_concurrency()))
    waitForChildProcess(anyChildProcess);
  startChildProcess(screen, [&] {
    discardLog();
    show(screen);
    work();
  });
}

void Explorer::show(const std::string& screen) {
  open(screen);
  pilot.wait(openingTime);
  // A dialog needs a screen below it, so it opens again above the home screen.
  if (!dynamic_cast<const DialogView*>(&*scenes().curSceneInfo()->view)) return;
  scenes().change(Home.path);
  pilot.wait(openingTime);
  scenes().pushDialog(screen);
  pilot.wait(openingTime);
}

std::vector<Choice> Explorer::choices() {
  std::vector<Choice> result = choicesOf(pageOf(stage().root()));
  std::set<std::string> paths;
  std::erase_if(result, [&](const Choice& choice) {
    const View& view = *choice.view;
    const bool needsDrag = (view.handledMessageMask & View::Drag) && view.accepts(View::Drag);
    const bool isChosen = choice.isChosen() || joined(choice.cellsInRow).states.contains(State::Chosen);
    const bool isExcluded = needsValue(view) || needsDrag || isSwipe(choice) || isChosen;
    return isExcluded || !paths.insert(pathWithoutNumbers(view)).second;
  });
  return result;
}

void Explorer::follow(const std::string& screen, const Touch& touch) {
  for (const Choice& choice : choices()) runInChildProcess([&] { follow(choice, screen, touch, true); });
}

void Explorer::follow(const Choice& choice, const std::string& parentPath, const Touch& touch,
                      bool isOnScreen) {
  const std::string path = parentPath + " > " + textOf(choice);
  const std::vector<Choice> oldChoices = choices();
  // A row may open or select an offer.
  const bool mayLeadToCosts = choice.hasConsequences || (isOnScreen && !choice.cellsInRow.empty());
  if (!touch(choice, path) || !mayLeadToCosts || match::MatchScene::current()) return;
  for (const Choice& newChoice : choices())
    if (std::ranges::count(oldChoices, newChoice.key, &Choice::key) == 0)
      runInChildProcess([&] { follow(newChoice, path, touch, false); });
}

// ---- Child processes ----

void Explorer::runInChildProcess(const std::function<void()>& work) {
  waitForChildProcess(startChildProcess(currentScreenPath(), work));
}

std::set<std::string> Explorer::collectInChildProcess(const std::function<std::set<std::string>()>& work) {
  const std::string answerKind = "answer to " + std::to_string(::getpid());
  std::filesystem::remove(folder_.path + '/' + answerKind);
  runInChildProcess([&] {
    for (const std::string& word : work()) note(answerKind, word);
  });
  return notes(answerKind);
}

int Explorer::startChildProcess(const std::string& screen, const std::function<void()>& work) {
  const pid_t pid = ::fork();
  if (pid < 0) throw std::system_error(errno, std::generic_category(), "fork");
  if (pid > 0) {
    screensByChildProcess_[pid] = screen;
    return pid;
  }
  screensByChildProcess_.clear();
  try {
    work();
  } catch (const std::exception& error) {
    note("broken", screen + ": " + error.what());
  }
  ::_exit(0);
}

void Explorer::waitForChildProcess(int pid) {
  int status = 0;
  const auto ended = screensByChildProcess_.extract(::waitpid(pid, &status, 0));
  if (!ended.empty() && WIFSIGNALED(status))
    note("broken", ended.mapped() + " by signal " + std::to_string(WTERMSIG(status)));
}

void Explorer::note(const std::string& kind, const std::string& text) {
  if (!writtenNotes_.emplace(kind, text).second) return;
  std::ofstream(folder_.path + '/' + kind, std::ios::app) << text + '\n';
}

std::set<std::string> Explorer::notes(const std::string& kind) {
  while (!screensByChildProcess_.empty()) waitForChildProcess(anyChildProcess);
  std::ifstream file(folder_.path + '/' + kind);
  std::set<std::string> lines;
  for (std::string line; std::getline(file, line);) lines.insert(line);
  return lines;
}

}  // namespace club::bots
