// Runs the client in a terminal: shows what is on screen whenever it changes, and takes lines from the
// player:
//
//   tap btnBuy     touches the object of that name
//   back           the back key
//   server URL     goes on with another server
//   quit
//
// usage: club [--edition NAME]... [--server URL] [folder for preferences and files]
#include <poll.h>
#include <unistd.h>

#include <chrono>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <iterator>
#include <string>
#include <thread>
#include <vector>

#include "host/Host.h"
#include "host/Pointer.h"
#include "host/Printed.h"
#include "host/Stage.h"
#include "libs/Debug.h"
#include "libs/Json.h"
#include "tessel/SceneStack.h"
#include "tessel/Startup.h"

using namespace club;

namespace {

constexpr auto frameTime = std::chrono::milliseconds(33);

Value texts(const std::string& content) {
  std::ifstream file(content + "/texts/en.json");
  return readJson(std::string(std::istreambuf_iterator<char>(file), {}));
}

// Paths are added to it as they are.
std::string addressOf(const std::string& server) { return server.ends_with('/') ? server : server + '/'; }

bool lineWaits() {
  pollfd input{STDIN_FILENO, POLLIN, 0};
  return std::cin.rdbuf()->in_avail() > 0 || ::poll(&input, 1, 0) > 0;
}

void tap(const std::string& name) {
  const auto touched = stage().root().find(name);
  if (!touched) return echoError("nothing here is called " + name);
  pointer().press(*touched);
  pointer().release();
}

void obey(const std::string& line) {
  if (line.starts_with("tap "))
    tap(line.substr(4));
  else if (line.starts_with("server "))
    changeServerTo(addressOf(line.substr(7)));
  else if (line == "back")
    res().CommonOnBack();
  else if (!line.empty())
    echoError("there are: tap NAME, back, server URL, quit");
}

// False for words that make no sense.
bool read(const std::vector<std::string>& words, HostOptions& options) {
  for (size_t i = 0; i < words.size(); ++i) {
    const bool named = words[i].starts_with('-');
    if (named && i + 1 == words.size()) return false;
    if (!named)
      options.folder = words[i];
    else if (words[i] == "--edition")
      options.flags.push_back(words[++i]);
    else if (words[i] == "--server")
      options.addresses.set("account", addressOf(words[++i]));
    else
      return false;
  }
  options.addresses.set("account_orv", options.addresses["account"]);
  return true;
}

}  // namespace

int main(int argc, char** argv) {
  HostOptions options;
  options.folder = std::filesystem::temp_directory_path() / "club";
  if (!read({argv + 1, argv + argc}, options)) {
    std::cerr << "usage: club [--edition NAME]... [--server URL] [folder]\n";
    return 2;
  }
  std::ios::sync_with_stdio(false);  // so that it tells which lines it has read ahead
  std::setvbuf(stdout, nullptr, _IOLBF, 0);
  options.content = PROJECT_DIR;
  options.entry = startUp;
  options.openAddress = [](const std::string& address) { print("opens " + address); };
  options.seed = static_cast<uint64_t>(std::chrono::system_clock::now().time_since_epoch().count());
  Host host(options);
  host.time.epoch = static_cast<double>(std::time(nullptr));
  host.texts.use(texts(options.content));
  host.start();

  std::string shown, line;
  auto last = std::chrono::steady_clock::now();
  while (true) {
    std::this_thread::sleep_until(last + frameTime);
    const auto now = std::chrono::steady_clock::now();
    host.frame(std::chrono::duration<double>(now - last).count());
    last = now;
    if (std::string screen = printed(stage().root()); screen != shown)
      print(shown = std::move(screen));
    if (!lineWaits()) continue;
    if (!std::getline(std::cin, line) || line == "quit") return 0;
    obey(line);
  }
}
