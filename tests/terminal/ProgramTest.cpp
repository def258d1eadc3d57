// The whole program in a terminal of its own, and what happens to it from outside
#include <gmock/gmock.h>
#include <poll.h>
#include <pty.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <filesystem>

#include "trial/Folder.h"

namespace club::terminal {
namespace {

using testing::EndsWith;
using testing::HasSubstr;

constexpr const char* nothing = "\033[H\033[J";  // a terminal as the shell wants it
const std::string pageBegins = "\0337\033[2;1H";
constexpr std::chrono::seconds patience{60};

class Program {
 public:
  explicit Program(const std::string& folder, int closed = -1)
      : process_(::forkpty(&terminal_, nullptr, nullptr, nullptr)) {
    if (process_ != 0) return;
    if (closed >= 0) ::close(closed);
    ::execl(CLUB, CLUB, "--level", "20", folder.c_str(), nullptr);
    ::_exit(127);
  }
  Program(const Program&) = delete;
  ~Program() {
    if (process_ > 0) send(SIGKILL), ::waitpid(process_, nullptr, 0);
    ::close(terminal_);
  }

  void send(int signal) const { ::kill(process_, signal); }
  void type(const std::string& line) const {
    EXPECT_EQ(::write(terminal_, (line + '\n').c_str(), line.size() + 1),
              static_cast<ssize_t>(line.size() + 1));
  }
  // What has been written since the last call, until that comes
  std::string until(const std::string& words) const {
    std::string all;
    for (const auto end = now() + patience; now() < end && all.find(words) == all.npos;)
      if (!read(all)) break;
    return all;
  }
  // What it wrote at last, and its exit status
  std::pair<std::string, int> end() {
    std::string all;
    while (read(all)) {
    }
    int status = -1;
    ::waitpid(std::exchange(process_, 0), &status, 0);
    return {all, status};
  }

 private:
  int terminal_ = -1;
  pid_t process_;

  static std::chrono::steady_clock::time_point now() { return std::chrono::steady_clock::now(); }

  // False once the program has gone
  bool read(std::string& all) const {
    pollfd waiting{terminal_, POLLIN, 0};
    if (::poll(&waiting, 1, std::chrono::milliseconds(patience).count()) <= 0) return false;
    char bytes[4096];
    const ssize_t size = ::read(terminal_, bytes, sizeof bytes);
    if (size > 0) all.append(bytes, static_cast<size_t>(size));
    return size > 0;
  }
};

TEST(Program, EndsInOrderWhenItIsToldTo) {
  const Folder folder;
  for (const int signal : {SIGTERM, SIGHUP}) {
    Program program(folder.path);
    EXPECT_THAT(program.until("WELCOME"), HasSubstr("WELCOME"));
    program.send(signal);
    const auto [last, status] = program.end();
    EXPECT_THAT(last, EndsWith(nothing));
    EXPECT_EQ(status, 0);
  }
}

// Such as on a disk that was full. What he does then isn't lost when the program is killed.
TEST(Program, SavesTheClubAsSoonAsItCan) {
  const Folder folder;
  const std::string club = folder.path + "/game/trial/club.json", inTheWay = club + ".new";
  Program(folder.path).until("WELCOME");
  std::filesystem::remove(club);
  std::filesystem::create_directory(inTheWay);
  Program program(folder.path);
  EXPECT_THAT(program.until("can't be saved"), HasSubstr("can't be saved"));
  std::filesystem::remove(inTheWay);
  EXPECT_THAT(program.until(pageBegins + "Type 3"), HasSubstr(pageBegins + "Type 3"))
      << "the warning has gone";
  program.send(SIGKILL);
  program.end();
  EXPECT_TRUE(std::filesystem::exists(club));
}

// Without one of the usual three files, the next that is opened takes its place, such as the folder's lock.
TEST(Program, KeepsOthersOutWhateverWasClosed) {
  const Folder folder;
  const Program first(folder.path, STDERR_FILENO);
  EXPECT_THAT(first.until("WELCOME"), HasSubstr("WELCOME"));
  EXPECT_THAT(Program(folder.path).end().first, HasSubstr("being played in " + folder.path + '.'));
}

}  // namespace
}  // namespace club::terminal
