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

#include "bots/Newcomer.h"
#include "core/Config.h"
#include "rules/TableConstants.h"
#include "terminal/ComputerClock.h"
#include "terminal/GameFolder.h"
#include "terminal/MatchView.h"
#include "terminal/Styles.h"
#include "terminal/Terminal.h"
#include "terminal/TerminalInput.h"
#include "terminal/TrialClient.h"
#include "trial/SavedClub.h"
#include "trial/TemporaryFolder.h"

using namespace club;

namespace {

// A page takes several frames to open, so frames are shorter right after a key press.
constexpr auto usualFrameTime = std::chrono::milliseconds(33), shortFrameTime = std::chrono::milliseconds(10);

// `playByItself` catches these signals, so that it can delete its temporary folder.
constexpr std::array endSignals{SIGINT, SIGTERM, SIGHUP, SIGQUIT, SIGPIPE};
volatile std::sig_atomic_t endedBy = 0;
struct EndedBySignal {};

constexpr int newcomer = 0;

struct Arguments {
  HostOptions options;
  std::string server, folder;
  int level = newcomer;
  bool startsNewGame = false;
};

std::string saveFolderHelp(int level) {
  std::string folder = "the folder that you name";
  try {
    folder = terminal::defaultGameFolder(level);
  } catch (const std::exception&) {  // the user has no home folder
  }
  return "Your club is saved in " + folder +
         ", or in FOLDER if you name one.\n"
         "To back it up, copy that folder while the game is closed. To play the copy, name it as FOLDER.";
}

void read(CLI::App& program, int argc, char** argv, Arguments& arguments) {
  const CLI::Validator isNotEmpty([](const std::string& word) { return word.empty() ? "is empty" : ""; }, "");
  program.add_option("FOLDER", arguments.folder, "Where to save the game")
      ->check(isNotEmpty)
      ->option_text(" ");
  program.add_flag("--new", arguments.startsNewGame, "Begin a new game. The old one is kept.");
  CLI::Option* const level =
      program.add_option("--level", arguments.level, "Play a club that has already reached this level")
          ->check(CLI::Range(newcomer, maxPlayerLevel))
          ->option_text("NUMBER");
  const CLI::Validator isWebAddress(
      [](const std::string& word) {
        return word.starts_with("http://") || word.starts_with("https://")
                   ? ""
                   : "must begin with http:// or https://";
      },
      "");
  program.add_option("--server", arguments.server, "Play on the account server at this address")
      ->check(isWebAddress)
      ->option_text("URL")
      ->excludes(level);
  program.add_option("--edition", arguments.options.flags, "Play this edition of the game, such as lang_orv")
      ->check(isNotEmpty)
      ->option_text("NAME")
      ->allow_extra_args(false);
  program.footer([&arguments] { return saveFolderHelp(arguments.level); });
  program.parse(argc, argv);
  if (!arguments.server.empty()) arguments.server = withTrailingSlash(arguments.server);
}

std::FILE* redirectOutputTo(const std::string& log) {
  std::FILE* const screen = ::fdopen(::dup(STDOUT_FILENO), "w");
  ::unlink(log.c_str());  // the old log may be readable by other users
  if (!screen || !std::freopen(log.c_str(), "w", stdout) || ::dup2(STDOUT_FILENO, STDERR_FILENO) < 0)
    throw std::runtime_error("Can't write " + log + ": " + std::strerror(errno) + '.');
  std::setvbuf(stdout, nullptr, _IOLBF, BUFSIZ);
  return screen;
}

void handleEvent(const terminal::TerminalInput::InputEvent& event, terminal::TerminalInput& input,
                 terminal::Terminal& terminal) {
  using Key = terminal::TerminalInput::Key;
  switch (event.key) {
    case Key::None: return;
    case Key::Leave: return terminal.leave();
    case Key::Terminate: return host().quit();
    case Key::Suspend: terminal.switchToShell(); return input.pause();
    case Key::Redraw: return terminal.redraw();
    case Key::PasteTruncated: return terminal.say("Only the first ten pasted lines were used.");
    default:
      if (terminal.endsTyping(event)) {
        terminal.setTypedText(input.partialInput());
        input.clearPartialInput();
      }
      return terminal.handleInput(event);
  }
}

// A key that is held down can repeat faster than the game draws.
void takeInput(terminal::TerminalInput& input, terminal::Terminal& terminal) {
  constexpr int maxEvents = 100;
  for (int count = 0; count < maxEvents; ++count) {
    input.isWritingText = terminal.isWritingText();
    const terminal::TerminalInput::InputEvent event = input.next();
    handleEvent(event, input, terminal);
    if (!event.onlyMoves() || terminal.isMovingSlider()) return;
  }
}

std::string saveWarning(const terminal::TrialClient& client) {
  const std::string& problem = client.host.preferences.saveError();
  if (!client.saveError.empty() || problem.empty()) return client.saveError;
  return "Your login and your settings can't be saved: " + problem + '.';
}

void saveAgain(terminal::TrialClient& client) {
  if (!client.saveError.empty()) client.save();
  if (!client.host.preferences.saveError().empty()) client.host.preferences.requestSave();
}

void playByHand(terminal::TrialClient& client, std::FILE* screen, const std::string& notice) {
  Host& host = client.host;
  terminal::Terminal terminal(host, screen);
  if (!notice.empty()) terminal.say(notice);
  terminal::TerminalInput input(STDIN_FILENO);
  terminal::Moment last = terminal::now();
  while (!host.isQuitting()) {
    const bool isPageExpected = input.hasRecentInput() && !terminal::isWatchingMatch();
    input.wait(isPageExpected ? shortFrameTime : usualFrameTime);
    const terminal::Moment now = terminal::now();
    if (std::floor(now.running) > std::floor(last.running)) saveAgain(client);
    terminal::runFrame(host, std::exchange(last, now), now);
    terminal.warn(saveWarning(client));
    takeInput(input, terminal);
    terminal.draw(input.partialInput());
  }
}

std::string archiveNotice(const std::string& folder) {
  if (isSavedClubUnreadable(Files(folder + "/game")))
    return "Your old club is damaged. Its files are in " + folder + '.';
  return "Your old game is saved. Name the folder " + folder + " to play it.";
}

std::string loadingNotice(const terminal::TrialClient& client, int requestedLevel) {
  const bool isLevelIgnored = client.loadWarning.empty() && client.clubInfo["lvl"].num() < requestedLevel;
  return isLevelIgnored
             ? "This folder already had a club, so --level was ignored. Add --new to start a new club."
             : client.loadWarning;
}

int playByHand(Arguments arguments) {
  const terminal::GameFolder folder(arguments.folder.empty() ? terminal::defaultGameFolder(arguments.level)
                                                             : arguments.folder);
  const std::string archivePath = arguments.startsNewGame ? folder.moveGameToArchive() : "";
  std::FILE* const screen = redirectOutputTo(folder.log);
  arguments.options.folder = folder.game;
  arguments.options.seed = static_cast<uint64_t>(std::time(nullptr));
  terminal::TrialClient client(arguments.level, arguments.options,
                               {.otherServer = arguments.server, .savesClub = true});
  client.server.recordsRequests = false;
  playByHand(client, screen,
             archivePath.empty() ? loadingNotice(client, arguments.level) : archiveNotice(archivePath));
  if (arguments.server.empty()) client.save();
  if (!client.saveError.empty()) throw std::runtime_error(client.saveError + " Your last steps are lost.");
  return 0;
}

int playByItself(Arguments arguments) {
  for (const int each : endSignals) std::signal(each, [](int signal) { endedBy = signal; });
  const TemporaryFolder temporaryFolder;
  std::optional<terminal::GameFolder> logFolder;
  if (!arguments.folder.empty()) logFolder.emplace(arguments.folder);
  std::FILE* const screen = redirectOutputTo(logFolder ? logFolder->log : temporaryFolder.path + "/log.txt");
  arguments.options.folder = temporaryFolder.path;
  terminal::TrialClient client(newcomer, arguments.options, {.otherServer = arguments.server});
  const auto say = [&](const std::string& text) {
    std::fputs(text.c_str(), screen);
    if (endedBy != 0) throw EndedBySignal();
  };
  bots::Pilot pilot(client.host, say);
  try {
    bots::playAsNewcomer(pilot);
    say("A new player gets through.\n");
    return 0;
  } catch (const bots::StuckError& stuck) {
    std::fprintf(screen, "Stuck: %s", terminal::withoutStyles(stuck.what()).c_str());
    return 1;
  } catch (const EndedBySignal&) {
    return 128 + endedBy;
  }
}

// Replaces closed standard streams with /dev/null. Otherwise, the program could print into a file that it
// opens later.
void openStandardStreams() {
  int file = STDIN_FILENO;
  while (file >= 0 && file <= STDERR_FILENO) file = ::open("/dev/null", O_RDWR);
  ::close(file);
}

}  // namespace

int main(int argc, char** argv) {
  openStandardStreams();
  ::umask(S_IRWXG | S_IRWXO);  // other users must not read the saved game or the log
  const bool isPlayedByHand = ::isatty(STDIN_FILENO) && ::isatty(STDOUT_FILENO);
  const int errorOutput = ::dup(STDERR_FILENO);
  Arguments arguments{.options = {.contentFolder = PROJECT_DIR}};
  CLI::App program("Club: run a football club and play its matches, in a terminal");
  try {
    read(program, argc, argv, arguments);
  } catch (const CLI::ParseError& problem) {
    return program.exit(problem) == 0 ? 0 : 2;
  }
  if (!isPlayedByHand && arguments.level != newcomer) {
    std::cerr << "Without a terminal, the game plays a new club by itself, so leave out --level.\n";
    return 2;
  }
  try {
    if (isPlayedByHand) return playByHand(std::move(arguments));
    return playByItself(std::move(arguments));
  } catch (const std::exception& problem) {
    ::dprintf(errorOutput, "%s\n", terminal::withoutStyles(problem.what()).c_str());
    return 1;
  }
}
