// Runs the client in a terminal, which takes the place of the engine's screen. Without one it plays by
// itself, as a new player, and ends with 0 if he gets through.
//
// Unless it's given a server it plays with a club of its own, whose manager has reached the level that is
// given. At level 0 the player comes for the first time.
//
// usage: club [--edition NAME]... [--server URL | --level NUMBER] [folder for preferences and files]
#include <poll.h>
#include <unistd.h>

#include <charconv>
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <iostream>
#include <string>
#include <thread>
#include <vector>

#include "core/Config.h"
#include "terminal/Newcomer.h"
#include "terminal/Terminal.h"
#include "terminal/TrialClient.h"
#include "trial/Folder.h"

using namespace club;

namespace {

constexpr auto frameTime = std::chrono::milliseconds(33);

constexpr int newcomer = 0;  // the level of who comes for the first time

struct Wishes {
  HostOptions options;
  std::string server;
  int level = newcomer;
};

bool readLevel(const std::string& word, int& level) {
  const auto [end, fault] = std::from_chars(word.data(), word.data() + word.size(), level);
  return fault == std::errc() && end == word.data() + word.size() && level >= newcomer;
}

// False for words that make no sense.
bool read(const std::vector<std::string>& words, Wishes& wishes) {
  for (size_t i = 0; i < words.size(); ++i) {
    const bool named = words[i].starts_with('-');
    if (named && i + 1 == words.size()) return false;
    if (!named)
      wishes.options.folder = words[i];
    else if (words[i] == "--edition")
      wishes.options.flags.push_back(words[++i]);
    else if (words[i] == "--server")
      wishes.server = addressOf(words[++i]);
    else if (words[i] != "--level" || !readLevel(words[++i], wishes.level))
      return false;
  }
  return true;
}

bool lineWaits() {
  pollfd input{STDIN_FILENO, POLLIN, 0};
  return std::cin.rdbuf()->in_avail() > 0 || ::poll(&input, 1, 0) > 0;
}

// What the client logs goes to a file beside its own, line by line: it may end at any time.
std::FILE* leaveOutputTo(const std::string& log) {
  std::FILE* const screen = ::fdopen(::dup(STDOUT_FILENO), "w");
  if (!screen || !std::freopen(log.c_str(), "w", stdout) || ::dup2(STDOUT_FILENO, STDERR_FILENO) < 0)
    return nullptr;
  std::setvbuf(stdout, nullptr, _IOLBF, BUFSIZ);
  return screen;
}

void playByHand(Host& host, std::FILE* screen) {
  terminal::Terminal terminal(host, screen);
  std::string line;
  auto last = std::chrono::steady_clock::now();
  while (!host.quits()) {
    std::this_thread::sleep_until(last + frameTime);
    const auto now = std::chrono::steady_clock::now();
    host.frame(std::chrono::duration<double>(now - last).count());
    last = now;
    terminal.draw();
    if (!lineWaits()) continue;
    if (!std::getline(std::cin, line)) return;
    terminal.obey(line);
  }
}

}  // namespace

int main(int argc, char** argv) {
  const Folder own;
  Wishes wishes{.options = {.folder = own.path, .content = PROJECT_DIR}};
  if (!read({argv + 1, argv + argc}, wishes)) {
    std::cerr << "usage: club [--edition NAME]... [--server URL | --level NUMBER] [folder]\n";
    return 2;
  }
  std::ios::sync_with_stdio(false);  // so that it tells which lines it has read ahead
  std::filesystem::create_directories(wishes.options.folder);
  const bool byHand = ::isatty(STDIN_FILENO) && ::isatty(STDOUT_FILENO);
  if (!byHand && wishes.level != newcomer) {
    std::cerr << "Only a new player can play by himself: leave out --level, or use a terminal.\n";
    return 2;
  }
  std::FILE* const screen = leaveOutputTo(wishes.options.folder + "/log.txt");
  if (!screen) return 1;
  wishes.options.seed = byHand ? static_cast<uint64_t>(std::time(nullptr)) : 1;
  terminal::TrialClient client(wishes.level, wishes.options, wishes.server);
  if (byHand) return playByHand(client.host, screen), 0;

  const auto say = [&](const std::string& text) { std::fputs(text.c_str(), screen); };
  terminal::Pilot pilot(client.host, say);
  try {
    terminal::playNewcomer(pilot);
    say("A new player gets through.\n");
    return 0;
  } catch (const terminal::Stuck& stuck) {
    say(std::string("Stuck: ") + stuck.what());
    return 1;
  }
}
