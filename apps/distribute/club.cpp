// Runs the client in a terminal: shows what is on screen whenever it changes, and takes lines from the
// player:
//
//   tap btnBuy     touches the object of that name
//   back           the back key
//   quit
//
// usage: club [folder for preferences and files]
#include <poll.h>
#include <unistd.h>

#include <chrono>
#include <filesystem>
#include <fstream>
#include <iostream>
#include <iterator>
#include <thread>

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

}  // namespace

int main(int argc, char** argv) {
  std::ios::sync_with_stdio(false);  // so that it tells which lines it has read ahead
  HostOptions options;
  options.folder = argc > 1 ? argv[1] : std::filesystem::temp_directory_path() / "club";
  options.content = PROJECT_DIR;
  options.entry = startUp;
  options.openAddress = [](const std::string& address) { std::cout << "opens " << address << std::endl; };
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
      std::cout << (shown = std::move(screen)) << std::endl;
    if (!lineWaits()) continue;
    if (!std::getline(std::cin, line) || line == "quit") return 0;
    if (line.starts_with("tap ")) tap(line.substr(4));
    if (line == "back") res().CommonOnBack();
  }
}
