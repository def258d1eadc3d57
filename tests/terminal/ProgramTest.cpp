// Runs the whole program in a terminal of its own, with signals and errors from outside.
#include <gmock/gmock.h>
#include <poll.h>
#include <pty.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <filesystem>
#include <string>
#include <thread>
#include <utility>
#include <vector>

#include "trial/TemporaryFolder.h"

namespace club::terminal {
namespace {

using testing::AllOf;
using testing::EndsWith;
using testing::HasSubstr;
using testing::Not;

constexpr const char *toShell = "\033[?1049l\033[?25h",  // restores the terminal for the shell
    *firstHint = "H\033[0;38;5;136mSelect with";         // at the beginning of a line
constexpr std::chrono::seconds patience{60};

class Program {
 public:
  explicit Program(std::vector<std::string> words, int closed = -1)
      : process_(::forkpty(&terminal_, nullptr, nullptr, nullptr)) {
    if (process_ != 0) return;
    if (closed >= 0) ::close(closed);
    std::vector<char*> all;
    for (std::string& word : words) all.push_back(word.data());
    all.push_back(nullptr);
    ::execv(all.front(), all.data());
    ::_exit(127);
  }
  Program(const Program&) = delete;
  ~Program() {
    if (process_ > 0) send(SIGKILL), ::waitpid(process_, nullptr, 0);
    ::close(terminal_);
  }

  void type(const std::string& keys) const { EXPECT_GT(::write(terminal_, keys.data(), keys.size()), 0); }
  void send(int signal) const { ::kill(process_, signal); }
  void blockOutput() const {
    termios settings{};
    ::tcgetattr(terminal_, &settings);
    settings.c_iflag |= IXON;
    ::tcsetattr(terminal_, TCSANOW, &settings);
    type("\x13");  // Ctrl-S
  }
  // Returns the program's output from the last call up to `words`
  std::string until(const std::string& words) const {
    std::string all;
    for (const auto end = now() + patience; now() < end && all.find(words) == all.npos;)
      if (!read(all)) break;
    return all;
  }
  // Returns the program's last output and its exit status
  std::pair<std::string, int> end() {
    std::string all;
    while (read(all)) {
    }
    send(SIGKILL);  // in case it hangs
    int status = -1;
    ::waitpid(std::exchange(process_, 0), &status, 0);
    return {all, status};
  }

 private:
  int terminal_ = -1;
  pid_t process_;

  static std::chrono::steady_clock::time_point now() { return std::chrono::steady_clock::now(); }

