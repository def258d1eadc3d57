// Every registered screen and dialog opens with the trial club, also those that a player seldom gets to.
#include <gtest/gtest.h>

#include <set>

#include "game/Screens.h"
#include "host/Modules.h"
#include "libs/Debug.h"
#include "libs/Text.h"
#include "terminal/Pilot.h"
#include "terminal/TrialClient.h"
#include "tessel/BaseCtrl.h"
#include "trial/Folder.h"

namespace club::terminal {
namespace {

// They need a match under way; whoever plays one opens them.
const std::set<std::string_view> inMatches = {
    "ui/controllers/match/MatchCtrl",
    "ui/controllers/match/formation2/MatchFormationPageCtrl",
};

// No button, table or task of the client opens these. Whoever adds a way to one takes its line away.
constexpr const char* nothingLeadsTo[] = {
    "ui/controllers/formation/FormationSelectTeamPageCtrl",
    "ui/controllers/home/BuyInfoBoardCtrl",  // but the next
    "ui/controllers/home/OtherMenuCtrl",
    "ui/controllers/login/CreateRoleCtrl",
    "ui/controllers/login/RuleBoardCtrl",
    "ui/controllers/login/SupportBoardCtrl",
};

std::set<std::string> screens() {
  std::set<std::string> paths;
  for (const Module& module : registered<Module>()) {
    if (module.path.starts_with("ui/controllers/") && !inMatches.contains(module.path) &&
        modules().make<BaseCtrl>(module.path))
      paths.insert(modulePath(module.path));
  }
  return paths;
}

TEST(Screens, AllOpenWithTheTrialClub) {
  const Folder folder;
  ErrorWatch watch;
  TrialClient client(40, {.folder = folder.path, .content = PROJECT_DIR});
  Pilot pilot(client.host, [](const std::string&) {});
  pilot.arrives(Login.path);
  pilot.tap("touchArea");
  pilot.arrives(Home.path);
  const std::set<std::string> all = screens();
  for (const char* path : nothingLeadsTo) EXPECT_TRUE(all.contains(path)) << path << " is gone";
  for (const std::string& path : all) {
    watch.errors.clear();
    scenes().push(path);
    pilot.wait(1);
    const SceneInfo* screen = scenes().curSceneInfo();
    EXPECT_TRUE(screen && screen->path == path && screen->view) << path << " didn't open";
    EXPECT_EQ(join(watch.errors, "\n"), "") << path;
    dialogs().closeAll();
    scenes().change(Home.path);
    pilot.wait(1);
  }
}

}  // namespace
}  // namespace club::terminal
