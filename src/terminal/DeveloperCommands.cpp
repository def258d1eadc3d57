#include "terminal/DeveloperCommands.h"

#include <algorithm>

#include "host/Pointer.h"
#include "host/Stage.h"
#include "host/TreeText.h"
#include "libs/Debug.h"
#include "libs/Text.h"
#include "match/coregame/MatchScene.h"
#include "tessel/SceneStack.h"
#include "tessel/Startup.h"

namespace club::terminal {

void open(const std::string& path, const Args& args) {
  const auto& routes = registeredEntries<RoutePath>();
  const auto route = std::ranges::find(routes, path, &RoutePath::path);
  if (route == routes.end())
    scenes().push(path, args);
  else
    go(ScreenCall{{route->path.data(), Screen::Kind::Route}, args});
}

// The player may mean a choice with one of these words in its name, so a path or an address must follow.
std::optional<std::string> runDeveloperCommand(const std::string& line) {
  const size_t space = std::min(line.find(' '), line.size());
  const std::string command = line.substr(0, space), argument = trim(line.substr(space));
  const bool hasPath = argument.find('/') != argument.npos;
  if (line == "tree") {
    print(club::treeText(stage().root()));
    return "The object tree is in the log.";
  }
  if (command == "server" && hasPath) return changeServerTo(argument) ? "" : "This server can't be trusted.";
  if (command == "open" && hasPath) {
    const std::string path = normalizeModulePath(argument);
    if (match::isMatchScreen(path) || match::MatchScene::current())
      return "You can't open or leave a match like this.";
    return open(path), "";
  }
  const auto object = command == "tap" ? stage().root().find(argument) : nullptr;
  if (!object) return {};
  return tap(*object), "";
}

}  // namespace club::terminal