  // Returns false after the program has ended.
  bool read(std::string& all) const {
    pollfd waiting{terminal_, POLLIN, 0};
    if (::poll(&waiting, 1, std::chrono::milliseconds(patience).count()) <= 0) return false;
    char bytes[4096];
    const ssize_t size = ::read(terminal_, bytes, sizeof bytes);
    if (size > 0) all.append(bytes, static_cast<size_t>(size));
    return size > 0;
  }
};

TEST(Program, ExplainsItsOptionsAndWhereTheClubIsSaved) {
  const auto [help, status] = Program({CLUB, "--level", "20", "--help"}).end();
  EXPECT_EQ(status, 0);
  for (const char* words : {"--new", "--server URL", "--edition", "/club-level-20,", "To back it up"})
    EXPECT_THAT(help, HasSubstr(words));
}

// A slow connection may deliver the text and the key together.
TEST(Program, KeepsATextThatArrivesTogetherWithTheNextKey) {
  const TemporaryFolder folder;
  const Program program({CLUB, folder.path});
  program.until("login");
  program.type("Ann\t");
  EXPECT_THAT(program.until("\"Ann\""), HasSubstr("\"Ann\""));
}

// The shell changes the terminal's settings while the game is in the background.
TEST(Program, UnderstandsEnterAfterItWasStartedInTheBackground) {
  const TemporaryFolder folder;
  const Program shell({"/usr/bin/env", "LC_ALL=C.UTF-8", "PS1=shell> ", "bash", "--norc", "-i"});
  shell.type(std::string(CLUB) + " --level 20 " + folder.path + " &\r");
  std::string jobs;
  for (int tries = 0; tries < 600 && jobs.find("Stopped") == jobs.npos; ++tries) {
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
    shell.type("jobs -s; echo end of $((1)) list\r");
    jobs = shell.until("end of 1 list");
  }
  shell.type("fg\r");
  shell.until("?: help");
  shell.type("1\r");
  EXPECT_THAT(shell.until("HOME"), HasSubstr("HOME"));
  shell.type("\x1c");  // Ctrl-\ ends the game. Otherwise, it would save into the deleted folder.
  shell.until("shell> ");
}

TEST(Program, RefusesInvalidOptions) {
  const std::vector<std::string> mistakes[] = {
      {"--level", "61"}, {"--level", "x"},         {"--level"}, {"--levle", "3"}, {""},
      {"one", "two"},    {"--server", "game.test"}};
  for (std::vector<std::string> words : mistakes) {
    words.insert(words.begin(), CLUB);
    const auto [message, status] = Program(words).end();
    EXPECT_EQ(WEXITSTATUS(status), 2) << message;
    EXPECT_THAT(message, HasSubstr("--help"));
  }
}

TEST(Program, RespondsToEachKeyWithoutWaitingForEnter) {
  constexpr size_t columns = 80;
  const TemporaryFolder folder;
  const Program program({CLUB, "--level", "20", folder.path});
  program.until("?: help");
  program.type("?");
  EXPECT_THAT(program.until("PgDn"), HasSubstr("PgDn"));
  program.type(std::string(2 * columns, 'x') + "end");
  EXPECT_THAT(program.until("end"), AllOf(HasSubstr("xxend"), Not(HasSubstr(std::string(columns, 'x')))));
  program.type("\033[B");
  EXPECT_THAT(program.until("Enter: "), HasSubstr("Enter: ")) << "an arrow key removes the typed text";
}

TEST(Program, WritesPlainPagesBelowEachOtherIfTheTerminalCannotMoveItsCursor) {
  const TemporaryFolder folder;
  const Program program({"/usr/bin/env", "TERM=dumb", CLUB, "--level", "20", folder.path});
  const std::string page = program.until("> ");
  EXPECT_THAT(page, AllOf(HasSubstr("WELCOME"), HasSubstr("Type a number"), Not(HasSubstr("\033"))));
}

TEST(Program, ControlSDoesNotFreezeTheGame) {
  const TemporaryFolder folder;
  const Program program({CLUB, "--level", "20", folder.path});
  program.until("?: help");
  program.type("\x13?");
  EXPECT_THAT(program.until("PgDn"), HasSubstr("PgDn"));
}

TEST(Program, ControlLDrawsThePageAgain) {
  const TemporaryFolder folder;
  const Program program({CLUB, "--level", "20", folder.path});
  program.until("?: help");
  program.type("\f");
  EXPECT_THAT(program.until("WELCOME"), HasSubstr("WELCOME"));
}

TEST(Program, ExitsCleanlyAfterATerminationSignal) {
  const TemporaryFolder folder;
  for (const int signal : {SIGTERM, SIGHUP, SIGQUIT}) {
    Program program({CLUB, "--level", "20", folder.path});
    EXPECT_THAT(program.until("WELCOME"), HasSubstr("WELCOME"));
    program.send(signal);
    const auto [last, status] = program.end();
    EXPECT_THAT(last, EndsWith(toShell));
    EXPECT_EQ(status, 0);
  }
}

TEST(Program, CanBeTerminatedEvenIfItsOutputIsBlocked) {
  const TemporaryFolder folder;
  Program program({CLUB, "--level", "20", folder.path});
  EXPECT_THAT(program.until("WELCOME"), HasSubstr("WELCOME"));
  program.blockOutput();
  program.type("?\n");
  for (int times = 0; times < 10; ++times) {
    std::this_thread::sleep_for(std::chrono::milliseconds(100));
    program.send(SIGTERM);
  }
  EXPECT_EQ(program.end().second, SIGTERM);
}

TEST(Program, PausesIfItIsStartedInTheBackground) {
  const TemporaryFolder folder;
  const char* const script =
      "\"$0\" --level 20 \"$1\" & until grep -q 'State:.T' /proc/$!/status; do sleep 0.1; done; kill -9 $!; "
      "echo It waits";
  const Program shell({"/bin/sh", "-mc", script, CLUB, folder.path});
  EXPECT_THAT(shell.until("It waits"), HasSubstr("It waits"));
}

// Saving may fail for a while, for instance because the disk is full. Later, the program must save the club
// again, or the player's login for a server, even if nothing else has changed.
TEST(Program, RetriesSavingAfterAnError) {
  const struct {
    const char *option, *value, *kept;
  } games[] = {{"--level", "20", "/game/trial/club.json"},
               {"--server", "http://127.0.0.1:1/", "/game/host/preferences.json"}};
  for (const auto& [option, value, kept] : games) {
    const TemporaryFolder folder;
    const std::vector<std::string> words{CLUB, option, value, folder.path};
    const std::string file = folder.path + kept, inTheWay = file + ".new";
    Program(words).until("Enter");
    std::filesystem::remove(file);
    std::filesystem::create_directories(inTheWay);
    Program program(words);
    EXPECT_THAT(program.until("can't be saved"), HasSubstr("can't be saved")) << kept;
    std::filesystem::remove(inTheWay);
    EXPECT_THAT(program.until(firstHint), HasSubstr(firstHint)) << "without a warning";
    program.send(SIGKILL);
    program.end();
    EXPECT_TRUE(std::filesystem::exists(file)) << kept;
  }
}

// If standard error is closed, the next file that is opened gets its number. This may be the folder's lock.
TEST(Program, LocksTheSaveFolderEvenIfStandardErrorIsClosed) {
  const TemporaryFolder folder;
  const std::vector<std::string> words{CLUB, "--level", "20", folder.path};
  const Program first(words, STDERR_FILENO);
  EXPECT_THAT(first.until("WELCOME"), HasSubstr("WELCOME"));
  EXPECT_THAT(Program(words).end().first, HasSubstr("being played in " + folder.path + '.'));
}

}  // namespace
}  // namespace club::terminal
