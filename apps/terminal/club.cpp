// The game's main program. `--help` explains the options.
//
// If the input or output isn't a terminal, the program plays the tutorial by itself, as a test.
#include <fcntl.h>
#include <sys/stat.h>
#include <unistd.h>

#include <CLI/CLI.hpp>
#include <array>
#include <cerrno>
#include <chrono>
#include <cmath>
#include <csignal>
#include <cstdio>
#include <cstring>
#include <iostream>
#include <optional>
#include <string>
#include <thread>
#include <vector>

#include "bots/Newcomer.h"
#include "core/Config.h"
#include "core/TableConstants.h"
#include "terminal/ComputerClock.h"
#include "terminal/GameFolder.h"
#include "terminal/Keyboard.h"
#include "terminal/Terminal.h"
#include "terminal/TrialClient.h"
#include "trial/SavedClub.h"
#include "trial/TemporaryFolder.h"

using namespace club;

namespace {

constexpr auto frameTime = std::chrono::milliseconds(33);

// `playByItself` catches these signals, so that it can delete its temporary folder.
constexpr std::array endSignals{SIGINT, SIGTERM, SIGHUP, SIGPIPE};
volatile std::sig_atomic_t endedBy = 0;
struct Ended {};

constexpr int newcomer = 0;

struct Wishes {
  HostOptions options;
  std::string server, folder;
  int level = newcomer;
  bool beginsAgain = false;
};

std::string savingHelp(int level) {
  std::string usual = "the folder that you name";
  try {
    usual = terminal::defaultGameFolder(level);
  } catch (const std::exception&) {  // the user has no home folder
  }
  return "Your club is saved in " + usual +
         ", or in FOLDER if you name one.\n"
         "To back it up, copy that folder while the game is closed. To play the copy, name it as FOLDER.";
}

void read(CLI::App& program, int argc, char** argv, Wishes& wishes) {
  const CLI::Validator isGiven([](const std::string& word) { return word.empty() ? "is empty" : ""; }, "");
  program.add_option("FOLDER", wishes.folder, "Where to save the game")->check(isGiven)->option_text(" ");
  program.add_flag("--new", wishes.beginsAgain, "Begin a new game. The old one is kept.");
  CLI::Option* const level =
      program.add_option("--level", wishes.level, "Play a club that has already reached this level")
          ->check(CLI::Range(newcomer, maxPlayerLevel))
          ->option_text("NUMBER");
  program.add_option("--server", wishes.server, "Play on the account server at this address")
      ->check(isGiven)
      ->option_text("URL")
      ->excludes(level);
  program.add_option("--edition", wishes.options.flags, "Play this edition of the game, such as lang_orv")
      ->check(isGiven)
      ->option_text("NAME")
      ->allow_extra_args(false);
  program.footer([&wishes] { return savingHelp(wishes.level); });
  program.parse(argc, argv);
  if (!wishes.server.empty()) wishes.server = withTrailingSlash(wishes.server);
}

std::FILE* redirectOutputTo(const std::string& log) {
  std::FILE* const screen = ::fdopen(::dup(STDOUT_FILENO), "w");
  ::unlink(log.c_str());  // the old log may be readable by other users
  if (!screen || !std::freopen(log.c_str(), "w", stdout) || ::dup2(STDOUT_FILENO, STDERR_FILENO) < 0)
    throw std::runtime_error("Can't write " + log + ": " + std::strerror(errno) + '.');
  std::setvbuf(stdout, nullptr, _IOLBF, BUFSIZ);
  std::puts(terminal::logHeader);
  return screen;
}

void take(const terminal::Keyboard::InputEvent& typed, terminal::Keyboard& keyboard,
          terminal::Terminal& terminal) {
  using Key = terminal::Keyboard::Key;
  switch (typed.key) {
    case Key::None: return;
    case Key::Leave: return terminal.leave();
    case Key::End: return host().quit();
    case Key::Pause: terminal.clear(); return keyboard.pause();
    case Key::Back: return terminal.redraw();
    case Key::PasteTruncated: return terminal.say("Only the first ten pasted lines were used.");
    default: return terminal.press(typed);
  }
}

std::string saveWarning(const terminal::TrialClient& client) {
  const std::string& why = client.host.preferences.saveError();
  if (!client.saveError.empty() || why.empty()) return client.saveError;
  return "Your login and your settings can't be saved: " + why + '.';
}

void saveAgain(terminal::TrialClient& client) {
  if (!client.saveError.empty()) client.save();
  if (!client.host.preferences.saveError().empty()) client.host.preferences.flush();
}

void playByHand(terminal::TrialClient& client, std::FILE* screen, const std::string& news) {
  Host& host = client.host;
  terminal::Terminal terminal(host, screen);
  if (!news.empty()) terminal.say(news);
  terminal::Keyboard keyboard(STDIN_FILENO);
  terminal::Moment last = terminal::now();
  while (!host.quits()) {
    std::this_thread::sleep_for(frameTime);
    const terminal::Moment now = terminal::now();
    if (std::floor(now.running) > std::floor(last.running)) saveAgain(client);
    terminal::runFrame(host, std::exchange(last, now), now);
    terminal.warn(saveWarning(client));
    terminal.draw(keyboard.partialLine());
    take(keyboard.next(), keyboard, terminal);
  }
}

std::string archiveNotice(const std::string& folder) {
  if (isSavedClubDamaged(Files(folder + "/game")))
    return "Your old club is damaged. Its files are in " + folder + '.';
  return "Your old game is saved. Name the folder " + folder + " to play it.";
}

std::string loadingNotice(const terminal::TrialClient& client, int requestedLevel) {
  const bool isLevelIgnored = client.loadError.empty() && client.club["lvl"].num() < requestedLevel;
  return isLevelIgnored
             ? "This folder already had a club, so --level was ignored. Add --new to start a new club."
             : client.loadError;
}

int playByHand(Wishes wishes) {
  const terminal::GameFolder folder(wishes.folder.empty() ? terminal::defaultGameFolder(wishes.level)
                                                          : wishes.folder);
  const std::string old = wishes.beginsAgain ? folder.archiveGame() : "";
  std::FILE* const screen = redirectOutputTo(folder.log);
  wishes.options.folder = folder.game;
  wishes.options.seed = static_cast<uint64_t>(std::time(nullptr));
  terminal::TrialClient client(wishes.level, wishes.options, wishes.server, true);
  client.server.recordsRequests = false;
  playByHand(client, screen, old.empty() ? loadingNotice(client, wishes.level) : archiveNotice(old));
  if (wishes.server.empty()) client.save();
  if (!client.saveError.empty()) throw std::runtime_error(client.saveError + " Your last steps are lost.");
  return 0;
}

int playByItself(Wishes wishes) {
  for (const int each : endSignals) std::signal(each, [](int signal) { endedBy = signal; });
  const TemporaryFolder own;
  std::optional<terminal::GameFolder> forLog;
  if (!wishes.folder.empty()) forLog.emplace(wishes.folder);
  std::FILE* const screen = redirectOutputTo(forLog ? forLog->log : own.path + "/log.txt");
  wishes.options.folder = own.path;
  terminal::TrialClient client(newcomer, wishes.options, wishes.server);
  const auto say = [&](const std::string& text) {
    std::fputs(text.c_str(), screen);
    if (endedBy != 0) throw Ended();
  };
  terminal::Pilot pilot(client.host, say);
  try {
    terminal::playAsNewcomer(pilot);
    say("A new player gets through.\n");
    return 0;
  } catch (const terminal::StuckError& stuck) {
    std::fprintf(screen, "Stuck: %s", stuck.what());
    return 1;
  } catch (const Ended&) {
    return 128 + endedBy;
  }
}

// Opens /dev/null for any standard stream that is closed. Otherwise, a saved file could get the descriptor of
// standard output, and the program would print into it.
void openUsualFiles() {
  int file = STDIN_FILENO;
  while (file >= 0 && file <= STDERR_FILENO) file = ::open("/dev/null", O_RDWR);
  ::close(file);
}

}  // namespace

int main(int argc, char** argv) {
  openUsualFiles();
  ::umask(S_IRWXG | S_IRWXO);  // other users must not read the saved game or the log
  const bool byHand = ::isatty(STDIN_FILENO) && ::isatty(STDOUT_FILENO);
  const int errors = ::dup(STDERR_FILENO);
  Wishes wishes{.options = {.content = PROJECT_DIR}};
  CLI::App program("Club: run a football club and play its matches, in a terminal");
  try {
    read(program, argc, argv, wishes);
  } catch (const CLI::ParseError& problem) {
    return program.exit(problem) == 0 ? 0 : 2;
  }
  if (!byHand && wishes.level != newcomer) {
    std::cerr << "Without a terminal, the game plays a new club by itself, so leave out --level.\n";
    return 2;
  }
  try {
    return byHand ? playByHand(std::move(wishes)) : playByItself(std::move(wishes));
  } catch (const std::exception& problem) {
    ::dprintf(errors, "%s\n", problem.what());
    return 1;
  }
}
