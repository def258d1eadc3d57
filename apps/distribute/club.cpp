// Runs the client in a terminal: shows what is on screen whenever it changes, and takes lines from the
// player:
//
//   tap btnBuy          touches the object of that name
//   type name Ann       writes into a field
//   slide volume 0.5    moves a slider
//   back                the back key
//   server URL          goes on with another server
//   quit
//
// Without a server it plays with a club of its own, whose manager has reached the level that is given. At
// level 0 the player comes for the first time.
//
// usage: club [--edition NAME]... [--server URL | --level NUMBER] [folder for preferences and files]
#include <poll.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <iterator>
#include <sstream>
#include <string>
#include <thread>
#include <vector>

#include "core/Config.h"
#include "host/Controls.h"
#include "host/Host.h"
#include "host/Pointer.h"
#include "host/Printed.h"
#include "host/Stage.h"
#include "libs/Debug.h"
#include "libs/Json.h"
#include "tessel/Startup.h"
#include "trial/GameServer.h"
#include "trial/NewClub.h"
#include "trial/SampleAccount.h"

using namespace club;

namespace {

constexpr auto frameTime = std::chrono::milliseconds(33);

Value texts(const std::string& content) {
  std::ifstream file(content + "/texts/en.json");
  return readJson(std::string(std::istreambuf_iterator<char>(file), {}));
}

bool lineWaits() {
  pollfd input{STDIN_FILENO, POLLIN, 0};
  return std::cin.rdbuf()->in_avail() > 0 || ::poll(&input, 1, 0) > 0;
}

// Null, and told, if nothing of this kind has the name.
template <class T = Node>
std::shared_ptr<T> named(const std::string& name) {
  auto found = std::dynamic_pointer_cast<T>(stage().root().find(name));
  if (!found) echoError("nothing here of this kind is called " + name);
  return found;
}

void obey(const std::string& line) {
  std::istringstream words(line);
  std::string command, name, text;
  std::getline(words >> command >> name >> std::ws, text);
  if (command == "tap") {
    if (const auto touched = named(name)) tap(*touched);
  } else if (command == "type") {
    if (const auto field = named<InputField>(name)) type(*field, text);
  } else if (command == "slide") {
    if (const auto slider = named<Slider>(name)) slide(*slider, Value(text).num());
  } else if (command == "server") {
    changeServerTo(name);
  } else if (command == "back") {
    host().back();
  } else if (!command.empty()) {
    echoError("there are: tap NAME, type NAME TEXT, slide NAME NUMBER, back, server URL, quit");
  }
}

struct Wishes {
  std::string server;
  int level = 20;
};

// False for words that make no sense.
bool read(const std::vector<std::string>& words, HostOptions& options, Wishes& wishes) {
  for (size_t i = 0; i < words.size(); ++i) {
    const bool named = words[i].starts_with('-');
    if (named && i + 1 == words.size()) return false;
    if (!named)
      options.folder = words[i];
    else if (words[i] == "--edition")
      options.flags.push_back(words[++i]);
    else if (words[i] == "--server")
      wishes.server = addressOf(words[++i]);
    else if (words[i] == "--level")
      wishes.level = Value(words[++i]).toint();
    else
      return false;
  }
  return wishes.level >= 0;
}

}  // namespace

int main(int argc, char** argv) {
  HostOptions options;
  options.folder = std::filesystem::temp_directory_path() / "club";
  Wishes wishes;
  if (!read({argv + 1, argv + argc}, options, wishes)) {
    std::cerr << "usage: club [--edition NAME]... [--server URL | --level NUMBER] [folder]\n";
    return 2;
  }
  std::ios::sync_with_stdio(false);  // so that it tells which lines it has read ahead
  std::setvbuf(stdout, nullptr, _IOLBF, 0);
  options.content = PROJECT_DIR;
  options.entry = startUp;
  options.flags.push_back("androiddelay");  // the back key
  options.openAddress = [](const std::string& address) { print("opens " + address); };
  options.seed = static_cast<uint64_t>(std::chrono::system_clock::now().time_since_epoch().count());
  GameServer trial;
  if (wishes.server.empty()) {
    wishes.server = GameServer::address;
    options.network = &trial;
  }
  for (const char* account : {"account", "account_orv"}) options.addresses.set(account, wishes.server);
  Host host(options);
  host.time.epoch = static_cast<double>(std::time(nullptr));
  host.texts.use(texts(options.content));
  host.start();
  const SampleAccount account(std::max(wishes.level, 1));
  if (wishes.level == 0) leaveUnfounded(account);
  account.serve(trial);

  std::string shown, line;
  auto last = std::chrono::steady_clock::now();
  while (!host.quits()) {
    std::this_thread::sleep_until(last + frameTime);
    const auto now = std::chrono::steady_clock::now();
    host.frame(std::chrono::duration<double>(now - last).count());
    last = now;
    if (std::string screen = printed(stage().root()); screen != shown) print(shown = std::move(screen));
    if (!lineWaits()) continue;
    if (!std::getline(std::cin, line) || line == "quit") return 0;
    obey(line);
  }
}
